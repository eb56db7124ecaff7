using System.Collections;

namespace Harborside.Game.Core;

/// <summary>A change of scenes: where it leads, what is shown meanwhile, and what else must be done on the way.</summary>
public abstract class SceneRequest
{
    /// <summary>The scene to load. It is asked for when the request's own work is done.</summary>
    public abstract string SceneName { get; }

    public abstract string LoaderSceneName { get; }

    /// <summary>How far the request's own work is, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Set however the work ended: the loader must never wait for ever.</summary>
    public bool HasCompleted { get; private set; }

    /// <summary>Sends for what takes a while, as long as the old scene is still seen.</summary>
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

/// <summary>A request that brings the model along to the scene it loads.</summary>
public interface IModelSceneRequest
{
    Model? Model { get; }
}
