using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>Paints in memory and copies the picture into the window: slower, but works everywhere.</summary>
internal sealed unsafe class CpuScreen(WindowSettings settings) : WindowScreen(OpenOrThrow(settings))
{
    SDL_Surface* picture;

    public override void Show()
    {
        SDL_BlitSurface(picture, null, SDL_GetWindowSurface(Window), null);
        SDL_UpdateWindowSurface(Window);
    }

    protected override SKSurface CreateSurface(int width, int height)
    {
        SDL_DestroySurface(picture);
        picture = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        return SKSurface.Create(new(width, height, SKColorType.Bgra8888, SKAlphaType.Premul), picture->pixels, picture->pitch);
    }

    protected override void Release() => SDL_DestroySurface(picture);

    static SDL_Window* OpenOrThrow(WindowSettings settings)
    {
        // Otherwise the picture would take a detour over OpenGL, at a third of the speed where that is software.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        var window = Open(settings, 0);
        return window is not null ? window : throw new PlatformNotSupportedException($"The window can't be opened: {SDL_GetError()}");
    }
}
