namespace TovraSDK;

/// <summary>Components that a sequence switches.</summary>
public static class ToggleComponentPlayableAsset
{
    /// <summary>
    /// Switches a component on or off when a part of the sequence begins, and again when that ends or the sequence pauses; times are in
    /// seconds.
    /// </summary>
    public static Timeline Toggle(this Timeline sequence, Component? component, float start, float end, bool enabledOnStart = false, bool enabledOnEnd = false) =>
        sequence.Between(start, end, plays => component.Alive()?.Active = plays ? enabledOnStart : enabledOnEnd);
}
