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
    public void Pool_returns_the_instance_that_has_been_available_for_longest()
    {
        var pool = new SceneObjectPool<Row>(new Template<Row>(() => new SceneObject("Row").Add(new Row())), _time.Root);
        var list = new SceneObject("List", _time.Root);
        Row[] rows = [pool.Pop(list), pool.Pop(list), pool.Pop(list)];
        Assert.Same(rows[1], pool.FindActiveInstance(row => row == rows[1]));

        rows[0].Object.Destroy();
        pool.PushAll();
        pool.Push(rows[1]);
        Assert.Empty(list.Children);
        Assert.Equal([0, 1, 1], rows.Select(row => row.Deinitialized));
        Assert.Null(pool.FindActiveInstance(_ => true));
        Assert.False(rows[1].Object.IsActiveInScene);

        Assert.Equal([rows[1], rows[2]], [pool.Pop(list), pool.Pop(list)]);
        Assert.True(rows[1].Object.IsActiveInScene);
        Assert.NotSame(rows[1], pool.Pop(list));

        pool.Push(rows[1]);
        pool.Release();
        Assert.False(rows[1].Exists());
        Assert.Equal([list], _time.Root.Children);
        Assert.Empty(list.Children);
        Assert.True(pool.Pop(list).Exists());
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
        new SceneObject("Not created yet", _time.Root) { IsActive = false }.Add(new Single());
        Assert.Null(Single.Instance);
        Assert.Equal(["The instance of 'Single' must not be read while components are still being created or enabled."], _log.Take());
    }

    [Theory]
    [InlineData(-100, true)]
    [InlineData(100, false)]
    [InlineData(99, true)]
    [InlineData(-101, false)]
    public void Rectangle_that_only_touches_another_counts_as_inside_on_the_left_side(float x, bool isInside)
    {
        var (area, other) = (Place(0), Place(x));
        Assert.Equal(isInside, area.Contains(other));

        UIRect Place(float position) =>
            new SceneObject("Area", new UIRect { Size = new(100), AnchoredPosition = new(position, 0) }, _time.Root).Rect;
    }

    private sealed class Row : Component, IObjectPoolElement
    {
        public int Deinitialized { get; private set; }

        public void Deinitialize() => Deinitialized++;
    }

    private sealed class Single : SingletonComponent<Single>;
}
