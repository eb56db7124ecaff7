namespace Harborside.Engine;

/// <summary>
/// Creates instances of a view. The given method builds a new tree each time, and returns the main component on its root.
/// </summary>
public sealed class Template<T>(Func<T> build)
    where T : Component
{
    public T Instantiate(SceneObject parent)
    {
        var instance = build();
        instance.Object.SetParent(parent);
        return instance;
    }
}
