using System.Collections;

namespace Harborside.Game.Core;

/// <summary>Lets a scene ask for the next one: the request waits until the loader is free, then the scene's input is switched off.</summary>
public sealed class SceneLoader : Component
{
    private SceneRequest? _request;

    /// <summary>One request in the life of a scene, which ends with it.</summary>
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
        Object.Scene!.TakesInput = false;
        Loader.LoadScene(request);
    }
}
