using Harborside.Game.Backend;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>Connects the title screen to the model. If the start has failed, there is no model, and the player can try again.</summary>
internal sealed class WelcomeBootstrapper : Component
{
    private const string AnalyticsScreenName = "welcome_scene";

    private readonly WelcomeView _view;
    private readonly WelcomeScenePopupManagerView _popups;
    private readonly BackButtonHandlerViewWelcome _backButton;
    private readonly SceneLoader _sceneLoader;
    private readonly AutoSaver _autoSaver;

    public WelcomeBootstrapper(SceneObject screen)
    {
        (_view, _popups) = (new WelcomeView(screen), new WelcomeScenePopupManagerView(screen));
        _backButton = screen.Add(new BackButtonHandlerViewWelcome());
        (_sceneLoader, _autoSaver) = (screen.Add(new SceneLoader()), screen.Add(new AutoSaver()));
        screen.Add(this);
    }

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
            _autoSaver.Initialize(model.StorageController);
            Object.Add(new WelcomeSceneCloudSaveResolver(model));
            Object.Add(new BackdropPerformanceView(model.Game!));
        }
        _popups.Initialize(model, _sceneLoader);
        _view.Initialize(model, _sceneLoader, _popups);
        _backButton.Initialize(model?.GameQuitter ?? new GameQuitter(), _popups);
        AudioManager.RequestPlayMusic(MusicScene.Welcome);
        if (ExceptionReporter.TakeFreshReport() is { } report)
        {
            _popups.ShowCrashReport(report);
            ExceptionReporter.Send(report);
        }
    }
}
