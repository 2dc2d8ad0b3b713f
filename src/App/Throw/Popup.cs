namespace Pelmora.Throwing;

/// <summary>Asks for another round after a knife hit a knife.</summary>
sealed class Popup : Component
{
    SceneObject Panel => Object.Children[0];

    protected override void Enabled() => Panel.MoveToY(0, 0.35f, Ease.OutBack, from: -1400).Play();

    public void Again() => Run(Leave());

    IEnumerator<Wait> Leave()
    {
        yield return Panel.MoveToY(1500, 0.25f, Ease.InBack).Play();
        Object.Active = false;
        Scenes.Load(ThrowScene.Recipe.Name);
    }
}
