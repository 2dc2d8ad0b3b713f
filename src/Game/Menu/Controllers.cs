namespace Velkard;

/// <summary>Leads the scene with the menu.</summary>
public sealed class HomeController : BaseController;

/// <summary>Leads the scene with the game.</summary>
public sealed class GameController : BaseController;
