namespace Harborside.Engine.Tests;

public sealed class ComponentTests : IDisposable
{
    private readonly Headless _game = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Hooks_run_in_order_over_a_whole_tree()
    {
        var parent = new SceneObject("parent");
        parent.Add(new Witness("a", _calls));
        new SceneObject("child", parent).Add(new Witness("b", _calls));
        Assert.Empty(_calls);

        parent.SetParent(_game.Root);
        Assert.Equal(["a created", "b created", "a enabled", "b enabled"], Take());

        _game.Frames(2);
        Assert.Equal(["a first", "b first", "a update", "b update", "a late", "b late", "a update", "b update", "a late", "b late"], Take());

        parent.IsActive = false;
        _game.Frames(1);
        parent.IsActive = true;
        parent.Destroy();
        Assert.Equal(
            ["a disabled", "b disabled", "a enabled", "b enabled", "b disabled", "b destroyed", "a disabled", "a destroyed"], Take());
    }

    [Fact]
    public void Component_created_during_an_update_gets_its_first_frame_before_its_first_update()
    {
        _game.Root.Add(new Maker(() => _game.Root.Add(new Witness("new", _calls))));
        _game.Frames(2);
        Assert.Equal(["new created", "new enabled", "new first", "new update", "new late"], Take());
    }

    [Fact]
    public void Created_hook_can_deactivate_its_own_object()
    {
        var sleeper = new SceneObject("sleeper");
        sleeper.Add(new Maker(() => { }) { Created = () => sleeper.IsActive = false });
        sleeper.Add(new Witness("w", _calls));
        sleeper.SetParent(_game.Root);
        _game.Frames(1);
        Assert.Empty(Take());
        sleeper.IsActive = true;
        Assert.Equal(["w created", "w enabled"], Take());
    }

    [Fact]
    public void Subscriptions_end_with_the_component_even_if_it_was_never_active()
    {
        var model = new Model();
        var sleeper = new SceneObject("sleeper") { IsActive = false };
        sleeper.Add(new Listener(model, _calls));
        sleeper.SetParent(_game.Root);
        var showing = sleeper.Add(new Listener(model, _calls));
        showing.Show(model);
        model.Change();
        Assert.Equal(["heard", "heard", "shown"], Take());

        // The view shows another model now. Subscriptions of the constructor stay.
        showing.Show(new Model());
        model.Change();
        Assert.Equal(["heard", "heard"], Take());

        sleeper.Destroy();
        model.Change();
        Assert.Empty(Take());
    }

    [Fact]
    public void Exception_in_a_hook_does_not_stop_other_components()
    {
        _game.Root.Add(new Maker(() => throw new InvalidOperationException("expected by a test")));
        _game.Root.Add(new Witness("w", _calls));
        _game.Frames(1);
        Assert.Contains("w update", _calls);
    }

    [Fact]
    public void Pause_its_end_and_quitting_are_each_reported_once()
    {
        _game.Application.FocusChanged += focus => _calls.Add($"focus {focus}");
        _game.Application.PauseChanged += paused => _calls.Add($"paused {paused}");
        _game.Application.Quitting += () => _calls.Add("quit");
        _game.Application.SetPaused(true);
        _game.Frames(1);
        _game.Application.SetPaused(false);
        _game.Application.SetFocus(true);
        _game.Application.Quit();
        _game.Application.Dispose();
        Assert.Equal(["paused True", "paused False", "quit"], Take());
    }

    [Fact]
    public void World_position_follows_parents()
    {
        var parent = new SceneObject("parent", _game.Root) { Transform = { Position = new(10, 20, 3), Rotation = 90, Scale = new(2, 2) } };
        var child = new SceneObject("child", parent) { Transform = { Position = new(5, 0, 1) } };
        Assert.Equal(10, child.Transform.WorldPosition.X, 3);
        Assert.Equal(30, child.Transform.WorldPosition.Y, 3);
        Assert.Equal(4, child.Transform.WorldPosition.Z, 3);

        parent.Transform.Position = new(0, 0, 0);
        Assert.Equal(0, child.Transform.WorldPosition.X, 3);
        Assert.Equal(10, child.Transform.WorldPosition.Y, 3);
    }

    private List<string> Take()
    {
        var calls = _calls.ToList();
        _calls.Clear();
        return calls;
    }

    private sealed class Model
    {
        public event Action? ChangedEvent;

        public void Change() => ChangedEvent?.Invoke();
    }

    private sealed class Listener : Component
    {
        private readonly List<string> _calls;

        public Listener(Model model, List<string> calls)
        {
            _calls = calls;
            Listen(() => _calls.Add("heard"), on => model.ChangedEvent += on, on => model.ChangedEvent -= on);
            KeepListening();
        }

        public void Show(Model model)
        {
            StopListening();
            Listen(() => _calls.Add("shown"), on => model.ChangedEvent += on, on => model.ChangedEvent -= on);
        }
    }

    private sealed class Witness(string name, List<string> calls) : Component
    {
        protected internal override void OnCreated() => calls.Add($"{name} created");

        protected internal override void OnEnabled() => calls.Add($"{name} enabled");

        protected internal override void OnFirstFrame() => calls.Add($"{name} first");

        protected internal override void OnUpdate() => calls.Add($"{name} update");

        protected internal override void OnLateUpdate() => calls.Add($"{name} late");

        protected internal override void OnDisabled() => calls.Add($"{name} disabled");

        protected internal override void OnDestroyed() => calls.Add($"{name} destroyed");
    }

    private sealed class Maker(Action once) : Component
    {
        private Action? _once = once;

        public Action? Created { get; init; }

        protected internal override void OnCreated() => Created?.Invoke();

        protected internal override void OnUpdate()
        {
            var work = _once;
            _once = null;
            work?.Invoke();
        }
    }
}
