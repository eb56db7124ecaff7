namespace Harborside.Game.Foundation;

/// <summary>The object that a runner's routines live on. It survives every change of scenes.</summary>
internal sealed class RoutineRunnerComponent : Component
{
    private readonly Application _application = Application.Current;
    private readonly int _thread = Environment.CurrentManagedThreadId;

    /// <summary>Nothing where no frames run: whatever is started there never takes a step.</summary>
    public static RoutineRunnerComponent? Create(string name) =>
        Application.IsRunning ? Application.Current.Scenes.Lasting.Add(new SceneObject(name)).Add(new RoutineRunnerComponent()) : null;

    /// <summary>A call from another thread is carried out in the next frame.</summary>
    public bool TryDefer(Action call)
    {
        if (Environment.CurrentManagedThreadId == _thread)
            return false;
        _application.Post(call);
        return true;
    }
}
