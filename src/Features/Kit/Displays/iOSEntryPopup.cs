namespace TovraSDK;

/// <summary>Tells what a game costs: a tab slides up in front of a ground that fades in, each time the popup is shown.</summary>
public sealed class iOSEntryPopup : Component
{
    const float POPUP_FADE_TIME = 0.25f;

    bool ValuesSet;
    Color BackgroundFadeColor;
    float PopupTabHeight;
    Routine? fading;

    public required SceneObject PopupTab { get; init; }
    public required Label PayToPlay_PriceText { get; init; }
    public required Image BackgroundFade { get; init; }

    /// <summary>Shows what the game costs.</summary>
    public void SetPrice(int cost) => PayToPlay_PriceText.Text = $"-{cost}";

    /// <summary>Lets the popup come in anew.</summary>
    public void ShowPopup()
    {
        fading?.Stop();
        fading = Run(FadeIn());
    }

    /// <summary>Remembers how the popup looks at rest, once.</summary>
    public void SetValues()
    {
        if (ValuesSet) return;
        (ValuesSet, BackgroundFadeColor, PopupTabHeight) = (true, BackgroundFade.Color, PopupTab.LocalPosition.Y);
    }

    protected override void Enabled()
    {
        SetValues();
        ShowPopup();
    }

    IEnumerator<Wait> FadeIn()
    {
        var start = PopupTabHeight - PopupTab.Area!.Size.Y / 1.9f;
        for (var timer = 0f; timer <= POPUP_FADE_TIME; timer += Time.Delta)
        {
            Show(Ease.Smooth(timer / POPUP_FADE_TIME));
            yield return Wait.NextFrame;
        }
        Show(1);

        void Show(float part)
        {
            BackgroundFade.Color = BackgroundFadeColor.WithAlpha(BackgroundFadeColor.A * part);
            PopupTab.LocalPosition = PopupTab.LocalPosition with { Y = float.Lerp(start, PopupTabHeight, part) };
        }
    }
}
