namespace Harborside.Game.Foundation;

/// <summary>Keeps copies of one template for reuse, so that lists can be filled anew without building their rows again.</summary>
public sealed class SceneObjectPool<T>(Template<T> template, SceneObject holderParent)
    where T : Component, IObjectPoolElement
{
    private readonly SceneObject _holder = new($"ObjectPoolCache {typeof(T).Name}", holderParent) { IsActive = false };
    private readonly Queue<T> _available = [];
    private readonly HashSet<T> _used = [];

    /// <summary>The longest-parked copy, or a new one.</summary>
    public T Pop(SceneObject parent)
    {
        if (_available.TryDequeue(out var instance))
        {
            instance.Object.IsActive = true;
            instance.Object.SetParent(parent);
        }
        else
        {
            instance = template.Instantiate(parent);
        }
        _used.Add(instance);
        return instance;
    }

    /// <summary>Parks everything that was handed out.</summary>
    public void PushAll()
    {
        foreach (var instance in _used)
            Park(instance);
        _used.Clear();
    }

    public void PushAll(IReadOnlyList<T> instances)
    {
        for (var index = 0; index < instances.Count; index++)
        {
            if (_used.Remove(instances[index]))
                Park(instances[index]);
        }
    }

    public T? FindActiveInstance(Func<T, bool> predicate)
    {
        foreach (var instance in _used)
        {
            if (predicate(instance))
                return instance;
        }
        return null;
    }

    /// <summary>Ends the pool with all its copies.</summary>
    public void Release()
    {
        PushAll();
        _available.Clear();
        _holder.Destroy();
    }

    // A copy may have gone with its parent meanwhile.
    private void Park(T instance)
    {
        if (!instance.Exists())
            return;
        instance.Object.SetParent(_holder);
        instance.Deinitialize();
        _available.Enqueue(instance);
    }
}
