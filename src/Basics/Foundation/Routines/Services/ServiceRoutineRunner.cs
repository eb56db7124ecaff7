using System.Collections;

namespace Routines;

/// <summary>
/// Runs the routines of services that don't depend on the game, such as the backend client. Unlike the base class, it ignores a delayed
/// call that is already pending, and a wait that is already over doesn't take a frame.
/// </summary>
public sealed class ServiceRoutineRunner : RoutineRunner
{
    private ServiceRoutineRunner(RoutineRunnerComponent? host)
        : base(host, new Texts(
            CantBegin: "IRoutineRunner is already destroyed when trying to BeginRoutine",
            CantInvoke: "IRoutineRunner is already destroyed when trying to InvokeInternal",
            CantRepeat: "IRoutineRunner is already destroyed when trying to InvokeInternal",
            IsRunning: "Routine '{0}' cannot be started, as it is already running.",
            IsNotRunning: "Routine '{0}' cannot be stopped, as it is not running.",
            LogLateInvoke: Log.Warning,
            IsNotPending: "Invoke '{0}' cannot be cancelled, as it is not running."))
    {
    }

    /// <summary>Creates a runner with an object of its own.</summary>
    public static ServiceRoutineRunner CreateRuntime(string name)
    {
        if (!Application.IsRunning)
        {
            Log.Warning(
                "The RoutineRunner will be Using a stub implementation, as we're not in play mode. "
                + "If you want to run the routines, use `CreateEditor` instead");
        }
        return new ServiceRoutineRunner(RoutineRunnerComponent.Create(name));
    }

    /// <summary>Creates a runner that ends with the given object, which from now on isn't destroyed when the scene changes.</summary>
    public static ServiceRoutineRunner CreateRuntime(SceneObject sceneObject) =>
        new(Application.Current.Scenes.Persistent.Add(sceneObject).Add(new RoutineRunnerComponent()));

    /// <summary>Creates a runner that accepts all calls, but runs nothing.</summary>
    public static ServiceRoutineRunner CreateStub() => new(null);

    /// <summary>Calls the action in one of the next frames. Can be called from any thread.</summary>
    public void InvokeOnMainThread(Action action) => Invoke(action);

    /// <inheritdoc cref="Utilities.PostRoutine"/>
    public void Post(string url, IEnumerable<KeyValuePair<string, string>> form, Action<bool, string>? callback) =>
        BeginRoutine(Utilities.PostRoutine(url, form, callback));

    protected override void Schedule(Component host, Action action, float time, float? repeatRate, bool realTime)
    {
        if (host.IsInvoking(action))
            Warn("Invoke '{0}' cannot be started, as it is already running.", action.Method);
        else
            base.Schedule(host, action, time, repeatRate, realTime);
    }

    protected override IEnumerator Advance(IEnumerator routine)
    {
        using (routine as IDisposable)
        {
            while (routine.MoveNext())
            {
                if (routine.Current is not IWait { KeepWaiting: false })
                    yield return routine.Current;
            }
        }
    }
}
