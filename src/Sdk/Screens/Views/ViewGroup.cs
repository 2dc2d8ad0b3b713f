namespace TovraSDK;

/// <summary>
/// Lets the views right below its object take each other's place: a message shows those that it belongs to, and all others go. A
/// view without a message is shown by its own feature, and goes with the rest.
/// </summary>
public sealed class ViewGroup : Component
{
    protected override void Enabled() => GameEventMessage.Sent += Heard;

    protected override void Disabled() => GameEventMessage.Sent -= Heard;

    void Heard(string message)
    {
        UIView[] views = [.. Object.Children.Select(child => child.Get<UIView>()).OfType<UIView>()];
        if (views.All(view => view.ShownBy != message)) return;
        foreach (var view in views)
        {
            if (view.ShownBy == message) view.Show();
            else view.Hide();
        }
    }
}
