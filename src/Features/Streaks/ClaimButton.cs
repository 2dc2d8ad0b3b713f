namespace TovraSDK;

/// <summary>A button that fetches a reward, in a look for each state in which that can be.</summary>
public sealed class ClaimButton : Component
{
    /// <summary>Whether there is something to fetch.</summary>
    public enum State { Claimed, Claimable, NotClaimable }

    public required Button button { get; init; }
    public required Label buttonText { get; init; }

    /// <summary>Takes the caption's place while the reward is being fetched.</summary>
    public required Label loadingText { get; init; }

    /// <summary>The button's ground in each state. They must differ: the state is read from them.</summary>
    public required BoxStyle claimableSprite { get; init; }

    /// <inheritdoc cref="claimableSprite"/>
    public required BoxStyle notClaimableSprite { get; init; }

    /// <inheritdoc cref="claimableSprite"/>
    public required BoxStyle claimedSprite { get; init; }

    /// <summary>The state that the button shows.</summary>
    public State CurrentState => Ground.Box switch
    {
        var box when box == claimableSprite => State.Claimable,
        var box when box == notClaimableSprite => State.NotClaimable,
        var box when box == claimedSprite => State.Claimed,
        _ => throw new ArgumentOutOfRangeException(nameof(button), "The button's ground is that of no state."),
    };

    public bool Interactable { set => button.Interactable = value; }

    /// <summary>Whether the reward is being fetched.</summary>
    public bool Loading { set => (loadingText.Object.Active, buttonText.Object.Active) = (value, !value); }

    Image Ground => button.Get<Image>()!;

    /// <summary>Shows a state. What is fetched can't be pressed; for the rest <see cref="Interactable"/> can be changed afterwards.</summary>
    public void SetState(State newState, string? text)
    {
        Ground.Box = newState switch
        {
            State.Claimed => claimedSprite,
            State.Claimable => claimableSprite,
            State.NotClaimable => notClaimableSprite,
            _ => throw new ArgumentOutOfRangeException("state"),
        };
        buttonText.Text = text ?? "";
        Interactable = newState != State.Claimed;
    }

    public void SetClaimed() => SetState(State.Claimed, "Claimed");
    public void SetClaimable() => SetState(State.Claimable, "Claimable");
    public void SetNotClaimable() => SetState(State.NotClaimable, "Not Claimable");
}
