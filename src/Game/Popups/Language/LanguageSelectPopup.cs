using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Lets the player choose another language during the game.</summary>
public sealed class LanguageSelectPopup : Popup<LanguageSelectPopupRequest>
{
    public LanguageSelectPopup(GameStage stage)
    {
        var choice = new LanguageChoice(
            stage.Model.Device.Settings, stage.Game.PopupManager.RequestInActiveSequence,
            () => stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model)));
        this.In(LanguageList.Create(choice.Choose));
    }

    public override string AnalyticsScreenName => "language_select";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LanguageSelectPopup;

    protected override void OnPopupOpen(LanguageSelectPopupRequest request)
    {
    }
}
