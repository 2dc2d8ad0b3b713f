using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>The app in a native window.</summary>
internal sealed unsafe class WindowHost : Host
{
    const int PausedWait = 250;

    // After so many frames in which nothing changed each one may take twice as long, unless there is input.
    const int FramesToRest = 30;

    readonly WindowScreen screen;
    readonly ulong refreshTime; // in nanoseconds; 0 when as many pictures are wanted as the machine can draw
    Vector2 size;
    ulong nextRefresh;
    bool paused, showsLast;
    int stillFrames;
    string? icon;

    /// <summary>Fails with an explanation when there is no display. Where OpenGL is missing, it paints without.</summary>
    public WindowHost(WindowSettings settings)
    {
        // The first text of a process takes as long as opening a window, so both go on at once.
        Fonts.Warm();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformNotSupportedException(
                $"There is no display to open a window on ({SDL_GetError()}). On Linux this takes a running desktop, or \"xvfb-run\" before the command.");
        screen = GpuScreen.TryOpen(settings) ?? new CpuScreen(settings);
        if (settings.VerticalSync) refreshTime = ReadRefreshTime(screen.Window);
        size = ReadSize();
        icon = settings.Icon;
    }

    public override Vector2 Size => size;

    public override bool ShowsLast => showsLast;

    public override string Clipboard => SDL_GetClipboardText() ?? "";

    float PixelsPerUnit => SDL_GetWindowPixelDensity(screen.Window);

    public override void Poll(List<InputEvent> events)
    {
        events.Clear();
        if (paused) SDL_WaitEventTimeout(null, PausedWait);
        SDL_Event native;
        while (SDL_PollEvent(&native))
        {
            stillFrames = 0;
            // Part of the picture may be lost after anything that happens to the window itself.
            if (native.Type is >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST) showsLast = false;
            if (!WindowInput.TryRead(native, PixelsPerUnit, out var input)) continue;
            if (input.Kind == InputKind.Resized) size = ReadSize();
            if (input.Kind is InputKind.Paused or InputKind.Resumed)
            {
                var pauses = input.Kind == InputKind.Paused;
                if (pauses == paused) continue;
                paused = pauses;
            }
            events.Add(input);
        }
    }

    public override void Present(Action<SKCanvas> paint)
    {
        Paint(screen.Canvas(size), paint);
        screen.Show();
        showsLast = true;
        if (icon is not null) screen.SetIcon(icon); // The first picture doesn't wait for it.
        icon = null;
        // Software OpenGL and pictures from memory don't wait for the display; without this they would keep the processor busy for nothing.
        if (!screen.WaitsForDisplay) WaitForRefresh();
        stillFrames = 0;
    }

    public override bool Copy(string text) => SDL_SetClipboardText(text);

    public override void StartTextInput(Rect area)
    {
        var units = 1 / PixelsPerUnit;
        var native = new SDL_Rect { x = (int)(area.X * units), y = (int)(area.Y * units), w = (int)(area.Width * units), h = (int)(area.Height * units) };
        SDL_SetTextInputArea(screen.Window, &native, 0);
        SDL_StartTextInput(screen.Window);
    }

    public override void StopTextInput() => SDL_StopTextInput(screen.Window);

    public override bool OpenAddress(string address) => SDL_OpenURL(address);

    public override void ComeForward() => SDL_RunOnMainThread(&Raise, (nint)screen.Window, false);

    public override void Hide() => SDL_HideWindow(screen.Window);

    public override void Dispose()
    {
        screen.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Raise(nint window)
    {
        var native = (SDL_Window*)window;
        if (SDL_GetWindowFlags(native).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) SDL_RestoreWindow(native);
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8); // Windows would only let the taskbar blink, but the player has just asked for the game.
        SDL_RaiseWindow(native);
    }

    Vector2 ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(screen.Window, &width, &height);
        return new(Math.Max(width, 1), Math.Max(height, 1));
    }

    public override void Rest()
    {
        if (++stillFrames > FramesToRest) SDL_WaitEventTimeout(null, (int)(2 * refreshTime / SDL_NS_PER_MS));
        WaitForRefresh();
    }

    void WaitForRefresh()
    {
        var now = SDL_GetTicksNS();
        if (now < nextRefresh) SDL_DelayNS(nextRefresh - now);
        nextRefresh = Math.Max(now, nextRefresh) + refreshTime;
    }

    static ulong ReadRefreshTime(SDL_Window* window)
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        return (ulong)(1e9 / (mode is not null && mode->refresh_rate > 0 ? mode->refresh_rate : 60));
    }
}
