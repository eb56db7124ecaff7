using System.Collections;

namespace Harborside.Engine;

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneLoad : IWait
{
    private static readonly TimeSpan WorkPerFrame = TimeSpan.FromMilliseconds(8);

    private readonly SceneBuilder _builder;

    internal SceneLoad(Scene scene, SceneBuilder builder)
    {
        Scene = scene;
        _builder = builder;
    }

    public Scene Scene { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>The exception that has stopped the loading. Routines that wait for the scene continue then, too.</summary>
    public Exception? Error { get; private set; }

    bool IWait.KeepWaiting => !IsDone;

    internal IEnumerator Run(Action<Scene> activate)
    {
        IEnumerator<float>? steps = null;
        do
            yield return null;
        while (ContinueBuilding(ref steps));
        steps?.Dispose();
        if (Error != null)
        {
            Scene.Unload();
            IsDone = true;
            yield break;
        }
        IsDone = true;
        activate(Scene);
    }

    // Continues while there is progress and time. A builder that must wait for something yields the same progress again.
    private bool ContinueBuilding(ref IEnumerator<float>? steps)
    {
        var clock = Application.Current.Clock;
        var start = clock.Running;
        try
        {
            steps ??= _builder(Scene).GetEnumerator();
            while (steps.MoveNext())
            {
                var isWaiting = steps.Current <= Progress;
                Progress = Math.Max(steps.Current, Progress);
                if (isWaiting || clock.Running - start > WorkPerFrame)
                    return true;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Error = exception;
        }
        return false;
    }
}
