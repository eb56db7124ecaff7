using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Lets the player choose one of the other languages whose characters this computer can show.</summary>
public sealed class LanguageSelectPopup : Popup<LanguageSelectPopupRequest>
{
    public LanguageSelectPopup(GameStage stage)
    {
        var present = Localization.CurrentCulture;
        var others = Localization.AvailableCultures.Where(culture => culture != present && culture.CanBeShown);
        var grid = Build.Grid(2, Build.Near, [.. others.Select(culture => new LanguageSelectButtonView(stage, culture).Button)]);
        grid.CentresLastRow = true;
        var name = Build.Heading(new UIText(present.NativeName)).Middle();
        this.In(Build.PopupFrame(
            "menu.language", Tone.Blue, Build.Column(Build.Far, Build.Row(Build.Tight, Build.Icon("globe", 54), name).Centred(), grid), width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "language_select";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.LanguageSelectPopup;

    protected override void OnPopupOpen(LanguageSelectPopupRequest request)
    {
    }
}
