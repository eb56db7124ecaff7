using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>Converts the events of a window to input, measures of the screen, and the game's focus, pause and end.</summary>
internal sealed unsafe class WindowEvents(SDL_Window* window, Screen screen, InputQueue input)
{
    // Some systems restore a window before they give it the keyboard focus, but the game expects the focus first.
    private static readonly TimeSpan MaxWaitForFocus = TimeSpan.FromMilliseconds(300);

    // In nanoseconds: no player can double-click faster.
    private const ulong MinDoubleClick = 40_000_000;

    private readonly List<SDL_FingerID> _fingers = [];
    private bool _hasFocus = true;
    private bool _isMinimized;
    private long _restored;
    private int _pressedButtons;
    private int _lastButton;
    private ulong _lastPress;
    private Vector2 _lastPosition;
    private float _lastPinch = 1;

    public void Read(Application application)
    {
        var isClosing = false;
        SDL_Event current;
        while (SDL_PollEvent(&current))
        {
            switch (current.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    isClosing = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    _hasFocus = true;
                    SDL_DisableScreenSaver();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    _hasFocus = false;
                    SDL_EnableScreenSaver();
                    CancelPresses();
                    break;
                // Wayland doesn't tell that the window is minimised, only that it can't be seen.
                case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED when OperatingSystem.IsLinux():
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    _isMinimized = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED when _isMinimized && OperatingSystem.IsLinux():
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED when _isMinimized:
                    _isMinimized = false;
                    _restored = Stopwatch.GetTimestamp();
                    FitFullScreen();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED
                    or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED
                    or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                    Measure();
                    break;
                case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                    FitFullScreen();
                    break;
                // On macOS, the links that belong to the game arrive in this way.
                case SDL_EventType.SDL_EVENT_DROP_FILE
                    when Uri.TryCreate(Marshal.PtrToStringUTF8((nint)current.drop.data), UriKind.Absolute, out var link) && !link.IsFile:
                    application.OpenLink(link.OriginalString);
                    break;
                default:
                    ReadInput(current);
                    break;
            }
        }

        application.SetFocus(_hasFocus);
        if (_isMinimized || _hasFocus || Stopwatch.GetElapsedTime(_restored) > MaxWaitForFocus)
            application.SetPaused(_isMinimized);
        if (isClosing)
            application.Quit();
    }

    public void Measure()
    {
        int width, height;
        SDL_Rect safe;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (width <= 0 || height <= 0)
            return;
        var insets = default(Insets);
        if (SDL_GetWindowSafeArea(window, &safe))
        {
            var density = SDL_GetWindowPixelDensity(window);
            insets = new Insets(
                safe.x * density, height - ((safe.y + safe.h) * density), width - ((safe.x + safe.w) * density), safe.y * density);
        }
        var scale = SDL_GetWindowDisplayScale(window);
        screen.Set(new Vector2(width, height), scale > 0 ? 96 * scale : 96, insets);
    }

    private static KeyModifiers ReadModifiers(SDL_Keymod keys)
    {
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((keys & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
            | ((keys & command) != 0 ? KeyModifiers.Command : 0)
            | ((keys & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);
    }

    // Windows doesn't change the size of a full-screen window when the player chooses another resolution.
    private void FitFullScreen()
    {
        if (OperatingSystem.IsWindows() && SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
            SDL_SetWindowFullscreen(window, true);
    }

    private void ReadInput(in SDL_Event current)
    {
        switch (current.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.Add(new InputEvent(InputKind.PointerMove) { Position = FromWindow(current.motion.x, current.motion.y) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when current.button.button <= 3 && !IsEcho(current.button):
                input.Add(new InputEvent(current.button.down ? InputKind.PointerDown : InputKind.PointerUp)
                {
                    Amount = current.button.clicks,
                    Button = (PointerButton)current.button.button,
                    Position = FromWindow(current.button.x, current.button.y),
                });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var isNatural = current.wheel.direction is SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED;
                input.Add(new InputEvent(InputKind.Wheel)
                {
                    Amount = isNatural ? -current.wheel.y : current.wheel.y,
                    IsNatural = isNatural,
                    Position = FromWindow(current.wheel.mouse_x, current.wheel.mouse_y),
                });
                break;
            case SDL_EventType.SDL_EVENT_PINCH_BEGIN:
                _lastPinch = 1;
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE:
                float x, y;
                SDL_GetMouseState(&x, &y);
                input.Add(new InputEvent(InputKind.Pinch) { Amount = current.pinch.scale / _lastPinch, Position = FromWindow(x, y) });
                // On Linux, SDL reports the change since the beginning of the gesture, not since the last event.
                if (OperatingSystem.IsLinux())
                    _lastPinch = current.pinch.scale;
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                ReadFinger(current.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                input.Add(new InputEvent(current.key.down ? InputKind.KeyDown : InputKind.KeyUp)
                {
                    Key = (Key)current.key.key,
                    Modifiers = ReadModifiers(current.key.mod),
                    IsRepeat = current.key.repeat,
                });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Add(new InputEvent(InputKind.Text) { Text = Marshal.PtrToStringUTF8((nint)current.text.text) });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Add(new InputEvent(InputKind.Composition) { Text = Marshal.PtrToStringUTF8((nint)current.edit.text) });
                break;
        }
    }

    // Some window managers report a very short click twice. Clicks at different positions are always real, even if they have nearly the
    // same time: after a slow frame, all waiting events get the time at which they are read.
    private bool IsEcho(in SDL_MouseButtonEvent button)
    {
        var bit = 1 << button.button;
        if (!button.down)
        {
            var wasPressed = (_pressedButtons & bit) != 0;
            _pressedButtons &= ~bit;
            return !wasPressed;
        }
        var position = new Vector2(button.x, button.y);
        var isEcho = button.button == _lastButton && position == _lastPosition && button.timestamp - _lastPress < MinDoubleClick;
        _lastButton = button.button;
        _lastPress = button.timestamp;
        _lastPosition = position;
        if (!isEcho)
            _pressedButtons |= bit;
        return isEcho;
    }

    // Without the focus, the window isn't told when the player releases a button over another one, and the map would go on following the mouse.
    private void CancelPresses()
    {
        float x, y;
        SDL_GetMouseState(&x, &y);
        foreach (var button in Enum.GetValues<PointerButton>())
        {
            if ((_pressedButtons & (1 << (int)button)) != 0)
                input.Add(new InputEvent(InputKind.PointerCancel) { Button = button, Position = FromWindow(x, y) });
        }
        _pressedButtons = 0;
    }

    // Fingers are numbered from 1. When the player lifts one, the next one gets its number.
    private void ReadFinger(in SDL_TouchFingerEvent finger)
    {
        if (SDL_GetTouchDeviceType(finger.touchID) is not SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT)
            return;
        var index = _fingers.IndexOf(finger.fingerID);
        if (index < 0)
        {
            index = _fingers.IndexOf(default);
            if (index < 0)
            {
                index = _fingers.Count;
                _fingers.Add(default);
            }
            _fingers[index] = finger.fingerID;
        }
        var kind = finger.type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => InputKind.PointerDown,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => InputKind.PointerMove,
            SDL_EventType.SDL_EVENT_FINGER_UP => InputKind.PointerUp,
            _ => InputKind.PointerCancel,
        };
        if (kind is InputKind.PointerUp or InputKind.PointerCancel)
            _fingers[index] = default;
        input.Add(new InputEvent(kind)
        {
            Pointer = index + 1,
            Button = PointerButton.Left,
            Position = new Vector2(finger.x, 1 - finger.y) * screen.Size,
        });
    }

    private Vector2 FromWindow(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new Vector2(x * density, screen.Size.Y - (y * density));
    }
}
