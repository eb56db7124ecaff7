namespace Harborside.Game.Foundation;

/// <summary>A component of which there is one, reachable from everywhere from its creation until its end.</summary>
public abstract class SingletonComponent<T> : Component
    where T : SingletonComponent<T>
{
    [ThreadStatic]
    private static T? _instance;

    public static bool IsAvailable => _instance.Exists();

    public static T? Instance
    {
        get
        {
            if (!IsAvailable)
                Log.Warning($"Make sure there is one instance of '{typeof(T).Name}' in the current scene.");
            return _instance;
        }
    }

    protected override void OnCreated()
    {
        if (IsAvailable)
        {
            Log.Error($"Another instance of '{typeof(T).Name}' already exists! This object will be destroyed");
            Object.Destroy();
            return;
        }
        _instance = (T)this;
    }

    protected override void OnDestroyed()
    {
        if (_instance == this)
            _instance = null;
    }
}
