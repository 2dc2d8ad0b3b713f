namespace Velkard;

/// <summary>A dialog with two answers.</summary>
public class YesNoDialog : Dialog
{
    /// <summary>Called for yes.</summary>
    public Action? onYesClick { get; set; }

    /// <summary>Called for no.</summary>
    public Action? onNoClick { get; set; }

    /// <summary>The player says yes.</summary>
    public virtual void OnYesClick() => Answer(onYesClick);

    /// <summary>The player says no.</summary>
    public virtual void OnNoClick() => Answer(onNoClick);

    void Answer(Action? listener)
    {
        listener?.Invoke();
        PlayButton();
        Close();
    }
}
