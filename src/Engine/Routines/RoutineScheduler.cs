using System.Collections;

namespace Harborside.Engine;

/// <summary>Resumes all routines, in the order in which they were started, each at most once per frame.</summary>
internal sealed class RoutineScheduler(Clock clock)
{
    private readonly List<Routine> _routines = [];

    public Routine Start(IEnumerator steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        if (owner != null)
            (owner.OwnRoutines ??= []).Add(routine);
        routine.Step(clock.Frame);
        if (routine.IsRunning)
            _routines.Add(routine);
        return routine;
    }

    public void Resume() => Resume(atEndOfFrame: false);

    public void ResumeAtEndOfFrame() => Resume(atEndOfFrame: true);

    private void Resume(bool atEndOfFrame)
    {
        var hasEnded = false;
        for (int index = 0, end = _routines.Count; index < end; index++)
        {
            var routine = _routines[index];
            if (routine.IsRunning && routine.WaitsForEndOfFrame == atEndOfFrame && (atEndOfFrame || routine.LastFrame < clock.Frame))
                routine.Step(clock.Frame);
            hasEnded |= !routine.IsRunning;
        }
        if (hasEnded)
            _routines.RemoveAll(static routine => !routine.IsRunning);
    }
}
