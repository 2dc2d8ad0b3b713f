/*
 * Loads two animations into their containers and keeps the tasks that hold them, so that they can
 * be released later. The base class decides when, and runs DoSpawnAsync and DoDespawn under its
 * semaphore, one at a time. Each animation goes through Load, which turns failure or cancellation
 * into null, and only a loaded one is stored. The quest animation also gets a command that opens
 * the streak window.
 */
namespace TovraSDK;

/// <summary>Holds ready what is shown after a level: the streak points that count up, and the quest that has come further.</summary>
public sealed class StreakPointAnimationLoader : StreakLoader
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakPointAnimationLoader>();

    Task<StreakPointAnimation>? _streakPointAnimationHandle;
    Task<QuestProgressAnimation>? _questProgressAnimationHandle;

    public required ComponentReference<StreakPointAnimation> streakPointAnimationRef { get; init; }
    public required ComponentReference<QuestProgressAnimation> questProgressAnimationRef { get; init; }
    public required SceneObject streakPointAnimationContainer { get; init; }
    public required SceneObject questProgressAnimationContainer { get; init; }

    /// <summary>Opens the window when a quest is complete; it has to outlast the scenes, too.</summary>
    public required StreakWindowLoader streakWindowLoader { get; init; }

    /// <summary>
    /// True only with both: when one of the two failed, the next spawn request gets through and
    /// loads both again.
    /// </summary>
    public override bool Spawned => _streakPointAnimationHandle is not null && _questProgressAnimationHandle is not null;

    protected override async Task DoSpawnAsync(UserRewardConfig userRewardConfig, CancellationToken cancellationToken)
    {
        // After a spawn that half succeeded one handle is still set; it is released here, before
        // its field is overwritten.
        DoDespawn();
        // Both loads are started before either is awaited, so they overlap.
        var points = Load(streakPointAnimationRef, streakPointAnimationContainer, "Streak Point Animation", cancellationToken);
        var quest = Load(questProgressAnimationRef, questProgressAnimationContainer, "Quest Progress Animation", cancellationToken);
        if (await points is not null)
        {
            _streakPointAnimationHandle = points!;
            Log.Info("Streak System: point animation ready");
        }
        if (await quest is { } popup)
        {
            _questProgressAnimationHandle = quest!;
            popup.Initialize(new Command(streakWindowLoader.OpenStreakWindow));
            Log.Info("Streak System: quest progress animation ready");
        }
    }

    protected override void DoDespawn()
    {
        _streakPointAnimationHandle.ReleaseInstantiatedAsset();
        _questProgressAnimationHandle.ReleaseInstantiatedAsset();
        (_streakPointAnimationHandle, _questProgressAnimationHandle) = (null, null);
    }

    // One that fails doesn't keep the other away.
    static async Task<T?> Load<T>(ComponentReference<T> reference, SceneObject container, string name, CancellationToken cancellationToken) where T : Component
    {
        try
        {
            var animation = await AssetBundleHelper.InstantiateAsync(reference, container);
            // InstantiateAsync isn't given the token, so the object can arrive after cancellation;
            // it is destroyed here, as the null returned leaves no handle to release it by.
            if (cancellationToken.IsCancellationRequested)
            {
                animation.Object.Destroy();
                return null;
            }
            animation.Object.SetLayerRecursively(container.Layer);
            animation.Object.Name = name;
            return animation;
        }
        catch (Exception e)
        {
            log.Log(e, "LoadAnimation");
            return null;
        }
    }
}
