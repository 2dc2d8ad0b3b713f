namespace Velkard;

/// <summary>Dims what lies behind the dialogs while there are any.</summary>
public sealed class DialogOverlay : Component
{
    DialogController? controller;
    Image overlay = null!;

    protected override void Created() => overlay = Get<Image>()!;

    protected override void Started()
    {
        controller = DialogController.instance;
        controller.onDialogsOpened += Show;
        controller.onDialogsClosed += Hide;
    }

    protected override void Destroyed()
    {
        controller?.onDialogsOpened -= Show;
        controller?.onDialogsClosed -= Hide;
    }

    void Show() => overlay.Active = true;

    void Hide() => overlay.Active = false;
}
