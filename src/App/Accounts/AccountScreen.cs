/*
 * Puts the account's screen together from its pages, the address form and the pop-ups, and hands
 * their parts to the components that drive them. One animator serves it all: its first layer turns
 * the pages, its second goes through the steps of the address form. The parts refer to each other,
 * so the order in Build matters: pages first, then the animator and the view, then ChangeEmail,
 * and AccountSettings last.
 */
using Pelmora.Referrals;

namespace Pelmora.Accounts;

/// <summary>Who the player is, and all that can be changed about it.</summary>
static class AccountScreen
{
    /// <param name="wall">What is behind the dashboard.</param>
    public static SceneObject Build(Wall wall)
    {
        // The pages and the view are built before this is assigned, so they get lambdas that read
        // the variable when they are called. Calling one during the building would yield null.
        AccountSettings account = null!;
        var waiting = WaitingWindow.Build();
        var promo = PromoWindow.Build();
        var overview = new OverviewPage(() => account, ProfileCard.Build(out var profileWindow), promo);
        var details = new DetailsPage(() => account);
        var (deletion, address) = (new DeletionPages(), new AddressForm());
        // The state machine picks pages by their index here: 0 is the overview, 1 the details, and
        // 2 to 5 the pages of the deletion. Another order or count needs new numbers in Pages.
        SceneObject[] pages = [overview.Object, details.Object, .. deletion.Pages];
        var animator = new Animator { RealTime = true, Layers = [Pages(pages), address.Steps()] };
        var view = new UIView { ShownBy = "account", StartsHidden = true, Shown = new(() => account.OnViewBecameVisible()) };
        var change = address.Connect(animator, view, waiting);
        // PhraseOfOwner and PhraseOfGuest stand in opposite lists for standard and limited
        // accounts, so that one takes the place of the other.
        account = new()
        {
            accountViewAnimator = animator, loadingOverlay = WaitingWindow.Template,
            accountContainer = overview.Details, signInContainer = overview.SignIn, logOutContainer = overview.LogOut, deleteAccountContainer = details.Delete,
            emailLabels = [overview.Email, details.Email], pointLabels = [overview.Points, details.Points],
            google = overview.Google, facebook = overview.Facebook, apple = overview.Apple, connected = OverviewPage.Connected, notConnected = OverviewPage.NotConnected,
            changeEmailIcon = details.ChangeEmail, changeEmailScript = change, changeEmailContainer = address.Form,
            changeEmailInputField = address.Email, changeEmailErrorText = address.Error, changeEmailCloseButton = address.Close,
            enabledForStandardAccounts = [overview.Ways, deletion.PhraseOfOwner], disabledForStandardAccounts = [deletion.PhraseOfGuest],
            enabledForLimitedAccounts = [deletion.PhraseOfGuest], disabledForLimitedAccounts = [overview.Ways, overview.LogOut, deletion.PhraseOfOwner],
        };
        return new("Account")
        {
            Area = Area.Fill(),
            Components = [view, new Wall.Next(wall), account, change, deletion.Connect(animator, waiting), animator],
            Children = [.. pages, address.Form, address.Proof, profileWindow, promo, waiting],
        };
    }

    static State[] Pages(SceneObject[] pages)
    {
        // "Overview" has no timeline, while "Overview again" turns back to the same page 0.
        // Cancelling at any step of the deletion leads to the details, not one step back.
        return
        [
            new State("Overview").To("Details", "Account Details"), // It comes with the screen.
            Page("Details", 1).To("Explanation", "Begin Delete Flow").To("Overview again", "Cancel"),
            Page("Overview again", 0).To("Details", "Account Details"),
            Page("Explanation", 2).To("Phrase", "Next").To("Details", "Cancel"),
            Page("Phrase", 3).To("Last question", "Next").To("Details", "Cancel"),
            Page("Last question", 4).To("Deleted", "Next").To("Details", "Cancel"),
            Page("Deleted", 5).To("Overview again", "Next"),
            State.Any.To("Details", "To Account Details"),
        ];

        State Page(string name, int page) => new(name, AccountPage.Turn(pages[page], pages));
    }
}
