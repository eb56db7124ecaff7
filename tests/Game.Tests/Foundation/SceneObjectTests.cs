namespace Harborside.Game.Tests.Foundation;

public sealed class SceneObjectTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void The_first_of_two_singletons_stays()
    {
        Assert.Null(Single.Instance);
        Assert.Equal(["Make sure there is one instance of 'Single' in the current scene."], _log.Take());

        var first = new SceneObject("First", _time.Root).Add(new Single());
        var second = new SceneObject("Second", _time.Root).Add(new Single());
        Assert.Equal(["Another instance of 'Single' already exists! This object will be destroyed"], _log.Take());
        Assert.False(second.Exists());
        Assert.Same(first, Single.Instance);

        first.Object.Destroy();
        Assert.False(Single.IsAvailable);
    }

    private sealed class Single : SingletonComponent<Single>;
}
