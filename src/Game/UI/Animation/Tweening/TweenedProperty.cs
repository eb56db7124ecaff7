namespace Harborside.Game.UI;

/// <summary>
/// Something that can be animated: where it is found, how it is read and written, and what lies between two of its values.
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

        private TOwner Owner => _owner ??= property.Find(Node);

        protected override void ReadStart() => _start = From ?? property.Get(Owner);

        protected override void Show(float way) => property.Set(Owner, property.Blend(_start, To, way));
    }
}
