using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class TweenerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly SceneObject _box;

    public TweenerTests() => _box = new SceneObject("Box", new UIRect(), _time.Root);

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Tweener_ends_at_the_exact_values_and_raises_its_event_once()
    {
        var tweener = _box.Add(new Tweener(
            Tween.Rotation(10, 90).Over(1, Ease.Linear), Tween.Shift(new Vector2(0, 12), default).After(0.5f).Over(1)));
        var finished = new List<bool>();
        tweener.FinishedPlaying += playing => finished.Add(playing.IsPlaybackReversed);
        Assert.False(tweener.CanPlay || tweener.CanPlayReverse);

        tweener.PlayFromStart();
        Assert.Equal((10, 12), (_box.Transform.Rotation, _box.Transform.Shift.Y));
        _time.Pass(0.25);
        Assert.Equal((30, 12), (_box.Transform.Rotation, _box.Transform.Shift.Y));
        Assert.True(tweener.CanPlayReverse);
        _time.Pass(7);
        Assert.Equal((90, 0), (_box.Transform.Rotation, _box.Transform.Shift.Y));
        Assert.True(tweener is { IsPlaying: false, IsAtEnd: true, CanPlay: false, CanPlayReverse: true });

        tweener.PlayReverse();
        Assert.Equal(90, _box.Transform.Rotation);
        _time.Pass(1.5);
        Assert.Equal((10, 12), (_box.Transform.Rotation, _box.Transform.Shift.Y));
        Assert.True(tweener is { IsPlaying: false, IsAtStart: true, CanPlay: true, CanPlayReverse: false });
        Assert.Equal([false, true], finished);
    }

    [Fact]
    public void Only_calls_that_would_disturb_a_running_animation_are_refused()
    {
        using var log = new LogCapture();
        var tweener = _box.Add(new Tweener(Tween.Rotation(0, 90).Over(1, Ease.Linear)));
        tweener.Stop();
        tweener.Play();
        _time.Pass(0.5);
        tweener.Play();
        tweener.PlayIfStopped();
        tweener.Reset();
        Assert.Equal(45, _box.Transform.Rotation);
        Assert.Equal(["Tweener isn't playing.", "Tweener 'Test -> Box' is already playing.", "Can't reset while playing."], log.Take());

        tweener.StopAndReset(resetToEnd: true);
        tweener.StopIfPlaying();
        Assert.Equal(90, _box.Transform.Rotation);
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Later_of_two_tracks_continues_from_the_value_that_the_earlier_one_has_reached()
    {
        var tweener = _box.Add(new Tweener(
            Tween.Rotation(null, 0).After(1).Over(1, Ease.Linear), Tween.Rotation(20, 60).Over(2, Ease.Linear)));
        tweener.Play();
        Assert.Equal(20, _box.Transform.Rotation);
        _time.Pass(1);
        Assert.Equal(40, _box.Transform.Rotation);
        _time.Pass(0.5);
        Assert.Equal(20, _box.Transform.Rotation);
    }

    [Fact]
    public void Object_is_activated_at_the_end_and_deactivated_with_the_first_frame_in_reverse()
    {
        var child = new SceneObject("Child", new UIRect(), _box);
        var switches = child.Add(new SwitchCounter());
        var tweener = _box.Add(new Tweener(Tween.Active(false, true).Over(1).On(child)));
        tweener.PlayFromStart();
        _time.Pass(0.9);
        Assert.False(child.IsActive);
        _time.Pass(0.1);
        Assert.True(child.IsActive);
        tweener.PlayReverse();
        Assert.True(child.IsActive);
        _time.Frames();
        Assert.False(child.IsActive);
        Assert.Equal(4, switches.Count);
    }

    [Fact]
    public void Animation_that_is_turned_back_continues_from_its_current_value()
    {
        var tweener = _box.Add(new Tweener(Tween.Rotation(0, 90).Over(1, Ease.Linear)));
        tweener.PlayFromStart();
        _time.Pass(0.25);
        tweener.ReverseFromHere();
        Assert.Equal(22.5f, _box.Transform.Rotation, 2);
        _time.Pass(0.125);
        tweener.PlayFromHere();
        Assert.Equal(11.25f, _box.Transform.Rotation, 2);
        _time.Pass(0.125);
        tweener.ReverseFromHere();
        _time.Pass(0.25);
        Assert.Equal((0, true), (_box.Transform.Rotation, tweener.IsAtStart));
        tweener.ReverseFromHere();
        Assert.Equal(90, _box.Transform.Rotation);
    }

    [Fact]
    public void Changes_of_a_track_apply_at_once()
    {
        var track = Tween.Rotation(10, 90).After(1).Over(1, Ease.Linear);
        var tweener = _box.Add(new Tweener(track));
        tweener.PlayReverseWithOffset(1.5f);
        Assert.Equal(10, _box.Transform.Rotation);
        track.From = 50;
        _time.Frames();
        Assert.Equal(50, _box.Transform.Rotation);
        track.Over(3);
        Assert.Equal(4, tweener.AnimationTime);
    }

    [Theory]
    [InlineData(false, 5, 2)]
    [InlineData(false, -1, 0)]
    [InlineData(true, 5, 1)]
    [InlineData(true, -1, -1)]
    public void Animation_can_begin_at_any_point_and_a_paused_one_stands_still(bool isLoop, float offset, float expected)
    {
        var tweener = _box.Add(new Tweener(Tween.Rotation(0, 90).Over(2, Ease.Linear)) { Loop = isLoop });
        tweener.PlayWithOffset(offset);
        tweener.TogglePause();
        _time.Pass(0.5);
        Assert.Equal(expected, tweener.Time);
        tweener.StopIfPlaying();
        tweener.PlayReverseWithOffset(offset);
        Assert.Equal((expected, false), (tweener.Time, tweener.IsPaused));
    }

    [Theory]
    [InlineData(TrackEnd.Clamp, 1)]
    [InlineData(TrackEnd.Loop, 0.25f)]
    [InlineData(TrackEnd.PingPong, 0.75f)]
    public void Short_track_continues_in_its_own_way_while_a_longer_one_plays(TrackEnd end, float expected)
    {
        _box.Add(new Tweener(Tween.Rotation(0, 1).Over(1, Ease.Linear).Then(end), Tween.Delay(4))).Play();
        _time.Pass(1.25);
        Assert.Equal(expected, _box.Transform.Rotation, 3);
    }

    [Fact]
    public void Every_track_animates_its_own_property()
    {
        var (rect, target) = (_box.Rect, new SceneObject("Target", _time.Root).Transform);
        var image = _box.Add(new Image());
        var picture = _box.Add(new SpriteRenderer());
        var trail = _box.Add(new TrailRenderer());
        var element = _box.Add(new LayoutElement());
        var camera = _box.Add(new Camera());
        var system = _box.Add(new ParticleSystem(new ParticleEffect()));
        var (frames, label) = (_box.Add(new AnimatedSpriteImage(image)), new SceneObject("Label", new UIRect(), _time.Root).Add(new Label()));
        target.Position = Vector3.One;
        (TweenerTrackBase Track, Func<float> Read)[] numbers =
        [
            (Tween.AnchoredPosition(Vector2.Zero, Vector2.One), () => rect.AnchoredPosition.Y),
            (Tween.AnchoredPositionX(0, 1), () => rect.AnchoredPosition.X),
            (Tween.AnchoredPositionY(0, 1), () => rect.AnchoredPosition.Y),
            (Tween.Width(0, 1), () => rect.Size.X),
            (Tween.Height(0, 1), () => rect.Size.Y),
            (Tween.Position(Vector3.Zero, Vector3.One), () => rect.WorldPosition.Y),
            (Tween.Position(Vector3.Zero, target), () => rect.WorldPosition.Y),
            (Tween.Position(_time.Root.Transform, target), () => rect.WorldPosition.Y),
            (Tween.PositionX(0, 1), () => rect.WorldPosition.X),
            (Tween.PositionX(0, target), () => rect.WorldPosition.X),
            (Tween.PositionY(0, 1), () => rect.WorldPosition.Y),
            (Tween.PositionY(0, target), () => rect.WorldPosition.Y),
            (Tween.PositionZ(0, 1), () => rect.WorldDepth),
            (Tween.LocalPosition(Vector3.Zero, Vector3.One), () => rect.Position.Y),
            (Tween.LocalPositionX(0, 1), () => rect.Position.X),
            (Tween.LocalPositionY(0, 1), () => rect.Position.Y),
            (Tween.ScaleX(0, 1), () => rect.Scale.X),
            (Tween.ScaleY(0, 1), () => rect.Scale.Y),
            (Tween.Alpha(0, 1), () => image.Colour.A),
            (Tween.SpriteColour(Colour.Clear, Colour.White), () => picture.Colour.G),
            (Tween.SpriteAlpha(0, 1), () => picture.Colour.A),
            (Tween.OutlineColour(Colour.Clear, Colour.White).On(label), () => label.Look.OutlineColour.G),
            (Tween.OutlineAlpha(0, 1).On(label), () => label.Look.OutlineColour.A),
            (Tween.ShadowColour(Colour.Clear, Colour.White).On(label), () => label.Look.ShadowColour.G),
            (Tween.ShadowAlpha(0, 1).On(label), () => label.Look.ShadowColour.A),
            (Tween.Fill(0, 1), () => image.FillAmount),
            (Tween.PreferredWidth(0, 1), () => element.PreferredWidth),
            (Tween.PreferredHeight(0, 1), () => element.PreferredHeight),
            (Tween.CameraSize(0, 1), () => camera.HalfHeight),
            (Tween.EmissionRate(0, 1), () => system.Rate),
            (Tween.FrameRate(0, 1), () => frames.Definition.FPS),
        ];
        for (var index = 0; index < numbers.Length; index++)
        {
            _box.Add(new Tweener(numbers[index].Track.Over(1, Ease.Linear))).Play();
            _time.Pass(0.25);
            Assert.Equal((index, 0.25f), (index, MathF.Round(numbers[index].Read(), 3)));
            _time.Pass(1);
        }

        var sprite = new Sprite(Texture.White);
        (TweenerTrackBase Track, Func<bool> IsOn)[] switches =
        [
            (Tween.Interactable(false, true), () => CanvasGroup.IsUsable(_box)),
            (Tween.Enabled<TrailRenderer>(false, true), () => trail.IsEnabled),
            (Tween.Particles(false, true), () => system.IsPlaying),
            (Tween.ImageSprite(sprite), () => image.Sprite == sprite),
            (Tween.RendererSprite(sprite), () => picture.Sprite == sprite),
        ];
        foreach (var (track, isOn) in switches)
        {
            _box.Add(new Tweener(track.Over(1, Ease.Linear))).Play();
            _time.Pass(0.9);
            Assert.False(isOn());
            _time.Pass(0.1);
            Assert.True(isOn());
        }
    }

    [Fact]
    public void Loop_never_finishes()
    {
        var tweener = _box.Add(new Tweener(Tween.Scale(1, 1.5f).Over(1, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        tweener.FinishedPlaying += _ => Assert.Fail("A loop has no end.");
        _time.Frames(30);
        Assert.Equal(1.5f, _box.Transform.Scale.X, 2);
        _time.Frames(60);
        Assert.Equal(1.5f, _box.Transform.Scale.X, 2);
    }

    [Fact]
    public void Tweeners_with_the_same_interval_stay_synchronized()
    {
        var other = new SceneObject("Other", new UIRect(), _time.Root) { IsActive = false };
        foreach (var node in new[] { _box, other })
            node.Add(new Tweener(Tween.Rotation(0, 90).Over(1, Ease.Linear)) { SyncInterval = 4 });
        _time.Pass(0.5);
        other.IsActive = true;
        Assert.Equal((45, 45), (_box.Transform.Rotation, other.Transform.Rotation));
        _time.Pass(3);
        Assert.Equal((90, 90), (_box.Transform.Rotation, other.Transform.Rotation));
        _time.Pass(0.6);
        _time.Pass(0.25);
        Assert.Equal(_box.Transform.Rotation, other.Transform.Rotation);
        Assert.Equal(22.5f, other.Transform.Rotation, 2);
        other.IsActive = false;
        Assert.Equal(0, other.Transform.Rotation);
    }

    [Fact]
    public void Picture_shrinks_only_at_the_moment_in_which_it_changes()
    {
        var swaps = 0;
        var swapping = SwappingContent.On(_box.Add(new Image()));
        swapping.Stop();
        Assert.Equal(Vector2.One, _box.Transform.Scale);
        swapping.Play(() => swaps++);
        _time.Pass(2);
        Assert.Equal((0, Vector2.One), (swaps, _box.Transform.Scale));
        _time.Pass(0.5);
        Assert.InRange(_box.Transform.Scale.X, 0.7f, 0.95f);
        _time.Pass(0.1);
        _time.Pass(0.2);
        Assert.Equal((1, Vector2.One), (swaps, _box.Transform.Scale));
    }

    private sealed class SwitchCounter : Component
    {
        public int Count { get; private set; }

        protected override void OnEnabled() => Count++;

        protected override void OnDisabled() => Count++;
    }
}
