using System.Web;

namespace RizizeZUZ;

/// <summary>Changes to addresses.</summary>
public static class UriExtensions
{
    /// <summary>The address with a parameter of its query set: in place if it is there, else at the end.</summary>
    public static Uri AddParameter(this Uri url, string paramName, string paramValue)
    {
        var query = HttpUtility.ParseQueryString(url.Query);
        query[paramName] = paramValue;
        return new UriBuilder(url) { Query = query.ToString() }.Uri;
    }
}
