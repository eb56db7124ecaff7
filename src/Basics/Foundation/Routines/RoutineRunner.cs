using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Harborside.Game.Foundation;

/// <summary>
/// Owns the routines and delayed calls of one part of the game; <see cref="Release"/> ends them all. The methods can be called from any
/// thread, but the routines always run on the thread that created the runner.
/// </summary>
public class RoutineRunner
{
    private readonly RoutineRunnerComponent? _host;
    private readonly Texts _texts;
    private readonly Dictionary<IEnumerator, Routine?> _routines = [];

    public RoutineRunner(string name)
        : this(RoutineRunnerComponent.Create(name), new Texts(
            CantBegin: "RoutineRunner is already destroyed. Cannot start new coroutine.",
            CantInvoke: "RoutineRunner is already destroyed. Cannot invoke.",
            CantRepeat: "RoutineRunner is already destroyed. Cannot invoke-repeating.",
            IsRunning: "Routine '{0}' already started. Cannot start again.",
            IsNotRunning: "Routine '{0}' didn't start. Cannot stop it.",
            LogLateInvoke: Log.Error))
    {
    }

    /// <param name="host">Null for a runner that accepts all calls, but runs nothing.</param>
    private protected RoutineRunner(RoutineRunnerComponent? host, Texts texts) => (_host, _texts) = (host, texts);

    /// <summary>
    /// Runs the first step at once. Returns null if the runner has been released, or if the call came from another thread.
    /// </summary>
    public Routine? BeginRoutine(IEnumerator routine)
    {
        if (!IsAvailable(_texts.CantBegin, Log.Warning) || _host.TryDefer(() => BeginRoutine(routine)))
            return null;
        if (!_routines.TryAdd(routine, null))
        {
            Warn(_texts.IsRunning, routine.GetType());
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
            Warn(_texts.IsNotRunning, routine.GetType());
    }

    /// <summary>
    /// Calls the action once, in the next frame at the earliest. Unless <paramref name="realTime"/> is set, pauses of the game don't count.
    /// </summary>
    public void Invoke(Action action, float time = 0, bool realTime = false)
    {
        if (IsAvailable(_texts.CantInvoke, _texts.LogLateInvoke) && !_host.TryDefer(() => Invoke(action, time, realTime)))
            Schedule(_host, action, time, repeatRate: null, realTime);
    }

    /// <summary>Like <see cref="Invoke"/>, but then calls the action again and again, until it is cancelled.</summary>
    /// <param name="repeatRate">The seconds between two calls.</param>
    public void InvokeRepeating(Action action, float time, float repeatRate, bool realTime = false)
    {
        if (IsAvailable(_texts.CantRepeat, _texts.LogLateInvoke) && !_host.TryDefer(() => InvokeRepeating(action, time, repeatRate, realTime)))
            Schedule(_host, action, time, repeatRate, realTime);
    }

    public void CancelInvoke(Action action)
    {
        if (!_host.Exists() || _host.TryDefer(() => CancelInvoke(action)))
            return;
        if (_host.IsInvoking(action))
            _host.CancelInvoke(action);
        else if (_texts.IsNotPending is { } text)
            Warn(text, action.Method);
    }

    /// <inheritdoc cref="Routines.Utilities.SendWebRequestRoutine"/>
    public void SendWebRequest(WebRequest request, Action<WebRequest>? callback) =>
        BeginRoutine(Routines.Utilities.SendWebRequestRoutine(request, callback));

    public void Release()
    {
        if (_host.Exists())
            _host.Object.Destroy();
        else if (_host != null)
            Log.Warning("This `RoutineRunnerComponent` has already been destroyed!");
    }

    protected virtual void Schedule(Component host, Action action, float time, float? repeatRate, bool realTime)
    {
        if (repeatRate is { } seconds)
            host.InvokeRepeating(action, time, seconds, realTime);
        else
            host.Invoke(action, time, realTime);
    }

    /// <summary>Lets subclasses change how the steps of a routine are run.</summary>
    protected virtual IEnumerator Advance(IEnumerator routine)
    {
        using (routine as IDisposable)
        {
            while (routine.MoveNext())
                yield return routine.Current;
            if (!_routines.ContainsKey(routine))
                Warn("Routine '{0}' finished but was not/no longer scheduled.", routine.GetType());
        }
    }

    private protected static void Warn(string text, MemberInfo subject) => Log.Warning(text.Replace("{0}", subject.Name));

    [MemberNotNullWhen(true, nameof(_host))]
    private bool IsAvailable(string text, Action<string> log)
    {
        if (_host.Exists())
            return true;
        if (_host is { Application.HasQuit: false })
            log(text);
        return false;
    }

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

    /// <summary>What is logged about calls that have no effect. "{0}" stands for the name of the routine or action.</summary>
    /// <param name="LogLateInvoke">How delayed calls are logged that come after the runner was released.</param>
    /// <param name="IsNotPending">Null if it is allowed to cancel an action that isn't pending.</param>
    private protected sealed record Texts(
        string CantBegin, string CantInvoke, string CantRepeat, string IsRunning, string IsNotRunning, Action<string> LogLateInvoke,
        string? IsNotPending = null);
}
