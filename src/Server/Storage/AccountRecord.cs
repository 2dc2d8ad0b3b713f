namespace Pelmora.Server;

/// <summary>
/// What a feature keeps of each account: a class in the feature's folder, read with <see cref="Call.Get{T}()"/>. Its properties are what is stored.
/// New records and properties need no step in the schema, so that older games on the machine go on working.
/// </summary>
/// <param name="name">What it is stored under, for good.</param>
abstract class AccountRecord(string name) : Kept
{
    internal string Name => name;

    /// <summary>Called whenever it has been read, so that the time that has passed since takes effect.</summary>
    internal virtual void Arrive(DateTimeOffset now) { }
}
