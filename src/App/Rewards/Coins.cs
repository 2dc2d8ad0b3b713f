using Pelmora.Streaks;

namespace Pelmora.Rewards;

/// <summary>Coins that burst out, hang for a moment and fly to the balance.</summary>
static class Coins
{
    /// <summary>A turning coin in eight steps.</summary>
    public const string Picture = "art/bits/coin-spin.png";

    const int Steps = 8;
    const float Pause = 0.2f, Flight = 0.55f, Stream = 0.55f, Arc = 0.3f;

    // Of these the part is seen that the tier adds to points.
    const int StreakCoins = 40;

    /// <summary>A number of coins; the more, the closer they follow each other.</summary>
    public static Template<RewardAnimation> Burst(int count) => new(() =>
    {
        RewardAnimation reward = null!;
        var coins = Cloud(count, Pause + Stream + Flight + 1);
        var flight = new ParticleAttractionAnimation
        {
            ownParticleSystem = coins, useUnscaledTime = true, timeBeforeParticleAttraction = Pause, durationOfAttraction = Flight, delay = Stream / count,
            easingCurve = Ease.InQuad, arc = Arc, progressChanged = new(p => reward.OnTovraPointProgress(p)), finished = new(() => reward.OnTovraPointAnimationFinished()),
        };
        var streak = Streak(p => reward.OnStreakPointProgress(p), () => reward.OnStreakPointAnimationFinished());
        reward = new() { tovraPointAnimation = flight, streakPointAnimation = streak.Get<ParticleAttractionAnimation>(), IncrementSpeed = Stream, ExplosionSound = Assets.Sound("sound/gift.wav") };
        return new($"{count} coins") { Area = Area.Center(1, 1), Components = [coins, flight, reward], Children = [streak] };
    });

    /// <summary>Coins that burst out and hang in the air for some seconds, unless something leads them away.</summary>
    public static ParticleSystem Cloud(int count, float seconds) => new()
    {
        Sprites = [.. Enumerable.Range(0, Steps).Select(Step)], Bursts = [count], Max = count, RealTime = true,
        Speed = (350, 1100), Drag = 5, Lifetime = seconds, Size = (81, 106),
    };

    /// <summary>
    /// Makes the coin beside a balance the place where coins arrive: it swells and sounds then. Of several such places, the one
    /// with the lowest order gets the coins.
    /// </summary>
    public static void LandOn(SceneObject coin, int order)
    {
        var pulse = new ScaleOnEventEffect
        {
            scaleFactorOnHit = 0.16f, maxScaleFactor = 1.3f, scaleDecayPerSecond = 2, impactSounds = [Assets.Sound("sound/coin.wav")], minSoundDelay = 0.07f,
        };
        coin.Add(pulse);
        coin.Add(new TovraCoinTarget { scaleOnEventEffect = pulse, order = order });
    }

    static SceneObject Streak(Action<float> progress, Action finished)
    {
        var coins = new ParticleSystem
        {
            Sprites = [Assets.Sprite(StreakCoin.Picture)], Bursts = [StreakCoins], Max = StreakCoins, RealTime = true,
            Speed = (300, 900), Drag = 5, Lifetime = Pause + Stream + Flight + 1, Size = (73, 92),
        };
        var flight = new ParticleAttractionAnimation
        {
            ownParticleSystem = coins, useUnscaledTime = true, timeBeforeParticleAttraction = Pause, durationOfAttraction = Flight, delay = Stream / 10,
            easingCurve = Ease.InQuad, arc = Arc, progressChanged = new(progress), finished = new(finished),
        };
        return new("Coins of the streak") { Area = Area.Center(1, 1), Components = [coins, flight] };
    }

    static Sprite Step(int place)
    {
        var all = Assets.Texture(Picture);
        var width = all.Width / Steps;
        return new(all, new(place * width, 0, width, all.Height));
    }
}
