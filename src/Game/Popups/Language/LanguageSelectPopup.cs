using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>The player chooses another language during the game.</summary>
public sealed class LanguageSelectPopup : Popup<LanguageSelectPopupRequest>, IPopupTemplate
{
    private LanguageChoice? _choice;

    public override string AnalyticsScreenName => "language_select";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LanguageSelectPopup;

    public static Popup Create()
    {
        var popup = new LanguageSelectPopup();
        return popup.In(LanguageWindow.Create(culture => popup._choice?.Choose(culture)));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _choice = new LanguageChoice(
            stage.Model.Device.Settings, stage.Game.PopupManager.RequestInActiveSequence,
            () => stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model)));
    }

    protected override void OnPopupOpen(LanguageSelectPopupRequest request)
    {
    }
}
