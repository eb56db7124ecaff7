namespace Harborside.Engine;

/// <summary>
/// The look of a view, written as the method that builds it. Every instance is built afresh; the build method returns the
/// component on the tree's root that stands for the whole.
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
