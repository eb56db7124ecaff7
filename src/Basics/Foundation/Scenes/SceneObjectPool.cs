namespace Harborside.Game.Foundation;

/// <summary>A pool that belongs to one view, which must call <see cref="Release"/> when it is destroyed.</summary>
/// <param name="template">Creates the instances.</param>
/// <param name="holderParent">The parent of the object below which available instances wait.</param>
public sealed class SceneObjectPool<T>(Template<T> template, SceneObject holderParent)
    where T : Component, IObjectPoolElement
{
    private readonly SceneObjectPoolComponent<T> _instances =
        new SceneObject($"ObjectPoolCache {typeof(T).Name}", holderParent).Add(new SceneObjectPoolComponent<T>(template));

    /// <inheritdoc cref="SceneObjectPoolComponent{T}.Pop"/>
    public T Pop(SceneObject parent) => _instances.Pop(parent);

    public void Push(T instance) => _instances.Push(instance);

    /// <summary>Makes all instances available.</summary>
    public void PushAll() => _instances.PushAll();

    public T? FindActiveInstance(Func<T, bool> predicate) => _instances.UsedInstances.FirstOrDefault(predicate);

    /// <summary>Destroys all instances.</summary>
    public void Release()
    {
        foreach (var instance in _instances.AvailableInstances.Concat(_instances.UsedInstances).Where(static instance => instance.Exists()))
        {
            instance.Deinitialize();
            instance.Object.Destroy();
        }
        _instances.Clear();
        _instances.Object.Destroy();
    }
}
