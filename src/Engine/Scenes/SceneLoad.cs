using System.Collections;

namespace Harborside.Engine;

/// <summary>A scene that is being loaded. Its progress stops at 0.9 until the scene may be activated.</summary>
public sealed class SceneLoad : IWait
{
    private const float ReadyProgress = 0.9f;
    private static readonly TimeSpan WorkPerFrame = TimeSpan.FromMilliseconds(8);

    private readonly SceneBuilder _builder;

    internal SceneLoad(Scene scene, SceneBuilder builder)
    {
        Scene = scene;
        _builder = builder;
    }

    public Scene Scene { get; }

    public float Progress { get; private set; }

    /// <summary>Whether the scene is activated as soon as it is ready. Set it to false before that, to choose the time yourself.</summary>
    public bool MayActivate { get; set; } = true;

    public bool IsReady => Progress >= ReadyProgress;

    public bool IsDone { get; private set; }

    /// <summary>The exception that has stopped the loading. Routines that wait for the scene continue then, too.</summary>
    public Exception? Error { get; private set; }

    bool IWait.KeepWaiting => !IsDone;

    internal event Action<Scene>? Finished;

    internal IEnumerator Run()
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
        Progress = ReadyProgress;
        while (!MayActivate)
            yield return null;
        Progress = 1;
        IsDone = true;
        Finished?.Invoke(Scene);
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
                var progress = steps.Current * ReadyProgress;
                var isWaiting = progress <= Progress;
                Progress = Math.Clamp(progress, Progress, ReadyProgress - 0.01f);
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
