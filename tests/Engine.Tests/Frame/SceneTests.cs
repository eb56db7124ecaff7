namespace Harborside.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Objects_of_a_scene_become_active_when_it_is_complete()
    {
        var marker = new Marker();
        _game.Application.Scenes.Register("Town", scene => Build(scene, marker));
        var load = _game.Application.Scenes.Load("Town");
        _game.Frames(1);
        Assert.Equal(0.5f, load.Progress);
        Assert.False(marker.IsLive);
        Assert.Empty(_game.Application.Scenes.All);

        _game.Frames(1);
        Assert.True(load.IsDone && marker.IsLive);
        Assert.Same(marker, _game.Application.Scenes.Find<Marker>());

        _game.Application.Scenes.Unload(load.Scene);
        Assert.False(marker.Exists());
        Assert.False(load.Scene.IsLoaded);
    }

    [Fact]
    public void Scene_that_fails_to_load_reports_the_error_and_leaves_no_objects()
    {
        _game.Application.Scenes.Register("Broken", _ => throw new InvalidOperationException("expected by a test"));
        var load = _game.Application.Scenes.Load("Broken");
        _game.Frames(2);
        Assert.True(load.IsDone);
        Assert.NotNull(load.Error);
        Assert.Empty(_game.Application.Scenes.All);
    }

    private static IEnumerable<float> Build(Scene scene, Marker marker)
    {
        scene.Add(new SceneObject("marker")).Add(marker);
        yield return 0.5f;
        yield return 0.5f;
    }

    private sealed class Marker : Component;
}
