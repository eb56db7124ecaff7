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

    /// <summary>False as soon as the scene was unloaded.</summary>
    public bool IsLoaded { get; internal set; } = true;

    /// <summary>Switch this off to keep the player's hands away from the whole scene.</summary>
    public bool TakesInput { get; set; } = true;

    internal List<SceneObject> Roots { get; } = [];

    /// <summary>Until a scene is activated its objects are built but asleep.</summary>
    internal bool IsActivated { get; private set; }

    /// <summary>Puts a finished tree into the scene.</summary>
    public SceneObject Add(SceneObject root)
    {
        root.SetScene(this);
        return root;
    }

    /// <summary>Wakes all roots as one tree: every created hook runs before any enabled hook.</summary>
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
