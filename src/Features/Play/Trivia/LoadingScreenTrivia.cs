namespace TovraSDK;

/// <summary>Shows a fact to read while the game loads, with a number that makes it look like one of many.</summary>
public sealed class LoadingScreenTrivia : Component
{
    const string _transitionInId = "TransitionIn";

    /// <summary>Takes the fact away as soon as "TransitionIn" is set.</summary>
    public required Animator animator { get; init; }

    public required Label triviaText { get; init; }
    public required Label triviaFactNumberText { get; init; }
    public required TriviaFactsSO facts { get; init; }

    /// <summary>How many digits the number has at most.</summary>
    public int numRandomDigits { get; init; } = 4;

    /// <summary>Any number with so many digits.</summary>
    public int GetFactNumber()
    {
        var number = 0;
        for (var i = 0; i < numRandomDigits; i++) number = number * 10 + Chance.Int(0, 10);
        return number;
    }

    /// <summary>Hears that the clouds come (true) or leave.</summary>
    public void OnLoadingScreenTransition(bool transitionIn, bool isFirst)
    {
        if (Object.ActiveInScene) animator.Set(_transitionInId, transitionIn);
    }

    protected override void Enabled()
    {
        triviaText.Text = facts.GetRandomFact();
        triviaFactNumberText.Text = $"#{GetFactNumber():####}";
    }
}
