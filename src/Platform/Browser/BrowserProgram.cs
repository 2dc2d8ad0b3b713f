using System.ComponentModel;
using System.Diagnostics;
using System.IO.Pipes;

namespace Pelmora.Platform;

/// <summary>A browser's process: without a window, with a profile of its own that is gone afterwards, and spoken to through pipes, which no other program can reach.</summary>
sealed class BrowserProgram : IDisposable
{
    /// <summary>Names a browser in place of those that are looked for.</summary>
    const string Setting = "PELMORA_BROWSER";

    /// <summary>How long it may take to end, in milliseconds.</summary>
    const int Patience = 1000;

    static readonly string[] places =
        OperatingSystem.IsWindows() ?
        [
            @"%ProgramFiles%\Google\Chrome\Application\chrome.exe", @"%ProgramFiles(x86)%\Google\Chrome\Application\chrome.exe",
            @"%LocalAppData%\Google\Chrome\Application\chrome.exe", @"%LocalAppData%\Chromium\Application\chrome.exe",
            @"%ProgramFiles(x86)%\Microsoft\Edge\Application\msedge.exe", @"%ProgramFiles%\Microsoft\Edge\Application\msedge.exe",
        ]
        : OperatingSystem.IsMacOS() ?
        [
            "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome", "/Applications/Chromium.app/Contents/MacOS/Chromium",
            "/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge",
        ]
        :
        [
            "/usr/bin/chromium", "/usr/bin/google-chrome-stable", "/usr/bin/google-chrome", "/usr/bin/microsoft-edge-stable",
            "/usr/bin/microsoft-edge", "/usr/bin/chromium-browser", "/snap/bin/chromium",
        ];

    // Web pages lead nowhere else: not to the mail program, and to no question whether to open another one, which nobody would see.
    const string Preferences = """{ "policy": { "url_blocklist": ["*"], "url_allowlist": ["http://*", "https://*", "data:*"] } }""";

    readonly BrowserProfile profile = new();
    readonly Process process;
    readonly Lock ending = new();
    bool hasEnded;

    /// <summary>Starts a browser.</summary>
    public BrowserProgram(string path)
    {
        List<string> arguments =
        [
            "--headless", "--remote-debugging-pipe", $"--user-data-dir={profile.Folder}", "--no-first-run", "--no-startup-window", "--hide-scrollbars",
            "--mute-audio",
            "--disable-features=BackForwardCache", // A page out of it doesn't tell that it has loaded.
            "--proxy-server=127.0.0.1:1", // Leads nowhere: the browser has nothing to tell its maker. Pages go another way.
        ];
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(profile.Folder, "Default")).FullName, "Preferences"), Preferences);
        if (!OperatingSystem.IsWindows() && Environment.IsPrivilegedProcess) arguments.Add("--no-sandbox"); // It refuses to start otherwise.
        (process, Input, Output) = OperatingSystem.IsWindows() ? StartOnWindows(path, arguments) : Start(path, arguments);
    }

    /// <summary>What the browser reads.</summary>
    public Stream Input { get; }

    /// <summary>What the browser writes.</summary>
    public Stream Output { get; }

    /// <summary>The browsers that are installed here, in the order in which to try them.</summary>
    public static List<string> Installed() => Environment.GetEnvironmentVariable(Setting) is { Length: > 0 } chosen
        ? [chosen] : [.. places.Select(Environment.ExpandEnvironmentVariables).Where(File.Exists)];

    /// <summary>Ends the browser at once, also one that hangs.</summary>
    public void Kill() => process.Kill(entireProcessTree: true);

    /// <summary>Ends the browser and removes what it has kept.</summary>
    public void Dispose()
    {
        lock (ending) // Another thread may be at it while the app ends.
        {
            if (hasEnded) return;
            hasEnded = true;
            try
            {
                Input.Dispose(); // So it ends by itself, and takes along what it keeps outside its profile.
                if (!process.WaitForExit(Patience)) Kill();
                process.WaitForExit(Patience);
            }
            catch (Exception error) when (error is InvalidOperationException or Win32Exception)
            {
                Log.Warning($"The browser doesn't end: {error.Message}");
            }
            process.Dispose();
            profile.Dispose();
        }
    }

    // The browser reads from descriptor 3 and writes to 4, which only a shell can set.
    (Process, Stream, Stream) Start(string path, List<string> arguments)
    {
        var process = Process.Start(new ProcessStartInfo("/bin/sh", ["-c", "exec \"$@\" 3<&0 4>&1 0</dev/null >/dev/null 2>&1", "sh", path, .. arguments])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
            Environment = { ["BREAKPAD_DUMP_LOCATION"] = profile.Folder }, // Else reports of crashes lie among the player's own; on Windows they are in the profile anyway.
        })!;
        return (process, process.StandardInput.BaseStream, process.StandardOutput.BaseStream);
    }

    static (Process, Stream, Stream) StartOnWindows(string path, List<string> arguments)
    {
        var input = new AnonymousPipeServerStream(PipeDirection.Out, HandleInheritability.Inheritable);
        var output = new AnonymousPipeServerStream(PipeDirection.In, HandleInheritability.Inheritable);
        var process = Process.Start(new ProcessStartInfo(path,
            [.. arguments, $"--remote-debugging-io-pipes={input.GetClientHandleAsString()},{output.GetClientHandleAsString()}"]))!;
        input.DisposeLocalCopyOfClientHandle();
        output.DisposeLocalCopyOfClientHandle();
        return (process, input, output);
    }
}
