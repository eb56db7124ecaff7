namespace Harborside.Game.Foundation;

/// <summary>A pool that many views share. Each view returns the instances that it has taken.</summary>
public interface IGlobalSceneObjectPool<T>
    where T : Component, IObjectPoolElement
{
    /// <summary>Returns an active instance below the parent, and creates it if none is available.</summary>
    T Pop(SceneObject parent);

    void Push(T instance);

    void PushAll(IReadOnlyList<T> instances);
}
