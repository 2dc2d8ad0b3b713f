/*
 * Builds the popup for promo codes once, closed, and connects its text field, button and waiting
 * window to a PromoRedemptionManager, to which the button and the Enter key both lead.
 */
namespace Pelmora.Referrals;

/// <summary>Where the player types a promo code.</summary>
static class PromoWindow
{
    /// <summary>The window, closed.</summary>
    public static SceneObject Build()
    {
        // Declared ahead of everything else because the handlers below close over them; both are
        // filled in before Build returns, so before anything can be pressed.
        PromoRedemptionManager promo = null!;
        SceneObject window = null!;
        var submit = Looks.GoButton.Button("Redeem", Area.Fill(), () => promo.SubmitPromoCode(""));
        var input = new TextInput { Style = Looks.Input, Placeholder = "Your code", Limit = 40 };
        // Submitting from the field goes past the button, so its state is asked here; otherwise a
        // code could be sent while the button is locked.
        input.Submitted.Add(() =>
        {
            if (submit.Get<Button>()!.IsUsable) promo.SubmitPromoCode("");
        });
        var waiting = WaitingWindow.Build();
        window = Popup.Over("Promo code",
            Icons.Icon("gift-open", Popup.Line(180)),
            Popup.Text("Title", new(Looks.Title) { Text = "Got a promo code?" }),
            Popup.Text("Text", new(Looks.Body) { Text = "Each code works once. That of a friend who plays on this computer counts, too." }),
            new("Code") { Area = Popup.Line(112), Components = [input, new KeyboardFirst()] },
            Popup.Room(10),
            Popup.Answers(Looks.QuietButton.Button("Close", Area.Fill(), () => window.Active = false).OnEscape(), submit));
        window.Add(promo = new() { promoCodeInputField = input, submitButton = submit.Get<Button>()!, loadingScreen = waiting });
        window.Add(waiting);
        return window;
    }
}
