using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A button with the name of a language in that language. Switches to it after a confirmation.</summary>
internal sealed class LanguageSelectButtonView
{
    private readonly GameStage _stage;
    private readonly Culture _culture;

    public LanguageSelectButtonView(GameStage stage, Culture culture)
    {
        (_stage, _culture) = (stage, culture);
        Button = Build.Button(new UIText(culture.NativeName), Tone.Blue);
        Button.Clicked += OnClicked;
    }

    public QVBButton Button { get; }

    private void OnClicked() => _stage.Game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("language_confirm")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("confirmspend.sure"), Localization.Key("title.switch_to_this_language"))
        .SetBody2(_culture.NativeName)
        .SetLeftButton(Localization.Key("ok"), OnLanguageConfirmed)
        .SetRightCancelButton());

    private void OnLanguageConfirmed()
    {
        _stage.Model.Device.Settings.SwitchLanguage(_culture, logAnalytics: true);
        _stage.Model.StorageController.SaveSoon();

        // Some languages mirror the whole layout.
        _stage.SceneLoader.LoadScene(new GameSceneRequest(_stage.Model));
    }
}
