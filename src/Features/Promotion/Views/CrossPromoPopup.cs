using Harborside.Game.Backend;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Promotion;

/// <summary>Shows an ad for another game. A click on the picture leads to that game.</summary>
public sealed class CrossPromoPopup : Popup<CrossPromoPopupRequest>
{
    private readonly PromotedGame _picture = new(width: 1100, height: 620);

    public CrossPromoPopup() => this.In(Build.PopupFrame("more_games", Tone.Blue, _picture));

    public override string AnalyticsScreenName => "cross_promo";

    protected override void OnPopupOpen(CrossPromoPopupRequest request) => _picture.Show(request.CrossPromoAd);
}
