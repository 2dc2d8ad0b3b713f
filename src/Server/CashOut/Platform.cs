using System.Globalization;

namespace Pelmora.Server;

/// <summary>A play value that a cash-out pays.</summary>
/// <param name="Name">What the app builds its sentences from: "Your … is on its way".</param>
/// <param name="Symbol">What stands behind an amount.</param>
/// <param name="PerPoint">How much of it a point brings.</param>
/// <param name="Note">How it differs from the others, in half a line.</param>
sealed record Currency(string Name, string Symbol, decimal PerPoint, string Note)
{
    /// <summary>The name by which the app finds the currency.</summary>
    public string Key => Name.ToLowerInvariant();

    /// <summary>What a balance becomes, written as the app writes points.</summary>
    public string AmountFor(int points) => (points * PerPoint).ToString("#,0.##", CultureInfo.InvariantCulture).Replace(',', ' ');
}

/// <summary>A way in which a cash-out is paid.</summary>
/// <param name="Name">What the player reads.</param>
/// <param name="Takes">How long a cash-out is on its way.</param>
/// <param name="Currencies">What it pays in.</param>
sealed record Platform(string Name, TimeSpan Takes, params Currency[] Currencies)
{
    /// <summary>The platform that pays by an invoice in place of an e-mail, and whose cash-outs can be cancelled. The app knows it by this name.</summary>
    public const string Lightning = "Lightning";

    /// <summary>The name by which the app finds the platform.</summary>
    public string Key => Name.ToLowerInvariant();

    public bool IsLightning => Name == Lightning;
}
