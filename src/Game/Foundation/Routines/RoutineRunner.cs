using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>
/// Owns the routines and delayed calls of one part of the game; <see cref="Release"/> ends them all. The methods can be called from any
/// thread, but the routines always run on the thread that created the runner.
/// </summary>
public class RoutineRunner(string name)
{
    private readonly RoutineRunnerComponent? _host = RoutineRunnerComponent.Create(name);
    private readonly Dictionary<IEnumerator, Routine?> _routines = [];

    /// <summary>
    /// Runs the first step at once. Returns null if the runner has been released, or if the call came from another thread.
    /// </summary>
    public Routine? BeginRoutine(IEnumerator routine)
    {
        if (!_host.Exists())
        {
            if (Application.IsRunning)
                Log.Warning("RoutineRunner is already destroyed. Cannot start new coroutine.");
            return null;
        }
        if (_host.TryDefer(() => BeginRoutine(routine)))
            return null;
        if (!_routines.TryAdd(routine, null))
        {
            Log.Warning($"Routine '{routine.GetType().Name}' already started. Cannot start again.");
            return null;
        }
        var running = _host.StartRoutine(Track(routine));
        // The first step has already run, and may have ended or halted the routine.
        if (_routines.ContainsKey(routine))
            _routines[routine] = running;
        else
            running.Stop();
        return running;
    }

    public void HaltRoutine(IEnumerator routine)
    {
        if (!_host.Exists() || _host.TryDefer(() => HaltRoutine(routine)))
            return;
        if (_routines.Remove(routine, out var running))
            running?.Stop();
        else
            Log.Warning($"Routine '{routine.GetType().Name}' didn't start. Cannot stop it.");
    }

    /// <summary>
    /// Calls the action once, in the next frame at the earliest. Unless <paramref name="realTime"/> is set, pauses of the game don't count.
    /// </summary>
    public void Invoke(Action action, float time = 0, bool realTime = false)
    {
        if (!_host.Exists())
        {
            if (Application.IsRunning)
                Log.Error("RoutineRunner is already destroyed. Cannot invoke.");
            return;
        }
        if (!_host.TryDefer(() => Invoke(action, time, realTime)))
            Schedule(_host, action, time, realTime);
    }

    /// <summary>
    /// Sends the request and passes it to the callback when it has succeeded or failed. The request is disposed right after the callback.
    /// </summary>
    public void SendWebRequest(WebRequest request, Action<WebRequest> callback)
    {
        BeginRoutine(Send());

        IEnumerator Send()
        {
            using (request)
            {
                yield return request.Send();
                callback(request);
            }
        }
    }

    public void Release()
    {
        if (_host.Exists())
            _host.Object.Destroy();
    }

    protected virtual void Schedule(Component host, Action action, float time, bool realTime) => host.Invoke(action, time, realTime);

    /// <summary>Lets subclasses change how the steps of a routine are run.</summary>
    protected virtual IEnumerator Advance(IEnumerator routine) => routine;

    private IEnumerator Track(IEnumerator routine)
    {
        try
        {
            yield return Advance(routine);
        }
        finally
        {
            _routines.Remove(routine);
        }
    }
}
