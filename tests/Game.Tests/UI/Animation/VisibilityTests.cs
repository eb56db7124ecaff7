using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class VisibilityTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Theory]
    [InlineData("Show", "AnimatingToShow")]
    [InlineData("Show wait", "AnimatingToShow Showing shown")]
    [InlineData("Show Hide", "AnimatingToShow Hidden hidden")]
    [InlineData("Hide", "AnimatingToHide")]
    [InlineData("Hide wait", "AnimatingToHide Hidden hidden")]
    [InlineData("Hide Show Show", "AnimatingToHide Showing shown")]
    [InlineData("ShowInstant Hide wait Hide", "Showing shown AnimatingToHide Hidden hidden")]
    [InlineData("ShowInstant sleep wake Show", "Showing shown Hidden hidden AnimatingToShow")]
    public void Animation_that_is_reversed_ends_at_once(string actions, string expected)
    {
        var view = AddWatched(hasTweener: true);
        foreach (var action in actions.Split(' '))
            Do(view, action);
        Assert.Equal(expected, string.Join(' ', view.History));
        Assert.Equal(view.VisibilityState != VisibilityStatus.Hidden, view.Object.IsActive);
    }

    [Fact]
    public void View_without_an_animation_appears_and_disappears_at_once()
    {
        var view = AddWatched(hasTweener: false);
        view.Toggle(false);
        view.Toggle(true);
        Assert.Equal(["Hidden", "hidden", "Showing", "shown"], view.History);
    }

    [Fact]
    public void Component_that_was_shown_while_inactive_appears_when_it_is_activated()
    {
        var node = new SceneObject("Timer", _time.Root) { IsActive = false };
        var timer = node.Add(new Activatable());
        timer.Show();
        Assert.Empty(timer.History);
        node.IsActive = true;
        node.IsActive = false;
        timer.Hide();
        node.IsActive = true;
        Assert.Equal(["show", "hide", "hide"], timer.History);
    }

    [Fact]
    public void Switch_with_three_states_plays_the_animation_of_the_new_state()
    {
        var node = new SceneObject("Switch", new UIRect(), _time.Root);
        Tweener[] states = [.. Enumerable.Range(0, 3).Select(_ => node.Add(new Tweener(Tween.Fade(0, 1).Over(0.2f))))];
        var toggle = node.Add(new AnimatedProgressToggle(states[0], states[1], states[2]));
        toggle.Toggle(AnimatedProgressToggle.State.InActive, animated: true);
        Assert.DoesNotContain(states, state => state.IsPlaying);
        toggle.Toggle(AnimatedProgressToggle.State.InProgress, animated: true);
        toggle.Toggle(AnimatedProgressToggle.State.Active, animated: true);
        Assert.Equal([false, false, true], states.Select(state => state.IsPlaying));
        toggle.Toggle(AnimatedProgressToggle.State.InProgress, animated: false);
        Assert.Equal([(false, false), (false, true), (false, false)], states.Select(state => (state.IsPlaying, state.IsAtEnd)));
    }

    [Fact]
    public void Flying_object_reaches_a_moving_target()
    {
        var target = new SceneObject("Target", _time.Root);
        var star = new FlyingObject(new SceneObject("Star", _time.Root), seconds: 1);
        var arrived = Vector3.Zero;
        star.PlayAnimation(new Vector3(100, 0, 0), target.Transform, () => arrived = star.Transform.WorldPosition);
        _time.Pass(0.5);
        Assert.Equal(new Vector3(50, -20, 0), star.Transform.WorldPosition);
        target.Transform.Position = new Vector3(0, 300, 0);
        _time.Pass(0.5);
        Assert.Equal(target.Transform.Position, arrived);
        Assert.False(star.Exists());
    }

    private Watched AddWatched(bool hasTweener)
    {
        var node = new SceneObject("View", new UIRect());
        var view = node.Add(new Watched { Tweener = hasTweener ? node.Add(new Tweener(Tween.Fade(0, 1).Over(0.2f))) : null });
        node.SetParent(_time.Root);
        return view;
    }

    private void Do(Watched view, string action)
    {
        switch (action)
        {
            case "Show":
                view.Show();
                break;
            case "Hide":
                view.Hide();
                break;
            case "ShowInstant":
                view.ShowInstant();
                break;
            case "wait":
                _time.Pass(0.2);
                break;
            default:
                view.Object.Parent!.IsActive = action == "wake";
                break;
        }
    }

    private sealed class Watched : VisibilityStateMachine
    {
        public List<string> History { get; } = [];

        protected override void OnStateChanged(VisibilityStatus state) => History.Add($"{state}");

        protected override void OnShown() => History.Add("shown");

        protected override void OnHidden() => History.Add("hidden");
    }

    private sealed class Activatable : ActivatableBehaviour
    {
        public List<string> History { get; } = [];

        protected override void ShowInternal() => History.Add("show");

        protected override void HideInternal() => History.Add("hide");
    }
}
