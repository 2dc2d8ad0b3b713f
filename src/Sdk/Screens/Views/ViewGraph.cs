namespace TovraSDK;

/// <summary>Which views come and go at which message.</summary>
public sealed class ViewGraph : Component
{
    /// <summary>The answers to messages.</summary>
    public required IReadOnlyList<Node> Nodes { get; init; }

    /// <summary>What a message shows and hides.</summary>
    public sealed record Node(string Message, UIView[] Show, UIView[] Hide);

    /// <inheritdoc/>
    protected override void Enabled() => GameEventMessage.Sent += Heard;

    /// <inheritdoc/>
    protected override void Disabled() => GameEventMessage.Sent -= Heard;

    void Heard(string message)
    {
        foreach (var node in Nodes)
        {
            if (node.Message != message) continue;
            foreach (var view in node.Hide) view.Hide();
            foreach (var view in node.Show) view.Show();
        }
    }
}
