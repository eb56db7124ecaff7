namespace Harborside.Engine;

/// <summary>Builds a scene's objects into it. Yields how far it is, from 0 to 1; in between the game goes on.</summary>
public delegate IEnumerable<float> SceneRecipe(Scene scene);

/// <summary>The scenes that can be loaded, and those that are.</summary>
public sealed class Scenes
{
    private readonly Dictionary<string, SceneRecipe> _recipes = [];
    private readonly List<Scene> _loaded = [];
    private Scene? _active;

    /// <summary>Raised when a scene's objects have come to life.</summary>
    public event Action<Scene>? Loaded;

    /// <summary>The loaded scenes, oldest first; <see cref="Lasting"/> is not among them.</summary>
    public IReadOnlyList<Scene> All => _loaded;

    /// <summary>Holds what survives every change of scenes.</summary>
    public Scene Lasting { get; } = new("Lasting", isActivated: true);

    /// <summary>The scene that the player is in: the one that was set, else the oldest.</summary>
    public Scene? Active
    {
        get => _active is { IsLoaded: true } ? _active : _loaded.FirstOrDefault();
        set => _active = value;
    }

    public void Register(string name, SceneRecipe recipe) => _recipes[name] = recipe;

    /// <summary>Begins to load a scene beside those that are there.</summary>
    public SceneLoad Load(string name)
    {
        if (!_recipes.TryGetValue(name, out var recipe))
            throw new ArgumentException($"[Scenes] There is no scene called {name}");
        var load = new SceneLoad(new Scene(name, isActivated: false), recipe);
        load.Finished += scene =>
        {
            _loaded.Add(scene);
            scene.Activate();
            Loaded?.Invoke(scene);
        };
        Application.Current.StartRoutine(load.Run());
        return load;
    }

    /// <summary>Ends all objects of a scene.</summary>
    public void Unload(Scene scene)
    {
        _loaded.Remove(scene);
        scene.Unload();
    }

    /// <summary>The first component of that type or role in any loaded scene, sleeping objects included.</summary>
    public T? Find<T>()
        where T : class =>
        FindAll<T>().FirstOrDefault();

    /// <summary>All components of that type or role, in the same places.</summary>
    public IEnumerable<T> FindAll<T>()
        where T : class =>
        _loaded.Append(Lasting).SelectMany(scene => scene.Roots).SelectMany(root => root.GetInChildren<T>());

    internal void UnloadAll()
    {
        for (var index = _loaded.Count - 1; index >= 0; index--)
            _loaded[index].Unload();
        _loaded.Clear();
        Lasting.Unload();
    }
}
