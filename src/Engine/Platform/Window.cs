using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>The game's window: the surface on which it is drawn, and the source of the player's input.</summary>
public sealed unsafe class Window : IDisposable
{
    private const int MinWidth = 640;
    private const int MinHeight = 360;

    // The rest is left for the window's frame.
    private const float MaxFractionOfScreen = 0.9f;

    private static readonly Version MinVersion = new(3, 3);

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly WindowEvents _events;
    private readonly bool _isOffscreen;
    private volatile bool _mustComeForward;
    private volatile bool _isClosing;
    private volatile bool _needsAttention;
    private int _swapInterval = -1;
    private long _nextFrame;
    private bool _hasShown;

    internal Window(WindowOptions options, Screen screen, InputQueue input)
    {
        _isOffscreen = options.IsOffscreen;
        if (_isOffscreen && OperatingSystem.IsLinux())
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        // Touches and mouse events are kept apart, so that no touch arrives twice. A pen counts as a mouse.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        // On a Mac, players expect that a click with Control counts as a right click.
        SDL_SetHint(SDL_HINT_MAC_CTRL_CLICK_EMULATE_RIGHT_CLICK, "1"u8);
        // A click that activates the window also counts as a click in the game.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // The display only stays on while the window has the focus.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoGraphicsException($"Harborside can't open a window: {SDL_GetError()}.");
        try
        {
            _window = Open(options);
            _context = SDL_GL_GetCurrentContext();
            var api = GL.GetApi(name => SDL_GL_GetProcAddress(name));
            Require(api.GetStringS(StringName.Version));
            GraphicsDevice = new GraphicsDevice(api);
            GraphicsName = GraphicsDevice.GL.GetStringS(StringName.Renderer);
            GraphicsVendor = GraphicsDevice.GL.GetStringS(StringName.Vendor);
            GraphicsVersion = GraphicsDevice.GL.GetStringS(StringName.Version);
            MaxTextureSize = GraphicsDevice.GL.GetInteger(GetPName.MaxTextureSize);
        }
        catch
        {
            Release();
            throw;
        }
        SessionEndHandler.Follow(_window);
        if (!OperatingSystem.IsLinux())
            SDL_AddEventWatch(&RunFrameDuringMove, 0);
        _events = new WindowEvents(_window, screen, input);
        _events.Measure();
    }

    /// <summary>The graphics hardware, for messages and reports. Can be read on any thread.</summary>
    public string GraphicsName { get; }

    public string GraphicsVendor { get; }

    public string GraphicsVersion { get; }

    /// <summary>The largest width and height of a texture, in pixels.</summary>
    public int MaxTextureSize { get; }

    /// <summary>Whether the window fills the whole screen.</summary>
    public bool IsFullScreen
    {
        get => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(_window, value);
    }

    internal GraphicsDevice GraphicsDevice { get; }

    /// <summary>Starts text input: letters arrive as text, and an input method shows its choices beside the area.</summary>
    public void StartTextInput(Rect area)
    {
        var density = SDL_GetWindowPixelDensity(_window);
        int height;
        SDL_GetWindowSizeInPixels(_window, null, &height);
        var textArea = new SDL_Rect
        {
            x = (int)(area.X / density),
            y = (int)((height - area.Top) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(_window, &textArea, 0);
        SDL_StartTextInput(_window);
    }

    public void StopTextInput() => SDL_StopTextInput(_window);

    /// <summary>
    /// Brings the window to the front, for example when the player starts the game a second time. Waits for the main thread, so don't call
    /// it there.
    /// </summary>
    /// <returns>Whether the game has responded.</returns>
    public bool BringForward()
    {
        _mustComeForward = true;
        return SpinWait.SpinUntil(() => !_mustComeForward, millisecondsTimeout: 900);
    }

    /// <summary>Lets the desktop mark the window, because there is something new. Thread-safe.</summary>
    public void RequestAttention() => _needsAttention = true;

    /// <summary>Quits the game in the next frame, as if the player had closed the window. Thread-safe.</summary>
    public void Close() => _isClosing = true;

    public void Dispose() => Release();

    internal void ReadEvents(Application application)
    {
        if (_mustComeForward)
        {
            _mustComeForward = false;
            if (SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
                SDL_RestoreWindow(_window);

            // Otherwise, a minimised full-screen game stays minimised on Windows.
            SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8);
            SDL_RaiseWindow(_window);
        }
        if (_needsAttention)
        {
            _needsAttention = false;
            SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
        }
        _events.Read(application);
        if (_isClosing)
            application.Quit();
    }

    /// <summary>Shows the frame that was drawn, and waits until the next one is due.</summary>
    internal void Present(int frameRate)
    {
        var isTimedByDisplay = Synchronise(frameRate);
        GraphicsDevice.CopyToWindow();
        SDL_GL_SwapWindow(_window);
        GraphicsDevice.EndFrame();
        if (!_hasShown && GraphicsDevice.HasDrawn)
        {
            _hasShown = true;
            using var process = Process.GetCurrentProcess();
            Log.Info($"[Window] First picture after {(DateTime.Now - process.StartTime).TotalMilliseconds:0} ms");
        }
        // If the display determines the frame rate, this delay only has an effect on displays that are more than a tenth too fast.
        var length = Stopwatch.Frequency / frameRate * (isTimedByDisplay ? 9 : 10) / 10;
        var now = Stopwatch.GetTimestamp();
        if (now < _nextFrame)
            SDL_DelayPrecise((ulong)((_nextFrame - now) * (1e9 / Stopwatch.Frequency)));
        _nextFrame = Math.Max(_nextFrame, now - length) + length;
    }

    /// <summary>Blocks until the window receives an event, for a tenth of a second at most.</summary>
    internal static void WaitForEvent() => SDL_WaitEventTimeout(null, 100);

    /// <param name="options">The size of the window on a screen with the usual pixel density.</param>
    /// <param name="room">The part of the screen that the desktop leaves free.</param>
    /// <param name="density">How many times smaller than usual the pixels are.</param>
    internal static float GetScale(WindowOptions options, Vector2 room, float density) =>
        Math.Min(Math.Max(1, density), MaxFractionOfScreen * Math.Min(room.X / options.Width, room.Y / options.Height));

    private static SDL_Window* Open(WindowOptions options)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | (options.IsOffscreen ? SDL_WindowFlags.SDL_WINDOW_HIDDEN : 0);
        var scale = options.IsOffscreen ? 1 : GetScale(options);
        var (width, height) = ((int)(options.Width * scale), (int)(options.Height * scale));
        var window = SDL_CreateWindow(options.Title, width, height, flags);
        if (window != null && SDL_GL_CreateContext(window) != null)
        {
            SDL_SetWindowMinimumSize(window, Math.Min((int)(MinWidth * scale), width), Math.Min((int)(MinHeight * scale), height));
            SetIcon(window, options.Icon);
            return window;
        }
        var reason = SDL_GetError();
        if (window != null)
            SDL_DestroyWindow(window);
        throw new NoGraphicsException(
            $"Harborside needs OpenGL 3.3, which the video driver \"{SDL_GetCurrentVideoDriver()}\" doesn't offer here: {reason}.");
    }

    // Without a graphics driver, Windows offers a version from 1997, whichever is requested.
    internal static void Require(string? version)
    {
        if (!Version.TryParse(version?.Split(' ')[0], out var offered) || offered < MinVersion)
            throw new NoGraphicsException($"Harborside needs OpenGL {MinVersion}, but the graphics driver only offers \"{version}\".");
    }

    // Some systems measure windows in pixels. There, a screen with small pixels needs a larger window, as far as there is room. On a small
    // screen the window is smaller, so that its frame can be reached.
    private static float GetScale(WindowOptions options)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        return SDL_GetDisplayUsableBounds(display, &room)
            ? GetScale(options, new Vector2(room.w, room.h), SDL_GetDisplayContentScale(display))
            : 1;
    }

    // While the player moves the window, changes its size or opens its menu, Windows doesn't return from reading the events; nor does macOS
    // while the size changes. SDL reports then when the next frame is due.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool RunFrameDuringMove(nint data, SDL_Event* happened)
    {
        const int isDuringMove = 1;
        if (happened->Type is SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 == isDuringMove
            && Application.IsRunning && Application.Current is { IsPaused: false, Window: { } window } application)
        {
            window._events.Measure();
            application.RunFrameAfterEvents();
            window.Present(application.TargetFrameRate);
        }
        return true;
    }

    private static void SetIcon(SDL_Window* window, byte[]? file)
    {
        using var icon = file == null ? null : ImageDecoder.Decode(file);
        if (icon == null)
            return;
        var surface = SDL_CreateSurfaceFrom(
            icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    // Waits for every n-th refresh of the display, if that gives the wanted frame rate, and otherwise for the next one: without waiting, a
    // display may show parts of two frames. Not on macOS: there, SDL would wait forever once the display has slept, because the system no
    // longer reports its refreshes. Returns whether the display determines the frame rate.
    private bool Synchronise(int frameRate)
    {
        var mode = _isOffscreen || OperatingSystem.IsMacOS() ? null : SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        var refreshRate = mode == null ? 0 : mode->refresh_rate;
        var refreshes = (int)MathF.Round(refreshRate / frameRate);
        var isMultiple = refreshes > 0 && MathF.Abs((refreshRate / refreshes) - frameRate) < frameRate * 0.05f;
        var interval = isMultiple ? refreshes : refreshRate > 0 ? 1 : 0;
        if (interval != _swapInterval && !SDL_GL_SetSwapInterval(interval))
            interval = 0;
        _swapInterval = interval;
        return isMultiple && interval > 0;
    }

    private void Release()
    {
        GraphicsDevice?.Pictures.Clear();
        if (_context != null)
            SDL_GL_DestroyContext(_context);
        if (_window != null)
            SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
