using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>A routine that can be started repeatedly, but runs only once at a time. It ends when its owner is destroyed.</summary>
public sealed class RestartableRoutine
{
    private readonly Func<IEnumerator, Routine?> _start;
    private readonly Func<IEnumerator> _getRoutine;
    private Routine? _routine;
    private object? _run;

    public RestartableRoutine(RoutineRunner runner, Func<IEnumerator> getRoutine)
        : this(runner.BeginRoutine, getRoutine)
    {
    }

    public RestartableRoutine(Component owner, Func<IEnumerator> getRoutine)
        : this(owner.StartRoutine, getRoutine)
    {
    }

    private RestartableRoutine(Func<IEnumerator, Routine?> start, Func<IEnumerator> getRoutine)
    {
        _start = start;
        _getRoutine = getRoutine;
    }

    public bool IsPlaying => _run != null;

    public void StartRoutine(bool restartIfPlaying)
    {
        if (IsPlaying && !restartIfPlaying)
            return;
        StopRoutine();
        var run = _run = new object();
        var routine = _start(Track(run));
        // The first step of the routine may already have stopped or restarted it.
        if (_run == run)
            _routine = routine;
        else
            routine?.Stop();
    }

    public void StopRoutine()
    {
        _run = null;
        _routine?.Stop();
    }

    /// <inheritdoc cref="StopRoutine"/>
    public void Release() => StopRoutine();

    private IEnumerator Track(object run)
    {
        try
        {
            yield return _getRoutine();
        }
        finally
        {
            if (_run == run)
                _run = null;
        }
    }
}
