namespace Pelmora.Play;

/// <summary>Something to read while the first screen takes its time; one that comes soon leaves none to read.</summary>
static class Trivia
{
    const float Patience = 2.5f;

    static readonly TriviaFactsSO facts = new(
        new("A sharp knife is safer than a dull one: it slips less."),
        new("People cut their food with stone blades more than two million years ago."),
        new("At most European tables the fork is centuries younger than the knife."),
        new("A banana is a berry. A strawberry isn't."),
        new("Apples float because a quarter of them is air."),
        new("Peanuts aren't nuts. They belong with peas and beans, and ripen under the ground."),
        new("Carrots were purple and yellow long before they were orange."),
        new("A pineapple can take two years to grow."));

    public static SceneObject Build(out LoadingScreenTrivia trivia)
    {
        var (number, text) = (new Label(Looks.Strong with { Color = Looks.Accent }), new Label(Looks.Body with { Size = 42 }) { Wraps = true, Align = Align.Top });
        var fact = new SceneObject("Fact")
        {
            Area = Area.Fill(),
            Alpha = 0,
            Children = [new("Number") { Area = Area.Top(-25, 400, 50), Components = [number] }, new("Text") { Area = Area.Fill(0, 64, 0, 0), Components = [text] }],
        };
        var animator = new Animator { States = [new State("Here", fact.FadeTo(1, 0.3f).Delay(Patience)).To("Leaving", "TransitionIn"), new State("Leaving", fact.FadeTo(0, 0.2f))] };
        trivia = new() { animator = animator, triviaText = text, triviaFactNumberText = number, facts = facts };
        return new("Trivia") { Area = Area.Center(820, 260, 0, -400), Components = [animator, trivia], Children = [fact] };
    }
}
