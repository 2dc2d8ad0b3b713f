using System.Reflection;

namespace Pelmora.Tests;

public class ListenerTests
{
    const int Laps = 3;
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

    [Fact]
    public void Who_leaves_with_a_scene_no_longer_listens()
    {
        using var run = new DashboardRun(isReal: true);
        Walk(run);
        var before = Listeners();
        for (var lap = 0; lap < Laps; lap++) Walk(run);
        // Who waits for an answer may be among them just now; what is left behind grows with each lap.
        var grown = Listeners().Where(now => now.Value >= before.GetValueOrDefault(now.Key) + Laps).ToArray();
        Assert.True(grown.Length == 0, string.Join('\n', grown.Select(now => $"{now.Key} had {before.GetValueOrDefault(now.Key)} listeners, now {now.Value}")));
    }

    /// <summary>Through the windows and views of the dashboard, into the game and back.</summary>
    static void Walk(DashboardRun run)
    {
        run.App.Until(() => Scenes.Find<StreakPointPanelDisplay>() is not null);
        Go(() => run.App.ClickOn(Scenes.Find<StreakPointPanelDisplay>()!.Object));
        run.App.Until(() => Scenes.Find<StreakWindow>() is not null);
        Go(() => Scenes.Find<StreakWindow>()!.Close());
        foreach (var toView in new Action[] { UIController.Instance!.ToSettings, UIController.Instance.ToAuth, UIController.Instance.ToCashOut })
        {
            Go(toView);
            Go(UIController.Instance.ToDashboard);
        }
        Go(NotificationCenterManager.Instance!.OnNotificationCenterButtonPressed);
        Go(NotificationCenterManager.Instance.OnCloseNotificationCenterButtonPressed);
        run.Play();
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => SceneChecker.IsDashboardActive && !SceneChecker.IsLoading, frame: 1 / 60.0);

        void Go(Action way)
        {
            run.App.Run(1);
            way();
            run.App.Run(1);
        }
    }

    /// <summary>How many listen to each event and signal that outlasts the scenes: the static ones, and those of kept objects.</summary>
    static Dictionary<string, int> Listeners()
    {
        var all = new Dictionary<string, int>();
        var ours = AppDomain.CurrentDomain.GetAssemblies().Where(it => it == typeof(Scenes).Assembly || it.GetReferencedAssemblies().Any(name => name.Name == "Pelmora.Engine"));
        foreach (var type in ours.SelectMany(it => it.GetTypes()).Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<'))) Count(type, null);
        foreach (var component in Scenes.Kept.Roots.SelectMany(root => root.GetAllInChildren<Component>(inactiveToo: true))) Count(component.GetType(), component);
        return all;

        void Count(Type type, object? owner)
        {
            foreach (var field in type.GetFields(Own | (owner is null ? BindingFlags.Static : BindingFlags.Instance)))
            {
                if (!typeof(Delegate).IsAssignableFrom(field.FieldType) && !field.FieldType.Name.StartsWith("Signal")) continue;
                var name = $"{type}.{field.Name}";
                all[name] = all.GetValueOrDefault(name) + Number(field.GetValue(owner));
            }
            if (type.BaseType is { } parent && (owner is not null || parent.IsGenericType)) Count(parent, owner);
        }
    }

    static int Number(object? listeners) => listeners switch
    {
        null => 0,
        Delegate list => list.GetInvocationList().Length,
        Array list => list.Length,
        _ => Number(listeners.GetType().GetFields(Own | BindingFlags.Instance).Last().GetValue(listeners)), // What a signal keeps.
    };
}
