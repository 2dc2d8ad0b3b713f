namespace TovraSDK;

/// <summary>A number that slides to its new value.</summary>
public sealed class SlidingNumber : Component
{
    const float Start = 4120;

    /// <summary>Shows it.</summary>
    public required Label LoyaltyPointsText { get; init; }

    /// <summary>Shows that it slides: "Changing".</summary>
    public required Animator pointsAnimator { get; init; }

    /// <summary>The part of a change that it covers in a second.</summary>
    public float animationTime { get; init; } = 1.5f;

    /// <summary>Where the change began.</summary>
    public float initialNumber { get; private set; } = Start;

    /// <summary>Where it leads.</summary>
    public float desiredNumber { get; private set; } = Start;

    /// <summary>What is shown now.</summary>
    public float currentNumber { get; private set; } = Start;

    /// <summary>Lets it slide on by a value.</summary>
    public void AddToNumber(float value) => (initialNumber, desiredNumber) = (currentNumber, currentNumber + value);

    /// <inheritdoc/>
    protected override void Step()
    {
        var changes = desiredNumber != currentNumber;
        pointsAnimator.Set("Changing", changes);
        if (!changes) return;
        var (left, step) = (desiredNumber - currentNumber, animationTime * Time.Delta * MathF.Abs(desiredNumber - initialNumber));
        currentNumber = MathF.Abs(left) <= step ? desiredNumber : currentNumber + MathF.CopySign(step, left);
        LoyaltyPointsText.Text = currentNumber.ToString("0");
    }
}
