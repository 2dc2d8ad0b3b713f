namespace Velkard;

/// <summary>Marks an object; it does nothing.</summary>
public sealed class SellReadMe : Component;
