using System.Collections;

namespace Harborside.Game.Core;

/// <summary>
/// Requests the scene that follows this one: waits until no other change of scenes is running, then disables the input of this scene.
/// </summary>
public sealed class SceneLoader : Component
{
    private SceneRequest? _request;

    /// <summary>Can be called only once per scene.</summary>
    public void LoadScene(SceneRequest request)
    {
        if (_request != null)
        {
            Log.Error($"Requested scene \"{request.SceneName}\" while already waiting to load \"{_request.SceneName}\".");
            return;
        }
        _request = request;
        StartRoutine(LoadWhenFree(request));
    }

    private IEnumerator LoadWhenFree(SceneRequest request)
    {
        while (Loader.IsLoading)
            yield return null;
        Object.Scene!.ReceivesInput = false;
        Loader.LoadScene(request);
    }
}
