namespace Harborside.Engine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name, bool isActivated)
    {
        Name = name;
        IsActivated = isActivated;
    }

    public string Name { get; }

    /// <summary>False as soon as the scene has been unloaded.</summary>
    public bool IsLoaded { get; internal set; } = true;

    /// <summary>Whether the player's input reaches the objects of this scene.</summary>
    public bool ReceivesInput { get; set; } = true;

    internal List<SceneObject> Roots { get; } = [];

    /// <summary>Whether the scene was activated. Until then, its objects exist but are inactive.</summary>
    internal bool IsActivated { get; private set; }

    /// <summary>Adds a finished tree to the scene.</summary>
    public SceneObject Add(SceneObject root)
    {
        root.SetScene(this);
        return root;
    }

    /// <summary>Activates all roots as if they were one tree: every created hook runs before any enabled hook.</summary>
    internal void Activate()
    {
        IsActivated = true;
        SceneObject.Refresh([.. Roots]);
    }

    internal void Unload()
    {
        IsLoaded = false;
        while (Roots.Count > 0)
            Roots[^1].Destroy();
    }
}
