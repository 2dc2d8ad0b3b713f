using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>A native window and the way a picture gets into it.</summary>
internal abstract unsafe class WindowScreen(SDL_Window* window) : IDisposable
{
    SKSurface? surface;
    SKCanvas? canvas;
    Vector2 size;

    public SDL_Window* Window => window;

    /// <summary>Whether <see cref="Show"/> takes until the display's next refresh, as vertical sync asks.</summary>
    public bool WaitsForDisplay { get; protected init; }

    /// <summary>The canvas over the whole window, made anew only when the size has changed.</summary>
    public SKCanvas Canvas(Vector2 wanted)
    {
        if (canvas is not null && size == wanted) return canvas;
        surface?.Dispose();
        surface = CreateSurface((int)wanted.X, (int)wanted.Y);
        size = wanted;
        return canvas = surface.Canvas;
    }

    /// <summary>Brings what was painted onto the display.</summary>
    public abstract void Show();

    /// <summary>Gives the window the picture of a file among the assets.</summary>
    public void SetIcon(string picture)
    {
        var file = Assets.Bytes(picture);
        using var pixels = SKBitmap.Decode(file, SKBitmap.DecodeBounds(file) with { ColorType = SKColorType.Rgba8888, AlphaType = SKAlphaType.Unpremul });
        var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, surface); // Makes a copy.
        SDL_DestroySurface(surface);
    }

    public void Dispose()
    {
        surface?.Dispose();
        Release();
        SDL_DestroyWindow(window);
    }

    protected abstract SKSurface CreateSurface(int width, int height);

    /// <summary>Gives back what the surface was made with.</summary>
    protected abstract void Release();

    /// <summary>Opens a window; null when the system can't open such a one.</summary>
    protected static SDL_Window* Open(WindowSettings settings, SDL_WindowFlags flags)
    {
        var display = SDL_GetPrimaryDisplay();
        var scale = SDL_GetDisplayContentScale(display);
        SDL_Rect free;
        const int titleBar = 40;
        if (SDL_GetDisplayUsableBounds(display, &free)) scale = Math.Min(scale, (free.h - titleBar) / settings.Size.Y);

        var window = SDL_CreateWindow(settings.Title, (int)(settings.Size.X * scale), (int)(settings.Size.Y * scale),
            flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window is not null) SDL_SetWindowMinimumSize(window, (int)settings.SmallestSize.X, (int)settings.SmallestSize.Y);
        return window;
    }
}
