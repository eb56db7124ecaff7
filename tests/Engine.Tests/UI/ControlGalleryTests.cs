using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>Plays with the <see cref="ControlGallery"/> through the same input queue that a window fills.</summary>
[Collection("Window")]
public sealed class ControlGalleryTests : IDisposable
{
    private readonly Offscreen _screen = new(1280, 720);
    private readonly ControlGallery _room;

    public ControlGalleryTests()
    {
        _room = new ControlGallery(_screen.Root);
        _screen.Show(2);
    }

    public void Dispose() => _screen.Dispose();

    [Fact]
    public void Sprites_and_particles_move_behind_the_interface()
    {
        var before = _room.Sea.Places[0].Position;
        _screen.Show(60);
        Assert.NotEqual(before, _room.Sea.Places[0].Position);
        Assert.InRange(_room.Spraying.Particles.Length, 30, 120);
        SavePicture("world");
    }

    [Fact]
    public void Open_popup_blocks_clicks_on_the_buttons_behind_it()
    {
        Click(_room.Open);
        Assert.True(_room.Popup.IsActive);
        SavePicture("popup");

        _room.Open.Clicked += () => Assert.Fail("A button behind the popup was clicked.");
        Click(_room.Open);
        Click(_room.Close);
        Assert.False(_room.Popup.IsActive);
    }

    /// <summary>All events are in the queue of one frame, as after a long frame.</summary>
    [Theory]
    [InlineData("a second click")]
    [InlineData("another finger")]
    [InlineData("a key")]
    [InlineData("a press that began before")]
    public void Input_after_the_click_that_opens_a_popup_does_not_reach_buttons_behind_it(string way)
    {
        var behind = _room.List.Object.Add(new Button());
        var place = ScreenPointOf(_room.List.Object);
        var clicks = 0;
        behind.Clicked += () => clicks++;
        if (way is "another finger" or "a press that began before")
            Send(InputKind.PointerDown, place, finger: 1);
        if (way is "a press that began before")
            _screen.Show(30);
        Send(InputKind.PointerDown, ScreenPointOf(_room.Open.Object));
        Send(InputKind.PointerUp, ScreenPointOf(_room.Open.Object));
        switch (way)
        {
            case "a second click":
                Send(InputKind.PointerDown, place);
                Send(InputKind.PointerUp, place);
                break;
            case "a key":
                _screen.Application.Events.Focus.Control = behind;
                _room.Open.Clicked += () => _screen.Application.Events.Focus.Control = behind;
                _screen.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = Key.Enter });
                break;
            default:
                Send(InputKind.PointerUp, place, finger: 1);
                break;
        }
        _screen.Show(5);
        Assert.Equal((true, 0), (_room.Popup.IsActive, clicks));

        _room.Popup.IsActive = false;
        _screen.Show(60);
        Click(behind);
        Assert.Equal(1, clicks);
    }

    /// <param name="frames">From one click to the next.</param>
    /// <param name="seconds">The length of a frame.</param>
    /// <param name="counted">How many clicks the player's system has counted by the second one.</param>
    [Theory]
    [InlineData(InputEvent.Mouse, 20, 1 / 60.0, 0)]
    [InlineData(InputEvent.Mouse, 50, 1 / 60.0, 2)]
    [InlineData(InputEvent.Mouse, 1, 2, 1)]
    [InlineData(1, 20, 1 / 60.0, 0)]
    public void Second_half_of_a_double_click_only_clicks_what_the_first_has_clicked(int finger, int frames, double seconds, int counted)
    {
        var backdrop = _room.Popup.Add(new Button());
        var place = ScreenPointOf(_room.Open.Object);
        var clicks = 0;
        backdrop.Clicked += () => clicks++;
        DoubleClick();
        Assert.Equal((true, 0), (_room.Popup.IsActive, clicks));

        // Enter must not press what the second half has hit.
        Assert.NotSame(backdrop, _screen.Application.Events.Focus.Control);
        DoubleClick();
        Assert.Equal(2, clicks);
        backdrop.IsCostly = true;
        DoubleClick();
        Assert.Equal(3, clicks);
        (backdrop.IsCostly, backdrop.IsSwitch) = (false, true);
        DoubleClick();
        Assert.Equal(4, clicks);

        // Quick clicks on neighbours are single clicks.
        _room.Popup.IsActive = false;
        DoubleClick(distance: 20);
        Assert.Equal(5, clicks);

        void DoubleClick(float distance = 0)
        {
            for (var click = 0; click < 2; click++)
            {
                Send(InputKind.PointerDown, place + new Vector2(click * distance, 0), finger, click * counted);
                Send(InputKind.PointerUp, place + new Vector2(click * distance, 0), finger);
                _screen.Show(frames, seconds);
            }
            _screen.Show(60);
        }
    }

    [Theory]
    [InlineData(InputKind.KeyDown)]
    [InlineData(InputKind.Wheel)]
    public void Click_counts_while_a_key_is_held_or_the_wheel_turns(InputKind meanwhile)
    {
        var (place, clicks) = (ScreenPointOf(_room.Open.Object), 0);
        _room.Open.IsSwitch = true;
        _room.Open.Clicked += () => clicks++;
        Send(InputKind.PointerDown, place);
        for (var turn = 1; turn <= 2; turn++)
            _screen.Application.Input.Add(new InputEvent(meanwhile) { Position = place, IsRepeat = meanwhile is InputKind.KeyDown });
        Send(InputKind.PointerUp, place);
        _screen.Show(5);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Release_counts_as_a_click_if_the_pressed_button_has_moved_away()
    {
        Send(InputKind.PointerDown, ScreenPointOf(_room.Open.Object), finger: 1);
        _screen.Show();
        _room.Open.Object.Rect.AnchoredPosition -= new Vector2(300, 0);
        _screen.Show(5);
        Send(InputKind.PointerUp, ScreenPointOf(_room.Open.Object) + new Vector2(300, 0), finger: 1);
        _screen.Show();
        Assert.True(_room.Popup.IsActive);
    }

    [Fact]
    public void Drag_from_a_button_scrolls_the_list_which_keeps_moving_after_the_release()
    {
        Assert.Equal(1, _room.List.Position.Y, 3);
        var dragged = Drag(12);
        _screen.Show(5);
        SavePicture("list");
        Assert.True(dragged < 1 && _room.List.Position.Y < dragged);

        // A list that is pulled beyond its end returns.
        _room.List.Position = Vector2.One;
        Assert.True(Drag(-12) > 1);
        _screen.Show(200);
        Assert.Equal(1, _room.List.Position.Y, 3);

        float Drag(float distanceInFrame)
        {
            var from = ScreenPointOf(_room.List.Object);
            Send(InputKind.PointerDown, from);
            for (var frame = 1; frame <= 10; frame++)
            {
                Send(InputKind.PointerMove, from + new Vector2(0, frame * distanceInFrame));
                _screen.Show();
            }
            var position = _room.List.Position.Y;
            Send(InputKind.PointerUp, from + new Vector2(0, 10 * distanceInFrame));
            return position;
        }
    }

    [Fact]
    public void Text_field_supports_typing_cutting_and_pasting_with_the_keyboard()
    {
        Click(_room.Field);
        Type("Tarry มีชา 🔗");
        SavePicture("field");
        Press(Key.Backspace);
        Assert.Equal("Tarry มีชา ", _room.Field.Text);

        Press(Key.A, KeyModifiers.Command);
        Press(Key.X, KeyModifiers.Command);
        Assert.Equal("", _room.Field.Text);
        Press(Key.V, KeyModifiers.Command);
        Press(Key.V, KeyModifiers.Command);
        Assert.Equal("Tarry มีชา Tarry มีช", _room.Field.Text);
    }

    [Fact]
    public void Text_field_loses_the_focus_when_it_is_deactivated()
    {
        Click(_room.Field);
        _room.Field.Object.IsActive = false;
        _room.Field.Object.IsActive = true;
        Assert.False(_room.Field.HasFocus);
    }

    [Fact]
    public void Tab_moves_the_focus_to_the_next_control_that_can_be_clicked()
    {
        Click(_room.Open);
        Press(Key.Tab);
        Assert.Same(_room.Close, _screen.Application.Events.Focus.Control);
        Press(Key.Enter);
        Assert.False(_room.Popup.IsActive);
    }

    [Fact]
    public void Canvas_resizes_with_the_window_and_unchanged_frames_allocate_nothing()
    {
        _screen.Application.Screen.Set(new Vector2(800, 900));
        _screen.Show(3);
        Assert.Equal(new Vector2(800, 900), _room.Canvas.Object.Rect.Size);
        SavePicture("narrow");

        _screen.Application.Screen.Set(new Vector2(1280, 720));
        _screen.Show(100);

        // In the first unchanged frame the renderer begins to cache the picture, which may allocate.
        _screen.Application.RunFrame();
        Assert.Equal(0, Allocations.Count(() =>
        {
            for (var frame = 0; frame < 100; frame++)
                _screen.Application.RunFrame();
        }));
    }

    private void Click(Component target)
    {
        var point = ScreenPointOf(target.Object);
        Send(InputKind.PointerDown, point);
        _screen.Show();
        Send(InputKind.PointerUp, point);
        _screen.Show();
    }

    private Vector2 ScreenPointOf(SceneObject target) => _room.Camera.WorldToScreen(new Vector3(target.Rect.GetWorldRect().Centre, 0));

    private void Send(InputKind kind, Vector2 position, int finger = InputEvent.Mouse, int clicks = 0) =>
        _screen.Application.Input.Add(new InputEvent(kind) { Position = position, Pointer = finger, Button = PointerButton.Left, Amount = clicks });

    private void Type(string text)
    {
        _screen.Application.Input.Add(new InputEvent(InputKind.Text) { Text = text });
        _screen.Show();
    }

    private void Press(Key key, KeyModifiers modifiers = KeyModifiers.None, double seconds = 1 / 60.0)
    {
        _screen.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        _screen.Show(1, seconds);
    }

    // Saves the screen if HARBORSIDE_PICTURES names a folder.
    private void SavePicture(string name)
    {
        var picture = _screen.Show();
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, $"show-room-{name}.png"), picture.ToPng());
    }
}
