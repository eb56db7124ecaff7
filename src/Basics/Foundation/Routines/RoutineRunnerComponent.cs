namespace Harborside.Game.Foundation;

/// <summary>The component on which the routines of a <see cref="RoutineRunner"/> run. It isn't destroyed when the scene changes.</summary>
internal sealed class RoutineRunnerComponent : Component
{
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public Application Application { get; } = Application.Current;

    /// <summary>Returns null if no application is running: without frames, routines would never continue.</summary>
    public static RoutineRunnerComponent? Create(string name) =>
        Application.IsRunning ? Application.Current.Scenes.Persistent.Add(new SceneObject(name)).Add(new RoutineRunnerComponent()) : null;

    /// <summary>
    /// If called from another thread, postpones the call to the next frame of the main thread and returns true. A call that still waits when
    /// the runner is released has no effect.
    /// </summary>
    public bool TryDefer(Action call)
    {
        if (Environment.CurrentManagedThreadId == _thread)
            return false;
        Application.Post(() =>
        {
            if (this.Exists())
                call();
        });
        return true;
    }
}
