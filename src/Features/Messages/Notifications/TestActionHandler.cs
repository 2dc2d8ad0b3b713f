/*
 * Lists the raw payload of a notification in an alert, one key=value line per entry, and answers
 * true.
 */
namespace TovraSDK;

/// <summary>"testAction": shows what came with the notification.</summary>
public sealed class TestActionHandler : NotificationActionHandler
{
    public override string Action => "testAction";

    public override Task<bool> HandleAction(NotificationEventData data, EventArgs? args)
    {
        // Without data the list is empty, and the alert shows only its heading.
        var lines = data.Data?.RawPayload.Where(pair => !pair.Key.StartsWith(PushMessages.OwnKeys, StringComparison.Ordinal)).Select(pair => $"{pair.Key}={pair.Value}") ?? [];
        Alert.Tell("Received", string.Join('\n', [$"{Action} Payload:", .. lines]));
        return Task.FromResult(true);
    }
}
