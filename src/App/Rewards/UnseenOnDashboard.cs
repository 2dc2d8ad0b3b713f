namespace Pelmora.Rewards;

/// <summary>For what the dashboard shows by itself: a result that comes while the player is there sends its coins to the balance that is seen.</summary>
sealed class UnseenOnDashboard : Component
{
    protected override void Enabled()
    {
        Scenes.ActiveChanged += Follow;
        Follow(null, Scenes.Active);
    }

    protected override void Disabled() => Scenes.ActiveChanged -= Follow;

    void Follow(Scene? before, Scene now) => Object.Alpha = SceneChecker.IsDashboardActive ? 0 : 1;
}
