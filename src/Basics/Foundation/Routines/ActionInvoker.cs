using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>
/// Delayed calls of a method, cancelled when the component is destroyed. Calls are identified by component, method and target.
/// </summary>
public static class ActionInvoker
{
    private static readonly DebugUtility Debug = new(nameof(ActionInvoker));

    private static Dictionary<(Component Owner, Action Action), Call> Pending =>
        Application.Current.GetSingleton<Dictionary<(Component Owner, Action Action), Call>>();

    /// <summary>
    /// Calls the action once, in the next frame at the earliest. If it is already pending, only the call that is due first runs.
    /// </summary>
    public static void Invoke(this Component component, Action action, float time = 0, bool realTime = false) =>
        Schedule(component, action, time, repeatRate: null, realTime);

    /// <inheritdoc cref="Invoke"/>
    public static void InvokeNextFrame(this Component component, Action action) => component.Invoke(action);

    /// <summary>Calls the action after some time, and then every <paramref name="repeatRate"/> seconds until it is cancelled.</summary>
    public static void InvokeRepeating(this Component component, Action action, float time, float repeatRate, bool realTime = false) =>
        Schedule(component, action, time, repeatRate, realTime);

    public static bool IsInvoking(this Component component, Action action) => Pending.ContainsKey((component, action));

    public static void CancelInvoke(this Component component, Action action)
    {
        if (Pending.Remove((component, action), out var call))
            call.Routine?.Stop();
    }

    private static void Schedule(Component component, Action action, float time, float? repeatRate, bool realTime)
    {
        if (component.IsInvoking(action))
            Debug.LogWarning($"Overriding enumerator for action '{action.Method.Name}'.");
        var call = new Call(component, action);
        call.Routine = component.StartRoutine(Run(call, time, repeatRate, realTime));
        Pending[call.Key] = call;
    }

    private static IEnumerator Run(Call call, float time, float? repeatRate, bool realTime)
    {
        try
        {
            yield return Routines.Utilities.YieldSeconds(time, realTime);
            while (repeatRate is { } seconds && Pending.ContainsKey(call.Key))
            {
                call.Key.Action();
                yield return Routines.Utilities.YieldSeconds(seconds, realTime);
            }
            if (Pending.Remove(call.Key))
                call.Key.Action();
        }
        finally
        {
            if (Pending.GetValueOrDefault(call.Key) == call)
                Pending.Remove(call.Key);
        }
    }

    private sealed class Call(Component owner, Action action)
    {
        public (Component Owner, Action Action) Key { get; } = (owner, action);

        public Routine? Routine { get; set; }
    }
}
