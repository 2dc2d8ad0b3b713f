namespace TovraSDK;

/// <summary>Hides a view when an animator leaves a state.</summary>
public sealed class HideViewBehaviour : StateBehaviour
{
    public UIController.View viewToHide { get; init; }
    public UIController.HideAnimation hideAnimation { get; init; }
    public bool hideInstantly { get; init; }
    public bool disableObjectWhenHidden { get; init; } = true;

    protected override void Left(Animator animator, StateInfo state, int layer)
    {
        if (UIController.Instance is not { } views || views.GetUIView(viewToHide) is not { } view) return;
        views.ChangeHideAnimation(viewToHide, hideAnimation);
        view.DisableObjectWhenHidden = disableObjectWhenHidden;
        view.Hide(hideInstantly);
    }
}
