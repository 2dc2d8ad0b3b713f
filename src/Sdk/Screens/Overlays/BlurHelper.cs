namespace TovraSDK;

/// <summary>Gives a glass a blur of its own, and leads its strength.</summary>
public sealed class BlurHelper : Component
{
    const string Strength = "_BumpAmt", Size = "_Size", Tint = "_Color";
    const float SmallestChange = 9.99999944e-11f;

    float lastDistortion = -1, lastSize = -1;
    Color lastColor;

    /// <summary>The glass that shows the blur.</summary>
    public Glass? targetRenderer { get; init; }

    /// <summary>The blur to copy; it has the values "_BumpAmt", "_Size" and "_Color".</summary>
    public Material? blurMaterial { get; init; }

    /// <summary>How strong the blur is.</summary>
    public float DistortionAmount { get; set; }

    /// <summary>How far the blur reaches.</summary>
    public float DistortionSize { get; set; }

    /// <summary>The blur's tint.</summary>
    public Color DistortionColor { get; set; }

    /// <summary>The glass's own copy of the blur, made when it is first needed.</summary>
    public Material? RuntimeMaterial
    {
        get
        {
            if (field is not null || blurMaterial is null) return field;
            field = blurMaterial.Copy();
            if (targetRenderer.Alive() is { } glass) glass.Material = field;
            else Log.Error("BlurHelper: targetRenderer is null! couldn't set material", Object);
            return field;
        }
    }

    /// <summary>Leads the strength to another one in game time; a blur that is still under way ends where it is, without its callback.</summary>
    public void Blur(float distortionAmount, float duration, Func<float, float>? ease = null, Action? onComplete = null)
    {
        Timeline.KillAll(this);
        var material = RuntimeMaterial ?? throw new InvalidOperationException("RuntimeMaterial is null!");
        if (!Object.ActiveInScene)
        {
            DistortionAmount = distortionAmount;
            onComplete?.Invoke();
            return;
        }
        duration = MathF.Max(duration, 0);
        var change = Timeline.Change(() => DistortionAmount, amount => DistortionAmount = amount, distortionAmount, duration, ease);
        if (onComplete is not null) change.Then(onComplete);
        change.OwnedBy(this).Play();
        if (duration.Approximately(0)) material.SetNumber(Strength, distortionAmount);
    }

    protected override void Enabled()
    {
        if (RuntimeMaterial is { } material)
            (lastDistortion, lastSize, lastColor) = (material.GetNumber(Strength), material.GetNumber(Size), material.GetColor(Tint));
    }

    protected override void LateStep()
    {
        if (RuntimeMaterial is not { } material) return;
        if (DistortionAmount != lastDistortion) material.SetNumber(Strength, lastDistortion = DistortionAmount);
        if (DistortionSize != lastSize) material.SetNumber(Size, lastSize = DistortionSize);
        if (Difference(DistortionColor, lastColor) >= SmallestChange) material.SetColor(Tint, lastColor = DistortionColor);
    }

    protected override void Disabled() => Timeline.KillAll(this);

    static float Difference(Color a, Color b) =>
        Vector4.DistanceSquared(new(a.R, a.G, a.B, a.A), new(b.R, b.G, b.B, b.A));
}
