namespace Harborside.Game.UI;

/// <summary>Animates a property of an object, or of its transform or one of its components.</summary>
internal sealed class PropertyTrack<TOwner, T>(T? from, T to, Func<TOwner, T> get, Action<TOwner, T> set, Func<T, T, float, T> blend)
    : TweenerTrack<T>(from, to)
    where TOwner : class
    where T : struct
{
    private TOwner? _owner;
    private T _start;

    protected override void ReadStart(SceneObject node) => _start = get(FindOwner(node));

    protected override void Show(SceneObject node, float way) => set(FindOwner(node), blend(From ?? _start, To, way));

    private TOwner FindOwner(SceneObject node) => _owner ??= node as TOwner ?? node.Transform as TOwner ?? node.Get<TOwner>()
        ?? throw new InvalidOperationException($"{node.Path} has no {typeof(TOwner).Name} to animate.");
}
