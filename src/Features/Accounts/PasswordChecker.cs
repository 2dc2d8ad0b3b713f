using System.Security.Cryptography;
using System.Text;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Asks a public service whether a password is known from a break-in somewhere. Only the first letters of the password's hash leave
/// the machine; the service answers with all that begin so.
/// </summary>
public sealed class PasswordChecker : Component
{
    const int PrefixLength = 5;

    Routine? check;
    bool done, isSecure;

    /// <summary>Whether the last check has ended.</summary>
    public bool IsDone() => done;

    /// <summary>Whether the last check has found nothing against the password; so it is, too, when the service can't be reached.</summary>
    public bool PasswordIsSecure() => isSecure;

    /// <summary>Begins to check a password; one that is still being checked is forgotten.</summary>
    public void CheckPassword(string password)
    {
        check?.Stop();
        done = false;
        var hash = Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(password)));
        check = Run(Ask(hash[..PrefixLength], hash[PrefixLength..]));
    }

    IEnumerator<Wait> Ask(string prefix, string suffix)
    {
        isSecure = true;
        var answer = new WaitForTask<WebResult>(Web.Get($"{URLs.BREACHED_PASSWORDS}range/{prefix}"));
        yield return answer;
        if (answer.Result.Status == 0) Log.Error($"Network error: {answer.Result.Error}");
        else if (answer.Result.Text.Split('\n').Select(line => line.Split(':')).FirstOrDefault(line => line[0] == suffix) is { } found)
        {
            isSecure = false;
            Log.Info($"This password was breached {found.ElementAtOrDefault(1)?.Trim()} times!");
        }
        done = true;
    }
}
