namespace Harborside.Game.Foundation;

/// <summary>
/// Keeps instances of a template for reuse, so that changing views needn't build them again. Available instances are inactive children of
/// this component's object.
/// </summary>
public class SceneObjectPoolComponent<T>(Template<T> template) : Component, IGlobalSceneObjectPool<T>
    where T : Component, IObjectPoolElement
{
    private readonly Queue<T> _availableInstances = [];
    private readonly HashSet<T> _usedInstances = [];

    public IReadOnlyCollection<T> AvailableInstances => _availableInstances;

    public IReadOnlyCollection<T> UsedInstances => _usedInstances;

    /// <summary>Returns the instance that has been available for longest, or a new one.</summary>
    public T Pop(SceneObject parent)
    {
        if (_availableInstances.TryDequeue(out var instance))
        {
            instance.Object.SetParent(parent);
            instance.Object.IsActive = true;
        }
        else
        {
            instance = template.Instantiate(parent);
        }
        _usedInstances.Add(instance);
        return instance;
    }

    public void Push(T instance)
    {
        if (!_availableInstances.Contains(instance))
            PushInstance(instance);
    }

    public void PushAll() => PushAll([.. _usedInstances]);

    public void PushAll(IReadOnlyList<T> instances)
    {
        foreach (var instance in instances)
            PushInstance(instance);
    }

    /// <summary>Forgets all instances.</summary>
    internal void Clear()
    {
        _availableInstances.Clear();
        _usedInstances.Clear();
    }

    // The instance may have been destroyed together with its parent.
    private void PushInstance(T instance)
    {
        _usedInstances.Remove(instance);
        if (!instance.Exists())
            return;
        instance.Object.IsActive = false;
        instance.Object.SetParent(Object);
        instance.Deinitialize();
        _availableInstances.Enqueue(instance);
    }
}
