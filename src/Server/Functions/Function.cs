global using Fields = System.Collections.Generic.Dictionary<string, object?>;

namespace Pelmora.Server;

/// <summary>A function that the app calls by its name.</summary>
/// <param name="Name">What the app calls the function.</param>
/// <param name="Answer">Does the work and tells the reply. All changes are stored before the reply leaves, or nothing.</param>
/// <param name="Signer">Whose uid the signature covers.</param>
/// <param name="Pays">Whether the function gives or takes something, so that a call that arrives again gets the same reply and changes nothing.</param>
sealed record Function(string Name, Func<Call, Fields> Answer, Signer Signer = Signer.Caller, bool Pays = false);

/// <summary>Whose uid the signature of a call covers.</summary>
enum Signer
{
    Caller,
    Nobody,

    /// <summary>The app may not know yet who is signed in.</summary>
    CallerOrNobody,
}
