namespace Pelmora.Server;

/// <summary>A later version of the back end, in another game perhaps, has changed what is stored in a way that this one doesn't understand.</summary>
public sealed class OutdatedException() : Exception("What is stored there comes from a later version. Update this one.");
