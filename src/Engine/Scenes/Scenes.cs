namespace Harborside.Engine;

/// <summary>Builds the objects of a scene. Yields its progress, from 0 to 1; other code of the game can run in between.</summary>
public delegate IEnumerable<float> SceneBuilder(Scene scene);

/// <summary>The scenes that can be loaded, and those that are loaded.</summary>
public sealed class Scenes
{
    private readonly Dictionary<string, SceneBuilder> _builders = [];
    private readonly List<Scene> _loaded = [];
    private Scene? _active;

    /// <summary>The loaded scenes, oldest first; <see cref="Persistent"/> is not among them.</summary>
    public IReadOnlyList<Scene> All => _loaded;

    /// <summary>Contains the objects that survive every change of scenes.</summary>
    public Scene Persistent { get; } = new("Lasting", isActivated: true);

    /// <summary>The scene in which the player is: the one that was set, otherwise the oldest.</summary>
    public Scene? Active
    {
        get => _active is { IsLoaded: true } ? _active : _loaded.FirstOrDefault();
        set => _active = value;
    }

    public void Register(string name, SceneBuilder builder) => _builders[name] = builder;

    /// <summary>Starts to load a scene. Loaded scenes stay.</summary>
    public SceneLoad Load(string name)
    {
        if (!_builders.TryGetValue(name, out var builder))
            throw new ArgumentException($"[Scenes] There is no scene called {name}");
        var load = new SceneLoad(new Scene(name, isActivated: false), builder);
        Application.Current.StartRoutine(load.Run(Activate));
        return load;

        void Activate(Scene scene)
        {
            _loaded.Add(scene);
            scene.Activate();
        }
    }

    /// <summary>Destroys all objects of a scene.</summary>
    public void Unload(Scene scene)
    {
        _loaded.Remove(scene);
        scene.Unload();
    }

    /// <summary>Returns the first component of this type or interface in any loaded scene, also on inactive objects.</summary>
    public T? Find<T>()
        where T : class =>
        FindAll<T>().FirstOrDefault();

    /// <summary>Returns all components of this type or interface in all loaded scenes, also on inactive objects.</summary>
    public IEnumerable<T> FindAll<T>()
        where T : class =>
        _loaded.Append(Persistent).SelectMany(scene => scene.Roots).SelectMany(root => root.GetInChildren<T>());

    internal void UnloadAll()
    {
        for (var index = _loaded.Count - 1; index >= 0; index--)
            _loaded[index].Unload();
        _loaded.Clear();
        Persistent.Unload();
    }
}
