using System.ComponentModel;
using static SDL.SDL3;

namespace Pelmora.Bench;

/// <summary>Sees to it that windows can be opened: under Linux without a desktop, on a display in memory.</summary>
sealed class Display : IDisposable
{
    readonly Process? server;

    public Display()
    {
        if (!OperatingSystem.IsLinux() || IsSet("DISPLAY") || IsSet("WAYLAND_DISPLAY")) return;
        try
        {
            server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x1024x24 -noreset") { RedirectStandardOutput = true, RedirectStandardError = true });
        }
        catch (Win32Exception)
        {
            return;
        }
        var name = $":{server!.StandardOutput.ReadLine()}";
        Environment.SetEnvironmentVariable("DISPLAY", name); // for processes that are started
        SDL_setenv_unsafe("DISPLAY", name, 1); // for windows of this one
    }

    public void Dispose()
    {
        server?.Kill();
        server?.Dispose();
    }

    static bool IsSet(string name) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name));
}
