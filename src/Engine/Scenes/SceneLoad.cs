using System.Collections;

namespace Harborside.Engine;

/// <summary>A scene on its way. It stops at 0.9 until it is allowed to come to life.</summary>
public sealed class SceneLoad : IWait
{
    private const float ReadyProgress = 0.9f;
    private static readonly TimeSpan WorkPerFrame = TimeSpan.FromMilliseconds(8);

    private readonly SceneRecipe _recipe;

    internal SceneLoad(Scene scene, SceneRecipe recipe)
    {
        Scene = scene;
        _recipe = recipe;
    }

    public Scene Scene { get; }

    public float Progress { get; private set; }

    /// <summary>Switch this off before the scene is ready to decide when it appears.</summary>
    public bool MayActivate { get; set; } = true;

    public bool IsReady => Progress >= ReadyProgress;

    public bool IsDone { get; private set; }

    /// <summary>Whether building the scene failed; the wait is over then too.</summary>
    public Exception? Error { get; private set; }

    bool IWait.KeepWaiting => !IsDone;

    internal event Action<Scene>? Finished;

    internal IEnumerator Run()
    {
        IEnumerator<float>? steps = null;
        do
            yield return null;
        while (BuildOn(ref steps));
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

    // Goes on while there is progress and time; a recipe that waits for something yields the same progress again.
    private bool BuildOn(ref IEnumerator<float>? steps)
    {
        var clock = Application.Current.Clock;
        var start = clock.Running;
        try
        {
            steps ??= _recipe(Scene).GetEnumerator();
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
