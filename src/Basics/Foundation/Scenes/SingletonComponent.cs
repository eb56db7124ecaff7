namespace Harborside.Game.Foundation;

/// <summary>A <see cref="StaticComponent{T}"/> that is always needed: reading <see cref="Instance"/> without one logs a warning.</summary>
public abstract class SingletonComponent<T> : StaticComponent<T>
    where T : SingletonComponent<T>
{
    public static new T? Instance
    {
        get
        {
            if (IsAvailable)
                return StaticComponent<T>.Instance;
            if (Application.Current.Scenes.Find<T>() == null)
                Log.Warning($"Make sure there is one instance of '{typeof(T).Name}' in the current scene.");
            else
                Log.Error($"The instance of '{typeof(T).Name}' must not be read while components are still being created or enabled.");
            return null;
        }
    }
}
