namespace Pelmora.Server;

/// <summary>What an account can have only once: gifts, codes and the like, each by a name of its own such as "gift welcome".</summary>
sealed class Once() : AccountRecord<Once>("once")
{
    public HashSet<string> Taken { get; set; } = [];

    /// <summary>Whether another account has taken over from this guest, also what was still to be had.</summary>
    public bool IsMoved { get; set; }

    public bool Has(string thing) => IsMoved || Taken.Contains(thing);

    /// <summary>Takes a thing; false when that has happened before.</summary>
    public bool Take(string thing) => !IsMoved && Taken.Add(thing);

    /// <summary>Takes over what the deleted guest of the same device has had.</summary>
    public void BeginWith(Once deleted) => (Taken, IsMoved, Unknown) = (deleted.Taken, deleted.IsMoved, deleted.Unknown);

    public override void TakeFrom(Once guest)
    {
        if (!guest.IsMoved) Taken.UnionWith(guest.Taken);
        guest.IsMoved = true;
    }
}
