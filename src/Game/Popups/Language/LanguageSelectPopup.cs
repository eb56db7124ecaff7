using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>All languages but the present one, each by the name that its own people give it.</summary>
public sealed class LanguageSelectPopup : Popup<LanguageSelectPopupRequest>, IPopupTemplate
{
    private LanguageChoice? _choice;

    public override string AnalyticsScreenName => "language_select";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LanguageSelectPopup;

    public static Popup Create()
    {
        var popup = new LanguageSelectPopup();
        var present = Build.Heading(new UIText(Localization.CurrentCulture.NativeName)).Middle();
        var languages = LanguageChoice.GetOfferedCultures().Select(culture =>
        {
            var button = Build.Button(new UIText(culture.NativeName), Tone.Blue);
            button.Clicked += () => popup._choice?.Choose(culture);
            return button;
        });
        return popup.In(Build.Window(
            "menu.language",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Row(Build.Tight, Build.Icon("globe", 54), present).Centred(),
                Build.Grid(2, Build.Near, [.. languages])),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _choice = new LanguageChoice(
            stage.Model.Device.Settings, stage.Game.PopupManager, () => stage.SceneLoader.LoadScene(new GameSceneRequest(stage.Model)));
    }

    protected override void OnPopupOpen(LanguageSelectPopupRequest request)
    {
    }
}
