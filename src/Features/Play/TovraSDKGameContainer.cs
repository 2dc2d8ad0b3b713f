namespace TovraSDK;

/// <summary>What older games kept their reward objects in: the first one outlasts all scenes. New games don't need it.</summary>
public sealed class TovraSDKGameContainer : Component
{
    /// <summary>The container that stays.</summary>
    public static TovraSDKGameContainer? Instance { get => field.Alive(); private set; }

    protected override void Created()
    {
        Log.Error("TovraSDKGameContainer in use - investigate? maybe replace with GameSdk");
        if (Instance is null) Instance = this;
        else Object.Destroy();
        Object.Keep();
    }
}
