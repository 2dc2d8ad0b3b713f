namespace TovraSDK;

/// <summary>Tells whether the account can be opened with another service, and changes that.</summary>
/// <param name="Container">The whole row.</param>
/// <param name="Button">Adds the service or takes it away; its object has the image.</param>
/// <param name="ButtonLabel">Says how it stands.</param>
public sealed record ProviderRow(SceneObject Container, Button Button, Label ButtonLabel)
{
    /// <summary>Shows how it stands, and what a press does from now on.</summary>
    public void Show(bool isLinked, BoxStyle look, Action pressed)
    {
        Button.Get<Image>()!.Box = look;
        ButtonLabel.Text = isLinked ? "Connected" : "Not Connected";
        Button.Clicked.Replace(pressed);
    }
}
