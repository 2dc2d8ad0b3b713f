/*
 * Lets Skia paint through an OpenGL 3.2 core context into the window's own framebuffer. TryOpen
 * builds window, context and painter in that order, and on failure undoes what it has opened and
 * returns null, so an instance holds all three. CreateSurface wraps the framebuffer for a given
 * size, Show brings what was painted to the screen, and Release takes the painter down before the
 * context it draws with.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>Paints with OpenGL straight into the window.</summary>
internal sealed unsafe class GpuScreen : WindowScreen
{
    const int StencilBits = 8;
    const uint Rgba8 = 0x8058;
    const int FramesBetweenPurges = 60, MillisecondsUnused = 1000, LettersSize = 2 * 1024 * 1024;

    readonly SDL_GLContextState* context;
    readonly GRContext painter;
    GRBackendRenderTarget? target;
    int frame;

    GpuScreen(SDL_Window* window, SDL_GLContextState* context, GRContext painter) : base(window)
    {
        this.context = context;
        this.painter = painter;
    }

    /// <summary>Opens the window; null on a machine without a usable OpenGL.</summary>
    public static WindowScreen? TryOpen(WindowSettings settings)
    {
        // SDL reads these attributes when it creates the window and the context, so they have to
        // be set first.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);

        var window = Open(settings, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window is null) return null;
        var context = SDL_GL_CreateContext(window);
        if (context is not null)
        {
            // True only if waiting was asked for and the driver agreed; an accepted interval of 0
            // still gives false.
            var waits = SDL_GL_SetSwapInterval(settings.VerticalSync ? 1 : 0) && settings.VerticalSync;
            using var functions = GRGlInterface.Create(AddressOf);
            if (functions is not null && GRContext.CreateGl(functions, new() { GlyphCacheTextureMaximumBytes = LettersSize }) is { } painter)
                return new GpuScreen(window, context, painter) { WaitsForDisplay = waits };
            SDL_GL_DestroyContext(context);
        }
        SDL_DestroyWindow(window);
        return null;
    }

    public override void Show()
    {
        // Skia holds drawing commands back, so they must reach OpenGL before the buffers are
        // swapped.
        painter.Flush();
        // The library would keep up to 256 MB, most of it copies of pictures that are long gone.
        if (++frame % FramesBetweenPurges == 0) painter.PurgeUnusedResources(MillisecondsUnused);
        SDL_GL_SwapWindow(Window);
    }

    protected override SKSurface CreateSurface(int width, int height)
    {
        target?.Dispose();
        // Framebuffer 0 is the window's, without multisampling; OpenGL counts its rows from the
        // bottom, hence the origin below.
        target = new(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(painter, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    protected override void Release()
    {
        target?.Dispose();
        painter.Dispose();
        SDL_GL_DestroyContext(context);
    }

    // With GLX an address is returned for EGL's functions too, and calling it ends the process.
    static nint AddressOf(string name) => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);
}
