using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Harborside.Engine.Tests;

/// <summary>Events go through SDL's own queue, like those of a real mouse and a real desktop.</summary>
[Collection("Window")]
public sealed class WindowTests : IDisposable
{
    private readonly Offscreen _screen = new(200, 100);
    private readonly List<string> _reported = [];

    public WindowTests()
    {
        _screen.Show();
        var application = _screen.Application;
        application.SetFocus(true);
        application.FocusChanged += hasFocus => _reported.Add(hasFocus ? "focus" : "no focus");
        application.PauseChanged += isPaused => _reported.Add(isPaused ? "pause" : "resume");
        application.Quitting += () => _reported.Add("quit");
    }

    [Fact]
    public void Focus_is_reported_before_the_end_of_a_pause_and_quitting_only_once()
    {
        Send(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED, SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        var frame = _screen.Application.Clock.Frame;
        _screen.Application.RunFrame();
        Assert.Equal(frame, _screen.Application.Clock.Frame);

        Send(SDL_EventType.SDL_EVENT_WINDOW_RESTORED);
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
        Send(SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED, SDL_EventType.SDL_EVENT_QUIT);
        _screen.Application.Dispose();

        Assert.Equal(["no focus", "pause", "focus", "resume", "quit"], _reported);
    }

    [Fact]
    public void Display_may_only_switch_off_by_itself_while_the_player_uses_another_program()
    {
        Assert.True(SDL_ScreenSaverEnabled());
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
        Assert.False(SDL_ScreenSaverEnabled());
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        Assert.True(SDL_ScreenSaverEnabled());
    }

    [Fact]
    public void Window_that_cannot_be_seen_counts_as_minimized_on_Linux()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems tell when a window is minimized.");
        Send(SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED);
        Send(SDL_EventType.SDL_EVENT_WINDOW_EXPOSED);
        Assert.Equal(["pause", "resume"], _reported);
    }

    [Fact]
    public void Mouse_wheel_and_keys_arrive_in_order_with_y_pointing_up()
    {
        Push(new SDL_Event { motion = { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 30, y = 10 } });
        Push(new SDL_Event { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 3, down = true, x = 30, y = 10 } });
        Push(new SDL_Event { wheel = { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -2, mouse_x = 5, mouse_y = 95 } });
        Push(new SDL_Event
        {
            wheel = { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -2, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED },
        });
        Push(new SDL_Event
        {
            key = { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_LEFT, mod = SDL_Keymod.SDL_KMOD_LSHIFT, down = true },
        });

        _screen.Application.Window!.ReadEvents(_screen.Application);

        Assert.Equal(
            [
                new(InputKind.PointerMove) { Position = new Vector2(30, 90) },
                new(InputKind.PointerDown) { Position = new Vector2(30, 90), Button = PointerButton.Right },
                new(InputKind.Wheel) { Position = new Vector2(5, 5), Amount = -2 },
                new(InputKind.Wheel) { Position = new Vector2(0, 100), Amount = 2, IsNatural = true },
                new(InputKind.KeyDown) { Key = Key.Left, Modifiers = KeyModifiers.Shift },
            ],
            _screen.Application.Input.Events.ToArray());
    }

    [Fact]
    public void Pinch_on_a_touchpad_zooms_by_the_change_since_the_last_event()
    {
        // SDL counts from the beginning of the gesture on Linux.
        foreach (var scale in OperatingSystem.IsLinux() ? (ReadOnlySpan<float>)[2, 4, 2] : [2, 2, 0.5f])
            Push(new SDL_Event { pinch = { type = SDL_EventType.SDL_EVENT_PINCH_UPDATE, scale = scale } });
        Push(new SDL_Event { pinch = { type = SDL_EventType.SDL_EVENT_PINCH_BEGIN } });
        Push(new SDL_Event { pinch = { type = SDL_EventType.SDL_EVENT_PINCH_UPDATE, scale = 3 } });

        _screen.Application.Window!.ReadEvents(_screen.Application);

        Assert.Equal([2, 2, 0.5f, 3], _screen.Application.Input.Events.ToArray().Select(input => input.Amount));
    }

    [Fact]
    public void Click_that_arrives_twice_counts_once_but_a_quick_one_elsewhere_counts()
    {
        (uint, int)[] events = [(1000, 5), (1001, 5), (1002, 5), (1003, 5), (1004, 70), (1005, 70), (1100, 70), (1150, 70)];
        foreach (var (index, (milliseconds, x)) in events.Index())
        {
            var isDown = index % 2 == 0;
            var type = isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
            Push(new SDL_Event { button = { type = type, button = 1, down = isDown, x = x, timestamp = milliseconds * 1_000_000 } });
        }

        _screen.Application.Window!.ReadEvents(_screen.Application);

        Assert.Equal(
            [
                (InputKind.PointerDown, 5), (InputKind.PointerUp, 5), (InputKind.PointerDown, 70), (InputKind.PointerUp, 70),
                (InputKind.PointerDown, 70), (InputKind.PointerUp, 70),
            ],
            _screen.Application.Input.Events.ToArray().Select(input => (input.Kind, (int)input.Position.X)));
    }

    [Fact]
    public void Button_that_is_still_held_when_the_focus_is_lost_no_longer_counts()
    {
        Push(new SDL_Event { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true } });
        Push(new SDL_Event { window = { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Push(new SDL_Event { motion = { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 30 } });
        Push(new SDL_Event { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = 1 } });

        _screen.Application.Window!.ReadEvents(_screen.Application);

        Assert.Equal(
            [InputKind.PointerDown, InputKind.PointerCancel, InputKind.PointerMove],
            _screen.Application.Input.Events.ToArray().Select(input => input.Kind));
    }

    [Fact]
    public unsafe void Link_from_the_system_is_opened_and_a_file_is_not()
    {
        var links = new List<string>();
        _screen.Application.LinkOpened += links.Add;
        fixed (byte* link = "hens:gift?code=an-egg"u8, file = "/home/hen/egg.png"u8)
        {
            Push(new SDL_Event { drop = { type = SDL_EventType.SDL_EVENT_DROP_FILE, data = link } });
            Push(new SDL_Event { drop = { type = SDL_EventType.SDL_EVENT_DROP_FILE, data = file } });
            _screen.Application.RunFrame();
        }
        Assert.Equal(["hens:gift?code=an-egg"], links);
    }

    [Theory]
    [InlineData(1920, 1040, 1, 1280)]
    [InlineData(3840, 2080, 2, 2560)]
    [InlineData(2560, 1400, 2, 2239)]
    [InlineData(1366, 728, 1, 1164)]
    public void Window_and_its_frame_fit_on_every_screen(int width, int height, float density, int expected) =>
        Assert.Equal(expected, (int)(1280 * Window.GetScale(new WindowOptions("Hens"), new Vector2(width, height), density)));

    [Theory]
    [InlineData("4.5 (Core Profile) Mesa 22.3.6", true)]
    [InlineData("3.3.0 NVIDIA 551.86", true)]
    [InlineData("3.1.0 - Build 9.17", false)]
    [InlineData("1.1.0", false)]
    [InlineData(null, false)]
    public void Graphics_drivers_without_OpenGL_3_3_are_refused(string? version, bool isEnough) =>
        Assert.Equal(!isEnough, Record.Exception(() => Window.Require(version)) is NoGraphicsException);

    public void Dispose() => _screen.Dispose();

    private static unsafe void Push(SDL_Event input) => SDL_PushEvent(&input);

    private void Send(params SDL_EventType[] types)
    {
        foreach (var type in types)
            Push(new SDL_Event { window = { type = type } });
        _screen.Application.RunFrame();
    }
}
