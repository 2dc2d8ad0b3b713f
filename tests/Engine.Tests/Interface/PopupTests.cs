/*
 * Builds a popup as one tree and checks that it works while the game's time stands still. The
 * buttons call the component at its root, which records the answer and then switches the whole
 * popup off. The test holds on to that component to read the answer, and a button beneath the
 * popup counts the clicks that come through.
 */
namespace Engine.Tests;

/// <summary>How a screen is written: one tree that reads like what is seen. The looks are shared by all screens.</summary>
public class PopupTests
{
    static class Looks
    {
        /// <summary>
        /// Static fields are set in the order in which they are written, so these colours must
        /// stand above the styles that use them.
        /// </summary>
        static readonly Color Light = Color.Parse("#FFF6E5"), Dark = Color.Parse("#1B1433");

        public static readonly BoxStyle
            Dim = new(Dark.WithAlpha(0.7f)),
            Panel = new(Color.Parse("#3A2F6B")) { Radius = 56, Outline = Color.Parse("#6C5CE7"), OutlineWidth = 6 };

        public static readonly TextStyle Title = new(80, Light) { Bold = true }, Body = new(44, Light);

        public static readonly ButtonStyle
            Go = new(new(Color.Parse("#3DDC97")) { Radius = 44 }, new(56, Dark) { Bold = true }),
            Quiet = new(new(Color.Parse("#54479C")) { Radius = 44 }, new(48, Light) { Bold = true });
    }

    class Offer : Component
    {
        /// <summary>
        /// Null until a button is pressed, so no answer can be told from a refusal.
        /// </summary>
        public bool? Accepted { get; private set; }

        public void Accept() => Close(true);

        public void Decline() => Close(false);

        /// <summary>
        /// Runs whenever the popup is switched on and needs a child named Panel. Real time lets it
        /// grow from 0.7 to full size even while Time.Scale is 0.
        /// </summary>
        protected override void Enabled() => Object.Find("Panel")!.ScaleTo(1, 0.25f, Ease.OutBack, from: 0.7f).InRealTime().Play();

        void Close(bool accepted)
        {
            Accepted = accepted;
            // Takes the dimmed background away with the panel, so presses reach the game again.
            Object.Active = false;
        }
    }

    static SceneObject Popup(Offer offer) => new("Offer")
    {
        Components = [new Image { Box = Looks.Dim }, offer],
        Children =
        [
            new("Panel")
            {
                Area = Area.Center(860, 700),
                Components = [new Image { Box = Looks.Panel }],
                Children =
                [
                    Looks.Title.Label("Continue?", Area.Top(-110, 740, 100)),
                    Looks.Body.Label("Keep your score and your stage.", Area.Top(-205, 740, 60)),
                    Looks.Go.Button("Continue", Area.Bottom(300, 640, 150), offer.Accept),
                    Looks.Quiet.Button("No thanks", Area.Bottom(120, 640, 120), offer.Decline),
                ],
            },
        ],
    };

    [Theory]
    [InlineData("Continue", true)]
    [InlineData("No thanks", false)]
    public void A_popup_asks_over_a_game_that_stands_still(string button, bool accepted)
    {
        using var app = new Headless();
        var (offer, below) = (new Offer(), 0);
        Ui.Show(Looks.Go.Button("Below", Area.Fill(), () => below++), Popup(offer));
        Time.Scale = 0;
        // Half a second is enough for the panel to finish its growth of 0.25 seconds before
        // anything is clicked.
        app.Run(0.5);
        app.Click(new(20, 20));
        // Labels and buttons are found by their text, so the question mark sets the title apart
        // from the button. Clicking the title or the dimmed edge must neither answer nor reach the
        // button below.
        app.ClickOn(offer.Object.Find("Panel/Continue?")!);
        Assert.Equal((null, 0), (offer.Accepted, below));
        app.ClickOn(offer.Object.Find("Panel/" + button)!);
        Assert.Equal(accepted, offer.Accepted);
        app.Click(new(20, 20));
        Assert.Equal(1, below);
    }
}
