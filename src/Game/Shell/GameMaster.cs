namespace Velkard;

/// <summary>The object that accompanies the whole run of the app: the first one stays, later ones remove themselves.</summary>
public sealed class GameMaster : Component
{
    /// <summary>The master object that stays.</summary>
    public static GameMaster? instance { get => field.Alive(); private set; }

    protected override void Created()
    {
        if (instance is null)
        {
            instance = this;
            Object.Keep();
        }
        else Object.Destroy();
    }
}
