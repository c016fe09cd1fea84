using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Verdanova.Desktop;

sealed unsafe class GlSurface : WindowSurface
{
    const uint Rgba8 = 0x8058;

    readonly SDL_GLContextState* glContext;
    readonly GRContext graphicsContext;
    readonly delegate* unmanaged<int> getResetStatus;

    GlSurface(SDL_Window* window, SDL_GLContextState* glContext, GRContext graphicsContext) : base(window)
    {
        this.glContext = glContext;
        this.graphicsContext = graphicsContext;
        if (SDL_GL_ExtensionSupported("GL_KHR_robustness"u8))
            getResetStatus = (delegate* unmanaged<int>)SDL_GL_GetProcAddress("glGetGraphicsResetStatus"u8);
        // The game has no more than 60 frames per second to show. So it uses every second refresh of a 120 Hz display, and every
        // fourth at 240 Hz.
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        var interval = mode == null ? 1 : Math.Max(1, (int)(mode->refresh_rate + 1) / 60);
        if (!SDL_GL_SetSwapInterval(interval))
            SDL_GL_SetSwapInterval(1);
    }

    /// <summary>Sets the version and the features of OpenGL for the next window.</summary>
    public static void SetContextAttributes()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION,
            (int)SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
    }

    public static GlSurface? TryCreate(SDL_Window* window)
    {
        var glContext = SDL_GL_CreateContext(window);
        if (glContext == null)
        {
            // Some drivers can't report the loss of the graphics device. Such a driver is better than none.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, 0);
            glContext = SDL_GL_CreateContext(window);
        }
        if (glContext == null) return null;

        using var functions = GRGlInterface.Create() ?? GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
        var graphicsContext = functions == null ? null : GRContext.CreateGl(functions);
        if (graphicsContext == null)
        {
            SDL_GL_DestroyContext(glContext);
            return null;
        }
        return new GlSurface(window, glContext, graphicsContext);
    }

    public override bool Show()
    {
        graphicsContext.Flush();
        const int NoError = 0;
        var isShown = SDL_GL_SwapWindow(Window);
        var isDeviceLost = getResetStatus != null && getResetStatus() != NoError;
        return isShown && !isDeviceLost && !graphicsContext.IsAbandoned;
    }

    public override void Dispose()
    {
        graphicsContext.AbandonContext(releaseResources: true);
        graphicsContext.Dispose();
        SDL_GL_DestroyContext(glContext);
        base.Dispose();
    }

    protected override SKSurface CreateTarget()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Window, &width, &height);
        using var framebuffer = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(graphicsContext, framebuffer, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException("OpenGL doesn't support pictures of this size.");
    }
}
