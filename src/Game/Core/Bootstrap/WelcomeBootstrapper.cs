using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Connects the title screen to the model. After a start that failed there is none, and the player can try again.</summary>
internal sealed class WelcomeBootstrapper : Component
{
    private const string AnalyticsScreenName = "welcome_scene";

    public required WelcomeView WelcomeView { get; init; }

    public required WelcomeScenePopupManagerView PopupManagerView { get; init; }

    public required BackButtonHandlerViewWelcome BackButtonHandler { get; init; }

    public required SceneLoader SceneLoader { get; init; }

    public required AutoSaver AutoSaver { get; init; }

    protected override void OnCreated() => ScreenView.PushScreenView(AnalyticsScreenName);

    protected override void OnDestroyed() => ScreenView.PopScreenView(AnalyticsScreenName);

    protected override void OnFirstFrame()
    {
        if (Loader.LastSceneRequest is not LoadModelSceneRequest { Model: var model })
        {
            Log.Error("Scene was not loaded using Scene Loader!");
            return;
        }
        if (model != null)
        {
            AutoSaver.Initialize(model.StorageController);
            Object.Add(new CloudSaveResolver()).Initialize(model);
        }
        PopupManagerView.Initialize(model, SceneLoader);
        WelcomeView.Initialize(model, SceneLoader, PopupManagerView);
        BackButtonHandler.Initialize(model?.GameQuitter ?? new GameQuitter(), PopupManagerView);
        AudioManager.RequestPlayMusic(MusicScene.Welcome);
        if (ExceptionReporter.TakeFreshReport() is { } report)
        {
            PopupManagerView.ShowCrashReport(report);
            ExceptionReporter.Send(report);
        }
    }
}
