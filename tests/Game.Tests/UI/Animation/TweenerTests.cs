using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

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
        Assert.Equal(["Tweener isn't playing.", "Tweener 'Test/Box' is already playing.", "Can't reset while playing."], log.Take());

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
        _time.Pass(0.25);
        Assert.Equal((0, true), (_box.Transform.Rotation, tweener.IsAtStart));
        tweener.ReverseFromHere();
        Assert.Equal(90, _box.Transform.Rotation);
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
