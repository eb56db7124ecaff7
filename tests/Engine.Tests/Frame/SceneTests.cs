namespace Harborside.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_scene_waits_for_leave_to_come_to_life()
    {
        var tells = new Tells();
        _game.Application.Scenes.Register("Town", scene => Build(scene, tells));
        var load = _game.Application.Scenes.Load("Town");
        load.MayActivate = false;
        _game.Frames(5);
        Assert.True(load.IsReady);
        Assert.Equal(0.9f, load.Progress);
        Assert.False(tells.IsLive);
        Assert.Empty(_game.Application.Scenes.All);

        load.MayActivate = true;
        _game.Frames(1);
        Assert.True(load.IsDone && tells.IsLive);
        Assert.Same(tells, _game.Application.Scenes.Find<Tells>());

        _game.Application.Scenes.Unload(load.Scene);
        Assert.False(tells.Exists());
        Assert.False(load.Scene.IsLoaded);
    }

    [Fact]
    public void A_scene_that_fails_tells_it_and_leaves_nothing_behind()
    {
        _game.Application.Scenes.Register("Broken", _ => throw new InvalidOperationException("expected by a test"));
        var load = _game.Application.Scenes.Load("Broken");
        _game.Frames(2);
        Assert.True(load.IsDone);
        Assert.NotNull(load.Error);
        Assert.Empty(_game.Application.Scenes.All);
    }

    private static IEnumerable<float> Build(Scene scene, Tells tells)
    {
        yield return 0.5f;
        scene.Add(new SceneObject("tells")).Add(tells);
        yield return 1;
    }

    private sealed class Tells : Component;
}
