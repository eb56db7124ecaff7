using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>A player's hand in the show room: everything happens through the same queue that a window fills.</summary>
[Collection("Window")]
public sealed class ShowRoomTests : IDisposable
{
    private readonly Offscreen _screen = new(1280, 720);
    private readonly ShowRoom _room;

    public ShowRoomTests()
    {
        _room = new ShowRoom(_screen.Root);
        _screen.Show(2);
    }

    public void Dispose() => _screen.Dispose();

    [Fact]
    public void Sprites_fly_and_particles_rise_behind_the_interface()
    {
        var before = _room.Sea.Places[0].Position;
        _screen.Show(60);
        Assert.NotEqual(before, _room.Sea.Places[0].Position);
        Assert.InRange(_room.Spraying.Particles.Length, 30, 120);
        SavePicture("world");
    }

    [Fact]
    public void A_popup_opens_covers_what_is_behind_and_closes()
    {
        Click(_room.Open);
        Assert.True(_room.Popup.IsActive);
        SavePicture("popup");

        _room.Open.Clicked += () => Assert.Fail("A button behind the popup was clicked.");
        Click(_room.Open);
        Click(_room.Close);
        Assert.False(_room.Popup.IsActive);
    }

    [Fact]
    public void A_double_click_never_reaches_the_button_that_comes_to_light_under_the_first()
    {
        Click(_room.Open);
        _room.Open.Object.SetParent(_room.Close.Object.Parent!.Parent!.Parent!);
        var (place, under) = (_room.Close.Object.Rect.GetWorldRect().Centre, _room.Open.Object.Rect);
        under.AnchoredPosition += place - under.GetWorldRect().Centre;
        _room.Popup.SiblingIndex = _room.Popup.Parent!.Children.Count;
        Click(_room.Close);
        Click(_room.Open);
        Assert.False(_room.Popup.IsActive);

        _screen.Show(40);
        Click(_room.Open);
        Assert.True(_room.Popup.IsActive);
    }

    /// <summary>A long frame hands over many events at once.</summary>
    [Theory]
    [InlineData("a second click")]
    [InlineData("another finger")]
    [InlineData("a key")]
    [InlineData("a press that began before")]
    public void Nothing_behind_a_popup_can_be_reached_from_the_moment_when_it_comes(string way)
    {
        var (behind, place, clicks) = (_room.List.Object.Add(new Button()), ScreenPointOf(_room.List.Object), 0);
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

    [Fact]
    public void A_finger_that_rests_clicks_what_moves_away_under_it()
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
    public void The_second_half_of_a_double_Enter_presses_nothing_that_the_first_has_brought()
    {
        _room.Close.IsCostly = true;
        _room.Open.Clicked += () => _screen.Application.Events.Focus.Control = _room.Close;
        _screen.Application.Events.Focus.Control = _room.Open;
        Press(Key.Enter);

        // The frame that builds a window can take longer than a double click.
        Press(Key.Enter, seconds: 2);
        Assert.True(_room.Popup.IsActive);
        _screen.Show(100);
        Press(Key.Enter);
        Assert.False(_room.Popup.IsActive);
    }

    [Fact]
    public void What_comes_under_the_resting_mouse_takes_no_press_for_half_a_second()
    {
        var (opened, place) = (0, ScreenPointOf(_room.Open.Object));
        _room.Open.Clicked += () => opened++;
        _room.Open.Object.IsActive = false;
        Send(InputKind.PointerMove, place);
        _screen.Show(60);
        _room.Open.Object.IsActive = true;
        _screen.Show(20);
        Click(_room.Open);
        Assert.Equal(0, opened);
        _screen.Show(20);
        Click(_room.Open);
        Assert.Equal(1, opened);
    }

    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_the_list_and_a_throw_goes_on()
    {
        Assert.Equal(1, _room.List.Position.Y, 3);
        var from = ScreenPointOf(_room.List.Object);
        Send(InputKind.PointerDown, from);
        for (var step = 1; step <= 10; step++)
        {
            Send(InputKind.PointerMove, from + new Vector2(0, step * 12));
            _screen.Show();
        }
        var dragged = _room.List.Position.Y;
        Send(InputKind.PointerUp, from + new Vector2(0, 120));
        _screen.Show(5);
        SavePicture("list");
        Assert.True(dragged < 1 && _room.List.Position.Y < dragged);

        // Pulled beyond its end it comes back.
        _room.List.Speed = new Vector2(0, -20000);
        _screen.Show(200);
        Assert.Equal(1, _room.List.Position.Y, 3);
    }

    [Fact]
    public void Writing_selecting_and_pasting_work_with_keys()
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
    public void A_field_that_disappears_while_somebody_writes_gives_the_keyboard_back()
    {
        var told = 0;
        Click(_room.Field);
        _screen.Application.Events.Focus.Changed += () => told++;
        _room.Field.Object.IsActive = false;
        Assert.Equal(1, told);

        _room.Field.Object.IsActive = true;
        Assert.False(_room.Field.HasFocus);
    }

    [Fact]
    public void Keys_walk_over_the_controls_that_can_be_reached()
    {
        Click(_room.Open);
        Press(Key.Tab);
        Assert.Same(_room.Close, _screen.Application.Events.Focus.Control);
        Press(Key.Enter);
        Assert.False(_room.Popup.IsActive);
    }

    [Fact]
    public void The_canvas_follows_the_window_and_quiet_frames_allocate_nothing()
    {
        _screen.Application.Screen.Set(new Vector2(800, 900));
        _screen.Show(3);
        Assert.Equal(new Vector2(800, 900), _room.Canvas.Object.Rect.Size);
        SavePicture("narrow");

        _screen.Application.Screen.Set(new Vector2(1280, 720));
        _screen.Show(100);

        // With the first still frame the card begins to keep what stays the same.
        _screen.Application.RunFrame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 100; frame++)
            _screen.Application.RunFrame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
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

    private void Send(InputKind kind, Vector2 position, int finger = InputEvent.Mouse) =>
        _screen.Application.Input.Add(new InputEvent(kind) { Position = position, Pointer = finger, Button = PointerButton.Left });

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

    // With HARBORSIDE_PICTURES set the pictures are kept, to be looked at.
    private void SavePicture(string name)
    {
        var picture = _screen.Show();
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, $"show-room-{name}.png"), picture.ToPng());
    }
}
