using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>
/// Quits the game in cases in which no other frame follows: when Windows ends the session, and when a Linux desktop has ended or has
/// destroyed the window. In all other cases, SDL reports the end in time.
/// </summary>
internal static unsafe partial class SessionEndHandler
{
    // GWLP_WNDPROC, GCLP_WNDPROC and WM_ENDSESSION of Windows.
    private const int WindowProcedure = -4;
    private const int ClassProcedure = -24;
    private const uint SessionEnds = 0x16;

    // DestroyNotify of X11.
    private const int Destroyed = 17;

    public static void Follow(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        if (OperatingSystem.IsWindows())
        {
            SetWindowLongPtr(SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0), WindowProcedure, &OnMessage);
        }
        else if (SDL_GetCurrentVideoDriver() == "x11")
        {
            XSetErrorHandler(&OnError);
            XSetIOErrorHandler(&OnDisplayLost);
            SDL_SetX11EventHook(&OnEvent, (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0));
        }
    }

    [UnmanagedCallersOnly]
    private static nint OnMessage(nint window, uint message, nint isCertain, nint reason)
    {
        if (message == SessionEnds && isCertain != 0)
        {
            Quit();

            // Anything that the program would still start could only fail now, with a message that delays the end of the session.
            Environment.Exit(0);
        }
        return CallWindowProc(GetClassLongPtr(window, ClassProcedure), window, message, isCertain, reason);
    }

    // Without this handler, X11 would end the program, even for a window that was closed while something was drawn into it.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnError(nint display, XError* error)
    {
        Log.Warning($"[Window] The display refused request {error->Request}.{error->Detail}: error {error->Code}");
        return 0;
    }

    // X11 ends the program as soon as this method has returned.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnDisplayLost(nint display)
    {
        Quit();
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint window, nint happened)
    {
        if (*(XDestruction*)happened is { Type: Destroyed } destruction && destruction.Window == window)
            Quit();
        return true;
    }

    // All callbacks run on the main thread, which owns the window.
    private static void Quit()
    {
        if (Application.IsRunning)
            Application.Current.Quit();
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, delegate* unmanaged<nint, uint, nint, nint, nint> value);

    [LibraryImport("user32", EntryPoint = "GetClassLongPtrW")]
    private static partial nint GetClassLongPtr(nint window, int index);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    private readonly record struct XError(int Type, nint Display, nint Resource, nint Number, byte Code, byte Request, byte Detail);

    private readonly record struct XDestruction(int Type, nint Number, int IsSent, nint Display, nint Parent, nint Window);
}
