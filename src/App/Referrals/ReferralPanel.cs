/*
 * Builds two separate pieces that share one ReferralHandler: an overlay with a web view, which
 * Build returns, and a row of buttons for the dashboard, which it hands out through its first
 * parameter. A press on a button goes to the handler, which holds the view, the heading, the
 * buttons and the animator of the overlay. The animator only moves and fades the panel when its
 * flag Visible changes. The handler is made last, since it needs all the other parts.
 */
using Pelmora.Dashboard;
using Pelmora.Messages;

namespace Pelmora.Referrals;

/// <summary>The panel with the link for friends and the history of the points, and the ways there on the dashboard.</summary>
static class ReferralPanel
{
    /// <summary>
    /// Heights grow upwards, so Away puts the panel 2400 below its place and it rises into view.
    /// </summary>
    const float Width = 1020, Bar = 148, Away = -2400, RowHeight = 112;

    /// <summary>The room between two ways.</summary>
    public const float Gap = CardColumn.Gap;

    /// <summary>The panel, away until one of the ways is taken.</summary>
    /// <param name="ways">A row for the dashboard's cards: inviting friends, as far as the player can, and the history.</param>
    /// <param name="more">Other ways of points.</param>
    public static SceneObject Build(out SceneObject ways, params IReadOnlyList<SceneObject> more)
    {
        // The buttons are made before the handler, so their actions close over this variable and
        // read it only when pressed.
        ReferralHandler handler = null!;
        var title = new Label(Looks.Title);
        var close = Icons.Button("close", Area.At(Align.Right, Align.Right, 96, 96, -26), () => handler.OnCloseReferralWebviewButtonPressed()).OnEscape();
        var panel = InboxWindow.Around(
            new("Header") { Area = Area.Center(Width, Bar), Children = [new("Heading") { Area = Area.Fill(150, 0, 150, 0), Components = [title] }, close] }, out var view);
        var overlay = new SceneObject("Overlay")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new PopOut { Panel = panel }, new Image { Box = Looks.Shade }],
            Children = [panel],
        };
        // Visible starts the slide, and its loss leads back to Away at once, without a timeline
        // for leaving. Neither state switches the overlay on or off, although it starts inactive.
        var slide = Animator.InRealTime(
            new State("Away").To("Coming", "Visible"),
            new State("Coming", overlay.FadeTo(1, 0.2f, from: 0).At(0, panel.MoveToY(0, 0.4f, Ease.OutCubic, from: Away))).To("Away", "Visible", false));
        overlay.Add(slide);
        var (invite, line, history) = (Way("", "gift-open", () => handler.OnReferralDetailsButtonClicked()), Line(), Way("Points history", "clock", () => handler.OpenLedger()));
        invite.Add(line);
        // Way was given no caption here because ReferralButtonText takes charge of that label. The
        // search includes inactive objects, so it doesn't depend on the button being in view.
        invite.Add(new ReferralButtonText { referralButtonText = invite.GetInChildren<Label>(inactiveToo: true)! });
        // Only the invitation gets a room with Unfold around it; the history and the other ways
        // are direct children of the row. Both levels use the same gap.
        ways = new("Ways of points")
        {
            Area = Area.Center(Width, RowHeight),
            Components = [new Row { StretchesWidth = true, StretchesHeight = true, Spacing = Gap }],
            Children = [new("Room for friends") { Area = Area.Center(300, RowHeight), Components = [new Unfold { Spacing = Gap }], Children = [invite] }, history, .. more],
        };
        handler = new()
        {
            webView = view, referralWebViewOverlay = slide, closeButton = close.Get<Button>()!, webviewHeaderText = title, expandingLine = line,
            referralDetailsButton = invite.Get<Button>()!, referralLedgerButton = history.Get<Button>()!,
        };
        // The handler sits on the outer object because the overlay starts inactive, and a
        // component there would start inactive with it.
        return new("Referrals") { Layer = Layers.Overlay, Components = [new Canvas { Order = Layers.WindowOrder }, handler], Children = [overlay] };
    }

    /// <summary>
    /// The icon is 80 wide with its middle 60 from the left edge, so it ends at 100 and leaves 8
    /// before the caption, which begins at 108.
    /// </summary>
    static SceneObject Way(string caption, string icon, Action pressed) => new(icon)
    {
        Area = Area.Fill(),
        Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(pressed) }],
        Children =
        [
            Icons.Icon(icon, Area.At(Align.Left, Align.Center, 80, 80, 60)),
            new("Caption") { Area = Area.Fill(108, 8, 8, 8), Components = [new Label(Looks.Strong with { Size = 34 }) { Text = caption, SmallestSize = 22, Wraps = true, Align = Align.Left }] },
        ],
    };

    /// <summary>Grows along the lower edge of the invitation each time that comes.</summary>
    static SceneObject Line()
    {
        // Anchored to both lower corners, the line follows the width of the button, less 64. Its
        // radius is half its height of 8, which rounds the ends.
        var line = new SceneObject("Line")
        {
            Area = new() { AnchorMin = Align.BottomLeft, AnchorMax = Align.BottomRight, Extra = new(-64, 8), Position = new(0, -4) },
            Components = [new Image { Box = new(Looks.Accent) { Radius = 4 }, TakesPointer = false }],
        };
        line.Add(Animator.InRealTime(new State("Growing", line.ScaleTo(Vector2.One, 0.6f, Ease.OutCubic, from: new Vector2(0, 1)).Delay(0.4f))));
        return line;
    }
}
