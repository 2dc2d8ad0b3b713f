namespace Pelmora.Server;

/// <summary>
/// What a feature keeps of each account: a class in the feature's folder, named in <see cref="ServerJson"/> and <see cref="AccountRecords"/> and read with
/// <see cref="Call.Get{T}()"/>. Its properties are what is stored. New records and properties need no step in the schema, so that older games on the machine
/// go on working.
/// </summary>
/// <param name="name">What it is stored under, for good.</param>
abstract class AccountRecord(string name) : Kept
{
    internal string Name => name;

    /// <summary>Called whenever it has been read, so that the time that has passed since takes effect.</summary>
    internal virtual void Arrive(DateTimeOffset now) { }

    /// <inheritdoc cref="AccountRecord{T}.TakeFrom(T)"/>
    internal abstract void TakeFrom(AccountRecord guest);
}

/// <typeparam name="T">The record itself.</typeparam>
abstract class AccountRecord<T>(string name) : AccountRecord(name) where T : AccountRecord<T>
{
    /// <summary>
    /// Takes over what moves along when a guest signs up. What is left behind stays with the guest, from which more accounts can take: it goes on playing when
    /// they sign out.
    /// </summary>
    public abstract void TakeFrom(T guest);

    internal sealed override void TakeFrom(AccountRecord guest) => TakeFrom((T)guest);
}
