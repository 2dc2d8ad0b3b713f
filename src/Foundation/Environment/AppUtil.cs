namespace RizizeZUZ;

/// <summary>Ways out of the application.</summary>
public static class AppUtil
{
    /// <summary>Whether an editor ends a trial run: never, the app runs by itself.</summary>
    public static bool IsExitingPlayMode => false;

    /// <summary>Whether the app runs inside an editor: never, it runs by itself.</summary>
    public static bool IsInEditor => false;

    /// <summary>Leaves because the player asked for it.</summary>
    public static void ExitGame()
    {
        Log.Info("Exiting game");
        App.Quit();
    }

    /// <summary>Leaves because the application can't go on.</summary>
    public static void ExitGameDueToError()
    {
        Log.Error("Exiting application due to error");
        App.Quit();
    }
}
