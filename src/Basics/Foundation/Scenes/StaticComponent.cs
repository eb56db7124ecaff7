using System.Runtime.CompilerServices;

namespace Harborside.Game.Foundation;

/// <summary>A component with only one instance, which can be reached through <see cref="Instance"/> while it exists.</summary>
public abstract class StaticComponent<T> : Component
    where T : StaticComponent<T>
{
    public static bool IsAvailable => Instance.Exists();

    public static T? Instance
    {
        get => Application.Current.GetSingleton<StrongBox<T?>>().Value;
        set => Application.Current.GetSingleton<StrongBox<T?>>().Value = value;
    }

    protected override void OnCreated()
    {
        if (IsAvailable && Instance != this)
        {
            Log.Error($"Another instance of '{typeof(T).Name}' already exists! This object will be destroyed");
            Object.Destroy();
            return;
        }
        Instance = (T)this;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
