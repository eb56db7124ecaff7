using System.Runtime.CompilerServices;

namespace Harborside.Game.Foundation;

/// <summary>A component with only one instance, which can be reached through <see cref="Instance"/> while it exists.</summary>
public abstract class SingletonComponent<T> : Component
    where T : SingletonComponent<T>
{
    public static bool IsAvailable => Single.Exists();

    public static T? Instance
    {
        get
        {
            if (!IsAvailable)
                Log.Warning($"Make sure there is one instance of '{typeof(T).Name}' in the current scene.");
            return Single;
        }
    }

    private static ref T? Single => ref Application.Current.GetSingleton<StrongBox<T?>>().Value;

    protected override void OnCreated()
    {
        if (IsAvailable)
        {
            Log.Error($"Another instance of '{typeof(T).Name}' already exists! This object will be destroyed");
            Object.Destroy();
            return;
        }
        Single = (T)this;
    }

    protected override void OnDestroyed()
    {
        if (Single == this)
            Single = null;
    }
}
