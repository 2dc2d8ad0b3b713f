namespace TovraSDK;

/// <summary>How a button that leads back is given another way.</summary>
static class BackButtons
{
    /// <summary>Lets a button lead somewhere else, with the icon for it.</summary>
    public static void LeadBack(this Button button, Sprite icon, Action pressed)
    {
        button.Object.GetAllInChildren<Image>(inactiveToo: true)[^1].Sprite = icon;
        button.Clicked.Replace(pressed);
    }
}
