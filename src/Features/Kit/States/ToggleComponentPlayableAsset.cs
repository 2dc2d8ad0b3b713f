namespace TovraSDK;

/// <summary>Components that a sequence switches.</summary>
public static class ToggleComponentPlayableAsset
{
    /// <summary>Switches a component on or off when a part of the sequence begins, and again when that ends; times are in seconds.</summary>
    public static Timeline Toggle(this Timeline sequence, Component? component, float start, float end, bool enabledOnStart = false, bool enabledOnEnd = false) =>
        sequence.At(start, () => component.Alive()?.Active = enabledOnStart).At(end, () => component.Alive()?.Active = enabledOnEnd);
}
