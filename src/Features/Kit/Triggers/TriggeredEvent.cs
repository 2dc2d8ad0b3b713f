namespace TovraSDK;

/// <summary>Hands on what it is told: first that something happened, then the value.</summary>
public sealed class TriggeredEvent : Component
{
    public Signal onTriggered { get; init; } = new();
    public Signal<bool> onTriggeredBool { get; init; } = new();
    public Signal<int> onTriggeredInt { get; init; } = new();
    public Signal<float> onTriggeredFloat { get; init; } = new();
    public Signal<string> onTriggeredString { get; init; } = new();
    public Signal<Vector3> onTriggeredVector3 { get; init; } = new();

    public void Trigger() => onTriggered.Raise();
    public void TriggerBool(bool value) => Trigger(onTriggeredBool, value);
    public void TriggerInt(int value) => Trigger(onTriggeredInt, value);
    public void TriggerFloat(float value) => Trigger(onTriggeredFloat, value);
    public void TriggerString(string value) => Trigger(onTriggeredString, value);
    public void TriggerVector3(Vector3 value) => Trigger(onTriggeredVector3, value);

    void Trigger<T>(Signal<T> typed, T value)
    {
        onTriggered.Raise();
        typed.Raise(value);
    }
}
