using System.Collections;

namespace Harborside.Engine;

/// <summary>
/// A coroutine: a method that runs over many frames. <c>yield return null</c> waits for the next frame, an <see cref="IWait"/> until it has
/// ended, another iterator until it has run to its end. A routine can also wait for another one.
/// </summary>
public sealed class Routine : IWait
{
    private readonly Stack<IEnumerator> _steps = new(2);
    private readonly Component? _owner;
    private IWait? _wait;
    private bool _isStepping;

    internal Routine(IEnumerator steps, Component? owner)
    {
        _steps.Push(steps);
        _owner = owner;
    }

    public bool IsRunning { get; private set; } = true;

    bool IWait.KeepWaiting => IsRunning;

    internal long LastFrame { get; private set; }

    internal bool WaitsForEndOfFrame => _wait is WaitForEndOfFrame;

    /// <summary>Ends the routine where it is. Its <c>finally</c> blocks run, the innermost first.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        _owner?.OwnRoutines?.Remove(this);
        // An iterator can't be disposed during its own step, so <c>Step</c> does it afterwards.
        if (!_isStepping)
            Dispose();
    }

    internal void Step(long frame)
    {
        LastFrame = frame;
        _isStepping = true;
        try
        {
            if (_wait is not { KeepWaiting: true })
            {
                _wait = null;
                Continue();
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Stop();
        }
        _isStepping = false;
        if (!IsRunning)
            Dispose();
    }

    private void Continue()
    {
        while (IsRunning)
        {
            var current = _steps.Peek();
            if (!current.MoveNext())
            {
                (_steps.Pop() as IDisposable)?.Dispose();
                if (_steps.Count == 0)
                    Stop();
                continue;
            }
            switch (current.Current)
            {
                case null:
                    return;
                case IWait wait:
                    _wait = wait;
                    return;
                case IEnumerator nested:
                    _steps.Push(nested);
                    break;
                case var other:
                    throw new InvalidOperationException($"[Routine] Can't wait for a {other.GetType().Name}");
            }
        }
    }

    private void Dispose()
    {
        while (_steps.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
