namespace TovraSDK;

/// <summary>A number that slides to its new value.</summary>
public sealed class SlidingNumber : Component
{
    const float Start = 4120;

    /// <summary>Shows the number.</summary>
    public required Label LoyaltyPointsText { get; init; }

    /// <summary>Shows that the number slides, with the switch "Changing".</summary>
    public required Animator pointsAnimator { get; init; }

    /// <summary>The part of a change that the number covers in a second.</summary>
    public float animationTime { get; init; } = 1.5f;

    /// <summary>The value at which the last change began.</summary>
    public float initialNumber { get; private set; } = Start;

    /// <summary>The value to which the number slides.</summary>
    public float desiredNumber { get; private set; } = Start;

    /// <summary>The value that is shown now.</summary>
    public float currentNumber { get; private set; } = Start;

    /// <summary>Lets the number slide on by a value.</summary>
    public void AddToNumber(float value) => (initialNumber, desiredNumber) = (currentNumber, currentNumber + value);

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
