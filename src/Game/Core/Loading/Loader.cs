using System.Collections;

namespace Harborside.Game.Core;

/// <summary>
/// Stands in a loader scene and carries out one change of scenes behind its picture: the old scenes go, the request does its work, the
/// new scene comes. There is one change at a time in the whole game.
/// </summary>
public abstract class Loader : Component
{
    private const float RequestShare = 0.4f;
    private const float SecondsOfFirstSight = 2;

    /// <summary>The request that runs or ran last. New scenes find their model in it.</summary>
    public static SceneRequest? LastSceneRequest => LastChange.Request;

    public static bool IsLoading => LastChange.IsRunning;

    /// <summary>Whether there is anything to cover: at the start there isn't.</summary>
    protected static bool HasOldScenes => LastChange.OldScenes.Length > 0;

    private static Change LastChange => Application.Current.Own<Change>();

    /// <summary>Begins a change. It is refused, and lost, while another one runs.</summary>
    public static void LoadScene(SceneRequest request)
    {
        if (IsLoading)
        {
            Log.Error($"Requested scene '{request.SceneName}' while '{LastSceneRequest?.SceneName}' is being loaded.");
            return;
        }
        var (scenes, change) = (Application.Current.Scenes, LastChange);
        (change.Request, change.OldScenes, change.IsRunning) = (request, [.. scenes.All], true);
        FPSLimiter.Initialize();
        Application.TidyUpLater();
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

    // Their garbage can wait: a town is seen through opening clouds first, which takes all cores.
    private static IEnumerator LeaveOldScenes()
    {
        yield return new WaitRealSeconds(SecondsOfFirstSight);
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
