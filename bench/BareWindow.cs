using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Pelmora.Bench;

/// <summary>The least that shows a picture in a native window.</summary>
static unsafe class BareWindow
{
    const int Width = 540, Height = 960, StencilBits = 8;
    const uint Rgba8 = 0x8058;

    /// <summary>Shows the picture, and then others if asked, until the process is ended from outside.</summary>
    /// <param name="pictures">How many others are drawn each second.</param>
    public static void Run(int pictures)
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        var window = SDL_CreateWindow("Bare", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        SDL_GL_CreateContext(window);
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        using var painter = GRContext.CreateGl(functions);
        using var target = new GRBackendRenderTarget(Width, Height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        using var surface = SKSurface.Create(painter, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        using var paint = new SKPaint { Color = SKColors.Orange };

        surface.Canvas.Clear(SKColors.Black);
        surface.Canvas.DrawRect(100, 100, 340, 200, paint);
        painter.Flush();
        SDL_GL_SwapWindow(window);
        Console.WriteLine(FrameLoop.FirstPicture);
        SDL_Event input;
        while (pictures == 0) SDL_WaitEvent(&input);

        var frame = new BareFrame();
        var watch = Stopwatch.StartNew();
        for (var drawn = 1; ; drawn++)
        {
            frame.Draw(surface.Canvas);
            painter.Flush();
            SDL_GL_SwapWindow(window);
            SDL_PumpEvents();
            var wait = TimeSpan.FromSeconds((double)drawn / pictures) - watch.Elapsed;
            if (wait > TimeSpan.Zero) Thread.Sleep(wait);
        }
    }
}
