namespace Velkard;

/// <summary>
/// Shows short messages, one after another. Its animator has the switch "show"; its children are seen only while there is a
/// message.
/// </summary>
public sealed class Toast : Component
{
    // The room beside the text, in units of the canvas; and how long a message takes to leave, in seconds.
    const float Margin = 30, HidingTime = 1;

    readonly Queue<AToast> queue = [];

    /// <summary>What shows short messages in the latest scene.</summary>
    public static Toast? instance { get => field.Alive(); private set; }

    /// <summary>What lies behind the text and is as wide as it.</summary>
    public required SceneObject backgroundTransform { get; init; }

    /// <summary>What holds the label.</summary>
    public required SceneObject messageTransform { get; init; }

    /// <summary>Whether a message is on screen, also while it leaves.</summary>
    public bool isShowing { get; private set; }

    /// <summary>Shows a message for some seconds, as soon as all before it have gone.</summary>
    public void ShowMessage(string msg, float time)
    {
        queue.Enqueue(new(msg, time));
        ShowOldestToast();
    }

    /// <summary>Shows or hides all that is seen of a message.</summary>
    public void SetEnabled(bool enabled)
    {
        foreach (var child in Object.Children) child.Active = enabled;
    }

    /// <summary>Writes a text on the label, and gives it the room that it needs.</summary>
    public void SetMessage(string msg)
    {
        var label = messageTransform.Get<Label>()!;
        label.Text = msg;
        var area = backgroundTransform.Area!;
        area.Size = area.Size with { X = label.PreferredSize.X + Margin };
    }

    /// <summary>Shows a message now.</summary>
    public void Show(AToast toast)
    {
        isShowing = true;
        SetMessage(toast.msg);
        SetEnabled(true);
        Get<Animator>()?.Set("show", true);
        Timer.Schedule(this, toast.time, Hide);
    }

    /// <summary>Shows the message that has waited longest, if nothing is in its way.</summary>
    public void ShowOldestToast()
    {
        if (!isShowing && queue.TryDequeue(out var toast)) Show(toast);
    }

    /// <summary>Lets the message leave.</summary>
    public void Hide()
    {
        Get<Animator>()?.Set("show", false);
        Timer.Schedule(this, HidingTime, CompleteHiding);
    }

    /// <summary>Called when a message has left: lets the next one come.</summary>
    public void CompleteHiding()
    {
        SetEnabled(false);
        isShowing = false;
        ShowOldestToast();
    }

    protected override void Created()
    {
        instance = this;
        SetEnabled(false);
    }

    /// <summary>A message and how many seconds it stays.</summary>
    public sealed record AToast(string msg, float time);
}
