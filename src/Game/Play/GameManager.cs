using System.Globalization;

namespace Velkard;

/// <summary>The run as it stands now, and what of the game outlives it.</summary>
public static class GameManager
{
    const string StageKey = "OpenLevel", HighScoreKey = "Player's HighScore", AppleKey = "Player's Apple",
        KnifeKey = "SelectedKnifeIndex", SoundKey = "Sound", VibrationKey = "Vibration", GiftKey = "LastBonusTime";

    static int points, stage;

    static GameManager() => App.OnReset(() => (isGameOver, selectedKnifeTemplate, points, stage) = (false, null, 0, 0));

    /// <summary>Whether a knife has hit a knife and the player hasn't gone on since: nothing can be thrown then.</summary>
    public static bool isGameOver { get; set; }

    /// <summary>The knife in play, chosen in the shop; none until a shop has set it.</summary>
    public static Template<Knife>? selectedKnifeTemplate { get; set; }

    /// <summary>Knives stuck in this run.</summary>
    public static int score
    {
        get => points;
        set
        {
            points = value;
            GamePlayManager.instance?.UpdateLable();
        }
    }

    /// <summary>The current stage, from 1; the next start of the game goes on with it.</summary>
    public static int Stage
    {
        get => stage;
        set
        {
            stage = value;
            GamePlayManager.instance?.UpdateLable();
            StoredStage = value;
        }
    }

    /// <summary>The best score so far.</summary>
    public static int HighScore { get => Preferences.GetInt(HighScoreKey); set => Preferences.SetInt(HighScoreKey, value); }

    /// <summary>The player's apples, the currency of the game.</summary>
    public static int Apple
    {
        get => Preferences.GetInt(AppleKey);
        set
        {
            Preferences.SetInt(AppleKey, value);
            GeneralFunction.intance?.ShowApples();
        }
    }

    /// <summary>The place of the chosen knife in the shop's list.</summary>
    public static int SelectedKnifeIndex { get => Preferences.GetInt(KnifeKey); set => Preferences.SetInt(KnifeKey, value); }

    /// <summary>Whether the game and its interface make sounds.</summary>
    public static bool Sound { get => SoundEffects.IsNotMuted; set => SoundEffects.SetEnabled(value); }

    /// <summary>Whether the game may make the device vibrate.</summary>
    public static bool Vibration
    {
        get => CUtils.GetBool(VibrationKey, true);
        set
        {
            CUtils.SetBool(VibrationKey, value);
            Preferences.Save();
        }
    }

    /// <summary>Whether a gift of apples waits for the player.</summary>
    public static bool GiftAvalible => RemendingTimeSpanForGift <= TimeSpan.Zero;

    /// <summary>The time until the next gift; zero or less when it waits.</summary>
    public static TimeSpan RemendingTimeSpanForGift => NextGiftTime - App.Clock.GetUtcNow();

    /// <summary>When the next gift is due: now, where nothing readable is stored.</summary>
    public static DateTimeOffset NextGiftTime
    {
        get
        {
            var now = App.Clock.GetUtcNow();
            if (!long.TryParse(Preferences.GetText(GiftKey), CultureInfo.InvariantCulture, out var time)) return now;
            try { return DateTimeOffset.FromFileTime(time); }
            catch (ArgumentOutOfRangeException) { return now; }
        }
        set => Preferences.SetText(GiftKey, value.ToFileTime().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The height of the world that the player sees.</summary>
    public static float ScreenHeight => 2 * Camera.Main?.Size ?? 0;

    /// <summary>The width of the world that the player sees.</summary>
    public static float ScreenWidth => ScreenHeight / Screen.Size.Y * Screen.Size.X;

    /// <summary>The stage at which the next run begins.</summary>
    public static int StoredStage
    {
        get => Math.Max(Preferences.GetInt(StageKey, 1), 1);
        set
        {
            Preferences.SetInt(StageKey, value);
            Preferences.Save();
        }
    }

    /// <summary>Forgets all that the game has stored but the knives that were bought, and nothing of the app around it.</summary>
    internal static void Forget()
    {
        foreach (var key in new[] { StageKey, HighScoreKey, AppleKey, KnifeKey, SoundKey, VibrationKey, GiftKey, "NumWins" }) Preferences.Delete(key);
        GeneralFunction.intance?.ShowApples();
    }
}
