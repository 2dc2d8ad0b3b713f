namespace TovraSDK;

/// <summary>A layout element that is at least as much higher as the system covers of the screen.</summary>
public sealed class LayoutItemSafePadding : LayoutElement
{
    /// <summary>Which ends of the screen count.</summary>
    [Flags]
    public enum PaddingType { None = 0, AddTopSafeAreaVertical = 2, AddBottomSafeAreaVertical = 4 }

    public PaddingType paddingType { get; init; }

    public override float? MinHeight
    {
        get => paddingType == PaddingType.None ? base.MinHeight : (base.MinHeight ?? 0) + Top + Bottom;
        set => base.MinHeight = value;
    }

    float Top => (paddingType & PaddingType.AddTopSafeAreaVertical) != 0 ? Screen.Size.Y - Screen.SafeArea.Max.Y : 0;

    float Bottom => (paddingType & PaddingType.AddBottomSafeAreaVertical) != 0 ? Screen.SafeArea.Y : 0;
}
