using System.Net.Http.Json;

/// <summary>What players do in a browser, or on another device.</summary>
static class Elsewhere
{
    /// <summary>Sets a new password on the page to which a mail leads. Whoever is signed in with the old one no longer is.</summary>
    public static void SetPassword(Uri backEnd, IReadOnlyList<Mail> mails, string email, string password) => Task.Run(async () =>
    {
        using var browser = new HttpClient();
        using var asked = await browser.PostAsJsonAsync(new Uri(backEnd, "accounts/reset"), new(email), WireJson.Default.AccountRequest);
        using var page = await browser.PostAsync(mails[^1].Link, new FormUrlEncodedContent([KeyValuePair.Create("password", password)]));
        Assert.Contains("is set", await page.Content.ReadAsStringAsync());
    }).Wait();
}
