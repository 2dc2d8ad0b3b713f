namespace Velkard;

// What the player sees after a boss and at the end of a run, and the ways on from there.
public sealed partial class GamePlayManager
{
    const float OfferStep = 0.01f, OfferStepTime = 0.1f;

    /// <summary>The countdown of the latest offer to go on after a failure.</summary>
    public Routine? currentShowingAdsPopup { get; private set; }

    /// <summary>Shows the popup after a beaten boss; the game waits for the player to go on.</summary>
    public void ShowContinuePopup()
    {
        Bridge.GameStatus = PlatformGameState.PrePlay;
        currentCircle?.ToggleShow(false);
        AdMediator.Instance.ShowBanner();
        continueView.Show(GameManager.Stage - 1);
    }

    /// <summary>Goes on after the ad between two plays.</summary>
    public void PostAd()
    {
        switch (Bridge.GameStatus)
        {
            // A game that only stands still for what lies over it has no popup of its own.
            case PlatformGameState.Lose or PlatformGameState.Win or PlatformGameState.Pause when OwnState != PlatformGameState.Playing:
                Log.Info("PlatformGameState.Win/Lose");
                Scenes.Load(Object.Scene!.Name);
                break;
            case PlatformGameState.PrePlay:
                Log.Info("PlatformGameState.PrePlay");
                continueView.Hide();
                SetupGame();
                break;
            default:
                Log.Info($"PlatformGameState.None:{Bridge.GameStatus}");
                break;
        }
    }

    /// <summary>Called when a knife has hit a knife: offers the player to go on, or ends the run if that offer was taken before.</summary>
    public void GameOver()
    {
        GameManager.isGameOver = true;
        Log.Info($"GamePlayMan GameOver. usedExtraLife: {usedExtraLife}");
        if (usedExtraLife) ShowGameOverPopup();
        else currentShowingAdsPopup = Run(ShowAdPopup());
        AdMediator.Instance.ShowBanner();
    }

    /// <summary>Offers the player to go on after a failure, for some seconds.</summary>
    public IEnumerator<Wait> ShowAdPopup()
    {
        adsShowView.Active = true;
        currentCircle?.ToggleShow(false);
        SoundManager.instance?.PlayTimerSound();
        try
        {
            for (var fill = 1f; fill > 0; fill -= OfferStep)
            {
                adTimerImage.FillTo(fill - OfferStep, OfferStepTime, from: fill).Play();
                yield return Wait.Seconds(OfferStepTime);
            }
        }
        finally
        {
            // However the offer ends, also with its scene: the sound would go on in the next one.
            SoundManager.instance?.StopTimerSound();
        }
        CancleAdsShow();
    }

    /// <summary>Called when the player takes the offer to go on: gives back the lost knife.</summary>
    public void ExtraLifeUse()
    {
        Log.Info("GamePlayManager: ExtraLifeUse()");
        CloseOffer();
        AdMediator.Instance.DismissBanner();
        usedExtraLife = true;
        currentCircle?.ToggleShow(true);
        totalSpawnKnife--;
        GameManager.isGameOver = false;
        KnifeCounter.intance?.setHitedKnife(totalSpawnKnife);
        BringKnife();
    }

    /// <summary>Called when the player declines the offer to go on, or its time is up.</summary>
    public void CancleAdsShow()
    {
        CloseOffer();
        currentCircle?.ToggleShow(false);
        ShowGameOverPopup();
    }

    /// <summary>Ends the run; the next one begins at the first stage.</summary>
    public void ShowGameOverPopup()
    {
        Bridge.GameStatus = PlatformGameState.Lose;
        GameManager.StoredStage = 1;
        currentCircle?.ToggleShow(false);
        gameOverView.Show(GameManager.Stage);
    }

    void CloseOffer()
    {
        currentShowingAdsPopup?.Stop();
        SoundManager.instance?.PlaybtnSfx();
        adsShowView.Active = false;
    }
}
