namespace Pelmora.Accounts;

/// <summary>A button below the others of the game that offers new players to sign in, for a few seconds.</summary>
static class FirstRunSignIn
{
    const float X = -420, Away = X - 120, Seconds = 6;

    public static SceneObject Build()
    {
        var canvas = new Canvas { FillsWindow = true };
        FirstRunLoginPrompt prompt = null!;
        var button = Looks.AccentButton.Button("Sign in", Area.Top(-184, 188, 76, X), () => prompt.OnButtonPressed());
        button.Active = false;
        button.Add(new Animator
        {
            States =
            [
                new("Offering", button.MoveToX(X, 0.4f, Ease.OutBack, from: Away).At(0, button.FadeTo(1, 0.2f, from: 0)).Wait(Seconds)
                    .Then(button.MoveToX(Away, 0.25f, Ease.InCubic)).At(Seconds + 0.4f, button.FadeTo(0, 0.25f)).Then(() => prompt.OnAnimationFinished())),
            ],
        });
        prompt = new() { nonPersistentCanvas = canvas, switchAccountContainerAnimator = button.Get<Animator>()! };
        return new("First run") { Components = [canvas, prompt], Children = [button] };
    }
}
