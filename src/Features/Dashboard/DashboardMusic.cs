namespace TovraSDK;

/// <summary>Plays the music of the dashboard, if the player wants any. It comes and goes with the clouds.</summary>
public sealed class DashboardMusic : SingleInstance<DashboardMusic>
{
    const float kFADE_SECONDS = 0.8f;
    float _part;

    /// <summary>Gives the music; called on another thread, since a long clip takes a while to read.</summary>
    public required Func<SoundClip> Clip { get; init; }

    /// <summary>Plays it.</summary>
    public AudioSource Source => field ??= Object.Add(new AudioSource { Loop = true, Volume = 0 });

    protected override async void Started()
    {
        var clip = await Task.Run(Clip);
        if (IsDestroyed) return;
        Source.Clip = clip;
        Source.Play();
    }

    protected override void Step()
    {
        var wanted = SceneChecker.IsLoading || Source.Clip is null ? 0 : 1;
        if (_part == wanted) return;
        _part = Math.Clamp(_part + MathF.CopySign(Time.RealDelta / kFADE_SECONDS, wanted - _part), 0, 1);
        Source.Volume = GameSettings.MusicLevel * _part;
    }
}
