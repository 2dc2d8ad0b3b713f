using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.WebUtilities;

/// <summary>Somebody who signs in at a stand-in, and the app that has sent them there.</summary>
sealed class Browser(Uri home, string provider = "google") : IDisposable
{
    const string Redirect = "http://127.0.0.1:9/", Verifier = "what only the app knows";

    readonly HttpClient http = new(new HttpClientHandler { AllowAutoRedirect = false }) { BaseAddress = home };

    /// <summary>Fills in the page; answers with what it says, or with the address to which it leads.</summary>
    public async Task<string> SignInAsync(string email, string password, string press = "sign-in", string client = ProviderSettings.StandInClient, string redirect = Redirect)
    {
        var challenge = Base64Url.EncodeToString(SHA256.HashData(Encoding.UTF8.GetBytes(Verifier)));
        var page = QueryHelpers.AddQueryString($"{provider}/authorize", new Dictionary<string, string?>
        {
            ["response_type"] = "code", ["client_id"] = client, ["redirect_uri"] = redirect, ["state"] = "s", ["code_challenge"] = challenge, ["code_challenge_method"] = "S256",
        });
        using var answer = await http.PostAsync(page, Form(("email", email), ("password", password), ("do", press)));
        return answer.StatusCode is HttpStatusCode.Redirect ? answer.Headers.Location!.AbsoluteUri : WebUtility.HtmlDecode(await answer.Content.ReadAsStringAsync());
    }

    /// <summary>Exchanges the code in an address as the app does; null when it is refused.</summary>
    public async Task<string?> ExchangeAsync(string address, string verifier = Verifier, string client = ProviderSettings.StandInClient)
    {
        var code = QueryHelpers.ParseQuery(new Uri(address).Query)["code"].ToString();
        using var answer = await http.PostAsync($"{provider}/token",
            Form(("grant_type", "authorization_code"), ("code", code), ("client_id", client), ("redirect_uri", Redirect), ("code_verifier", verifier)));
        using var reply = JsonDocument.Parse(await answer.Content.ReadAsStringAsync());
        return answer.IsSuccessStatusCode ? reply.RootElement.GetProperty("id_token").GetString() : null;
    }

    /// <summary>What an app of the maker gets for somebody who has just made an account.</summary>
    public async Task<AccountRequest> CredentialAsync(string email) =>
        new(ProviderId: provider + ".com", Token: await ExchangeAsync(await SignInAsync(email, "long enough", "create")));

    public void Dispose() => http.Dispose();

    static FormUrlEncodedContent Form(params (string Name, string Value)[] fields) => new(fields.Select(field => KeyValuePair.Create(field.Name, field.Value)));
}
