namespace RizizeZUZ;

/// <summary>Runs frame routines for code that is no component, in all scenes.</summary>
public static class CoroutineHost
{
    /// <summary>Starts a routine; it runs up to its first wait at once.</summary>
    public static Routine Start(IEnumerator<Wait> routine) => CoroutineHoster.Instance.Run(routine);

    /// <summary>The component on which the routines run.</summary>
    public sealed class CoroutineHoster : Component
    {
        static CoroutineHoster? instance;

        // One that is made while the application ends never comes alive, and nothing would run on it in the next run.
        static CoroutineHoster() => App.OnReset(() => instance = null);

        /// <summary>The one host, made when it is first needed.</summary>
        public static CoroutineHoster Instance => instance.Alive() ?? (instance = Create());

        static CoroutineHoster Create()
        {
            var host = new CoroutineHoster();
            Scenes.Kept.Add(new SceneObject("CoroutineHoster") { Components = [host] });
            return host;
        }
    }
}
