namespace Velkard;

/// <summary>The kinds of dialogs, one template each.</summary>
public enum DialogType { QuitGame, Pause, Settings, YesNo, Ok, Shop, Win, RateGame }

/// <summary>What a new dialog does to the one on screen.</summary>
public enum DialogShow
{
    /// <summary>The new dialog is discarded if there is one on screen.</summary>
    DONT_SHOW_IF_OTHERS_SHOWING,
    /// <summary>The new dialog takes the place of the one on screen, which closes.</summary>
    REPLACE_CURRENT,
    /// <summary>The new dialog hides the one on screen until it is closed itself.</summary>
    STACK,
    /// <summary>The dialog isn't new: it was hidden by another one, and comes back.</summary>
    SHOW_PREVIOUS,
    /// <summary>The new dialog lies over the one on screen.</summary>
    OVER_CURRENT,
}
