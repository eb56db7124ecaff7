using System.Collections;

namespace Harborside.Game.Core;

/// <summary>
/// Performs a change of scenes from a loader scene, which covers the screen: unloads the old scenes, runs the work of the request, and
/// loads the new scene. Only one change can run at a time.
/// </summary>
public abstract class Loader : Component
{
    private const float RequestShare = 0.4f;
    private const float SecondsBeforeCleanup = 2;

    /// <summary>The current or last request. New scenes take the model from it.</summary>
    public static SceneRequest? LastSceneRequest => LastChange.Request;

    public static bool IsLoading => LastChange.IsRunning;

    /// <summary>Whether there are old scenes to cover. False at the start of the program.</summary>
    protected static bool HasOldScenes => LastChange.OldScenes.Length > 0;

    private static Change LastChange => Application.Current.GetSingleton<Change>();

    /// <summary>Starts a change of scenes. While another change is running, the request is ignored and an error is logged.</summary>
    public static void LoadScene(SceneRequest request)
    {
        if (IsLoading)
        {
            Log.Error($"Requested scene '{request.SceneName}' while '{LastSceneRequest?.SceneName}' is being loaded.");
            return;
        }
        var (scenes, change) = (Application.Current.Scenes, LastChange);
        change.Request = request;
        change.OldScenes = [.. scenes.All];
        change.IsRunning = true;
        FPSLimiter.Initialize();
        Application.PostponeGarbageCollection();
        request.Prepare();
        scenes.Load(request.LoaderSceneName);
    }

    protected override void OnFirstFrame()
    {
        if (LastSceneRequest != null)
            StartRoutine(Load(LastSceneRequest));
    }

    protected virtual void OnStartIntro()
    {
    }

    /// <summary>Covers the old scenes.</summary>
    protected virtual IEnumerator DoIntroAnimation()
    {
        yield break;
    }

    protected virtual void OnStartOutro()
    {
    }

    /// <summary>Reveals the new scene.</summary>
    protected virtual IEnumerator DoOutroAnimation()
    {
        yield break;
    }

    protected virtual void SetProgress(float progress)
    {
    }

    private IEnumerator Load(SceneRequest request)
    {
        var scenes = Application.Current.Scenes;
        SetProgress(0);
        OnStartIntro();
        yield return DoIntroAnimation();
        UnloadOldScenes(scenes);

        StartRoutine(request.LoadRoutine());
        while (!request.HasCompleted)
        {
            SetProgress(request.Progress * RequestShare);
            yield return null;
        }

        var load = scenes.Load(request.SceneName);
        while (!load.IsDone)
        {
            SetProgress((load.Progress * (1 - RequestShare)) + RequestShare);
            yield return null;
        }
        SetProgress(1);
        scenes.Active = load.Scene;
        OnStartOutro();
        yield return DoOutroAnimation();
        LastChange.IsRunning = false;
        FPSLimiter.Initialize();
        scenes.Unload(Object.Scene!);
        Application.Current.PrepareToLeave();
        Application.Current.StartRoutine(LeaveOldScenes());
    }

    // Waits before releasing the memory of the old scenes, because the opening clouds and the first view of the town already need all
    // processor cores.
    private static IEnumerator LeaveOldScenes()
    {
        yield return new WaitRealSeconds(SecondsBeforeCleanup);
        if (!IsLoading)
            Application.Current.LeavePlace();
    }

    private static void UnloadOldScenes(Scenes scenes)
    {
        foreach (var scene in LastChange.OldScenes.Reverse())
        {
            if (scene.IsLoaded)
                scenes.Unload(scene);
            else
                Log.Error($"Tried to unload scene '{scene.Name}', but it is invalid!");
        }
        LastChange.OldScenes = [];
    }

    private sealed class Change
    {
        public SceneRequest? Request { get; set; }

        public Scene[] OldScenes { get; set; } = [];

        public bool IsRunning { get; set; }
    }
}
