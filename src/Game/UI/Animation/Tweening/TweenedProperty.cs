namespace Harborside.Game.UI;

/// <summary>
/// A property that can be animated: how to find its owner on an object, to read and write it, and to interpolate between two values.
/// </summary>
internal sealed record TweenedProperty<TOwner, T>(
    Func<SceneObject, TOwner> Find, Func<TOwner, T> Get, Action<TOwner, T> Set, Func<T, T, float, T> Blend)
    where TOwner : class
    where T : struct
{
    public TweenerTrack<T> From(T? from, T to) => new Track(this, from, to);

    private sealed class Track(TweenedProperty<TOwner, T> property, T? from, T to) : TweenerTrack<T>(from, to)
    {
        private TOwner? _owner;
        private T _start;

        protected override void ReadStart(SceneObject node) => _start = From ?? property.Get(FindOwner(node));

        protected override void Show(SceneObject node, float way) => property.Set(FindOwner(node), property.Blend(_start, To, way));

        private TOwner FindOwner(SceneObject node) => _owner ??= property.Find(node);
    }
}
