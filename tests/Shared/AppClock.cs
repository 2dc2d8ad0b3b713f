/// <summary>The time of the app that runs just then, for a back end that outlives it.</summary>
sealed class AppClock : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => Pelmora.Engine.App.Clock.GetUtcNow();
}
