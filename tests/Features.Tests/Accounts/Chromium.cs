using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;

namespace Features.Tests;

/// <summary>A real browser without a window, on one page.</summary>
sealed class Chromium : IDisposable
{
    static readonly string? program = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Select(folder => Path.Combine(folder, "chromium")).FirstOrDefault(File.Exists);

    readonly string profile = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly ClientWebSocket page = new();
    readonly Process browser;

    public Chromium(string address)
    {
        browser = Process.Start(new ProcessStartInfo(program!,
            ["--headless", "--no-sandbox", "--disable-gpu", "--remote-debugging-port=0", $"--user-data-dir={profile}", address])
        {
            RedirectStandardError = true, RedirectStandardOutput = true, Environment = { ["TMPDIR"] = profile }, // It leaves something there.
        })!;
        browser.BeginErrorReadLine(); // Or it stops when nobody reads what it says.
        browser.BeginOutputReadLine();
        Task.Run(Connect).Wait();
    }

    public static bool IsInstalled => program is not null;

    /// <summary>Runs a script on the page, and answers with its result as text.</summary>
    public string Do(string script) => Task.Run(async () =>
    {
        var question = JsonSerializer.SerializeToUtf8Bytes(new()
        {
            ["id"] = 1, ["method"] = "Runtime.evaluate", ["params"] = new Dictionary<string, object?> { ["expression"] = $"String({script})" },
        }, WireJson.Default.DictionaryStringObject);
        await page.SendAsync(question, WebSocketMessageType.Text, true, default);
        var answer = new byte[1 << 16];
        var length = (await page.ReceiveAsync(answer, default)).Count;
        var result = JsonDocument.Parse(Encoding.UTF8.GetString(answer, 0, length)).RootElement.GetProperty("result").GetProperty("result");
        return result.TryGetProperty("value", out var value) ? value.GetString()! : "";
    }).Result;

    public void Dispose()
    {
        page.Dispose();
        browser.Kill(entireProcessTree: true);
        browser.WaitForExit();
        browser.Dispose();
        Directory.Delete(profile, recursive: true);
    }

    async Task Connect()
    {
        var told = Path.Combine(profile, "DevToolsActivePort");
        while (!File.Exists(told) || new FileInfo(told).Length == 0)
        {
            Assert.False(browser.HasExited, "Chromium doesn't start.");
            await Task.Delay(50);
        }
        var port = File.ReadLines(told).First();
        using var http = new HttpClient();
        var pages = JsonDocument.Parse(await http.GetStringAsync($"http://127.0.0.1:{port}/json")).RootElement;
        var socket = pages.EnumerateArray().First(one => one.GetProperty("type").GetString() == "page").GetProperty("webSocketDebuggerUrl");
        await page.ConnectAsync(new(socket.GetString()!), default);
    }
}
