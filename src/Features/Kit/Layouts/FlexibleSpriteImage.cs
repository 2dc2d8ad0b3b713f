namespace TovraSDK;

/// <summary>Keeps the proportions of the picture in the image beside it: one side follows the other.</summary>
public sealed class FlexibleSpriteImage : Layout
{
    /// <summary>The side that follows.</summary>
    public Axis flexibleAxis { get; set => Set(ref field, value); } = Axis.Vertical;

    Sprite? Sprite => Get<Image>()?.Sprite;

    /// <summary>Whether there is no picture whose proportions could be kept, and why; players' builds don't look.</summary>
    public bool IsConfiguredIncorrectly(out string errorMessage)
    {
        errorMessage = !App.IsDebugBuild ? ""
            : Sprite is not { } sprite ? "Sprite is not assigned."
            : sprite.Part is not { Width: > 0, Height: > 0 } ? "Sprite has no valid texture rectangle." : "";
        return errorMessage != "";
    }

    protected override void SizeItself(Axis axis)
    {
        if (axis != flexibleAxis || IsConfiguredIncorrectly(out _) || Sprite is not { Size: { X: > 0, Y: > 0 } picture }) return;
        var now = Object.Area!.Size;
        SetLength(Object, axis, MathF.Max(axis == Axis.Vertical ? picture.Y * now.X / picture.X : picture.X * now.Y / picture.Y, 0));
    }
}
