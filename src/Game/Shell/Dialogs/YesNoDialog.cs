namespace Velkard;

/// <summary>A dialog with two answers.</summary>
public class YesNoDialog : Dialog
{
    /// <summary>Called when the player answers with yes.</summary>
    public Action? onYesClick { get; set; }

    /// <summary>Called when the player answers with no.</summary>
    public Action? onNoClick { get; set; }

    /// <summary>Answers with yes and closes the dialog.</summary>
    public virtual void OnYesClick() => Answer(onYesClick);

    /// <summary>Answers with no and closes the dialog.</summary>
    public virtual void OnNoClick() => Answer(onNoClick);

    void Answer(Action? listener)
    {
        listener?.Invoke();
        PlayButton();
        Close();
    }
}
