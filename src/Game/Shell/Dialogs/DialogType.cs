namespace Velkard;

/// <summary>The kinds of dialogs, one template each.</summary>
public enum DialogType { QuitGame, Pause, Settings, YesNo, Ok, Shop, Win, RateGame }

/// <summary>What a new dialog does to the one on screen.</summary>
public enum DialogShow
{
    /// <summary>It gives way to it and is discarded.</summary>
    DONT_SHOW_IF_OTHERS_SHOWING,
    /// <summary>It closes it first.</summary>
    REPLACE_CURRENT,
    /// <summary>It hides it until it is closed itself.</summary>
    STACK,
    /// <summary>It is one of the stack that comes back.</summary>
    SHOW_PREVIOUS,
    /// <summary>It lies over it.</summary>
    OVER_CURRENT,
}
