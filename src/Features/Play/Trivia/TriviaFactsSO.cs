namespace TovraSDK;

/// <summary>Something worth knowing.</summary>
public sealed record TriviaFact(string TriviaText);

/// <summary>The facts of which the loading screen shows one.</summary>
public sealed class TriviaFactsSO(params IReadOnlyList<TriviaFact> _triviaFacts)
{
    /// <summary>Any of the facts; empty when there are none.</summary>
    public string GetRandomFact() => _triviaFacts.Count == 0 ? "" : _triviaFacts[Chance.Int(0, _triviaFacts.Count)].TriviaText;
}
