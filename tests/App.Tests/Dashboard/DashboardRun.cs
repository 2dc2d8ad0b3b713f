namespace Pelmora.Tests;

/// <summary>The dashboard as a player finds it, with a back end that tells what a test wants.</summary>
sealed class DashboardRun : IDisposable
{
    public const int Enough = 1000;
    public static readonly DateTimeOffset Noon = new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero);
    static readonly Dictionary<string, object?> none = [];

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly FakeBackEnd between = new();
    readonly List<Mail> mails = [];
    readonly bool hasAds;
    Backend? backend;
    int built;

    /// <summary>Starts the app on its dashboard, and waits until that is built.</summary>
    /// <param name="rewards">What differs from the usual answer about the rewards.</param>
    /// <param name="cashOut">What differs from the usual answer about the cash-out.</param>
    /// <param name="isReal">Whether the back end itself tells about both.</param>
    /// <param name="hasAds">Whether there are ads.</param>
    /// <param name="utcOffset">The hours that the player's clock shows more than UTC.</param>
    public DashboardRun(Dictionary<string, object?>? rewards = null, Dictionary<string, object?>? cashOut = null, bool isReal = false, bool hasAds = false, double utcOffset = 0)
    {
        this.hasAds = hasAds;
        foreach (var (key, value) in rewards ?? none) Rewards[key] = value;
        foreach (var (key, value) in cashOut ?? none) CashOut[key] = value;
        if (!isReal) between.Functions = Answer;
        Connect();
        App = new(storage: folder, now: Noon.ToOffset(TimeSpan.FromHours(utcOffset)));
        AppScenes.AddAll();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        HostedApp.Connect(between.Address, backend!.SignatureSecret);
        CloudManager.EnsureCreated();
        DashboardManager.OnUIConfigured += () => built++;
        GameEventMessage.Sent += Messages.Add;
        App.Load("dashboard");
        App.Until(() => built > 0);
    }

    public Headless App { get; }

    public List<string> Messages { get; } = [];

    public Dictionary<string, object?> Rewards { get; } = new()
    {
        ["tovraPoints"] = 50, ["partyPower"] = 7, ["maxPartyPower"] = 10, ["multiplier"] = 1.0, ["multiplierExpiresAt"] = 0,
        ["hasEarnedMaxLoyaltyPoints"] = false, ["lastRewardPeriodResetAt"] = In(-22), ["nextRewardPeriodResetAt"] = In(2), ["adUnitIdList"] = none,
    };

    public Dictionary<string, object?> CashOut { get; } = new()
    {
        ["isCashoutAvailable"] = true, ["unavailableCashoutCode"] = "NONE", ["nextCashoutAvailableAt"] = 0, ["minRequiredPoints"] = Enough,
        ["exchangeRate"] = 1.0, ["bitcoinExchangeRate"] = 1.0, ["lastCashout"] = none,
    };

    /// <summary>Whether the back end itself knows the rewards, and this class doesn't.</summary>
    public bool HasRealRewards { get; set; }

    /// <inheritdoc cref="FakeBackEnd.Answers"/>
    public IDictionary<string, (int Status, string Body)> Answers => between.Answers;

    /// <summary>A moment so many hours from the start, as the back end writes it.</summary>
    public static long In(double hours) => Noon.AddHours(hours).ToUnixTimeMilliseconds();

    /// <summary>The texts that the player reads in a part of the screen.</summary>
    public string[] Texts(SceneObject part) => [.. part.GetAllInChildren<Label>().Select(label => label.Text.Trim())];

    /// <summary>Presses Play, and waits for the game.</summary>
    public void Play(int presses = 1)
    {
        LoadingHandler.IsFirstLoad = false;
        for (var i = 0; i < presses; i++) DashboardManager.Instance!.OnPlayButtonPressed();
        App.Until(() => SceneChecker.IsGameSceneActive && !SceneChecker.IsLoading, frame: 1 / 60.0);
    }

    /// <summary>Takes the back end from the network.</summary>
    public void Disconnect()
    {
        if (backend is { } old) Task.Run(async () => await old.DisposeAsync()).Wait();
        backend = null;
    }

    /// <summary>Brings it back.</summary>
    public void Connect()
    {
        backend = Backend.StartAsync(new(Path.Combine(folder, "server")) { Clock = new AppClock(), Mailed = mails.Add, HasAds = hasAds }).Result;
        between.Behind = backend.Address;
    }

    /// <summary>Does so in a browser, which ends all sign-ins of the account.</summary>
    public void ChangePassword(string email, string password) => Elsewhere.SetPassword(backend!.Address, mails, email, password);

    public void Dispose()
    {
        App.Dispose();
        between.Dispose();
        Disconnect();
        Folders.Remove(folder);
    }

    Dictionary<string, object?>? Answer(string function) => function switch
    {
        _ when backend is null || HasRealRewards => null,
        "tovrasdk-userRewardConfig" => Rewards,
        "tovrasdk-levelComplete" when Rewards.ContainsKey("pointsAwarded") => Rewards,
        "tovrasdk-cashoutConfig" => CashOut,
        _ => null,
    };
}
