using System.Collections;

namespace Harborside.Game.Core;

/// <summary>A change of scenes: the new scene, the loader scene that covers the screen meanwhile, and the work to do in between.</summary>
public abstract class SceneRequest
{
    /// <summary>The scene to load. Read after the work of the request has ended, because it can depend on the result.</summary>
    public abstract string SceneName { get; }

    public abstract string LoaderSceneName { get; }

    /// <summary>The progress of the request's work, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Whether the work has ended. Also true after an exception, so that the loader never waits forever.</summary>
    public bool HasCompleted { get; private set; }

    /// <summary>Starts to load things that take long, while the old scene is still visible.</summary>
    public virtual void Prepare()
    {
    }

    public IEnumerator LoadRoutine()
    {
        try
        {
            yield return LoadDuringSceneSwitch();
        }
        finally
        {
            HasCompleted = true;
            Progress = 1;
        }
    }

    protected abstract IEnumerator LoadDuringSceneSwitch();

    protected void UpdateProgress(int completed, int total) => Progress = Math.Clamp(completed / (float)total, 0, 1);
}

/// <summary>A request that passes the model to the new scene.</summary>
public interface IModelSceneRequest
{
    Model? Model { get; }
}
