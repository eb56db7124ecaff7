using Harborside.Game.Backend;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Promotion;

/// <summary>Shows an ad for another game. A click on the picture leads to that game.</summary>
public sealed class CrossPromoPopup : Popup<CrossPromoPopupRequest>
{
    private const float Frame = 100;

    // Higher pictures don't fit between the upper and the lower edge of a wide screen.
    private readonly PromotedGame _picture = new(maxWidth: 1500, maxHeight: 820);

    public CrossPromoPopup() => this.In(Build.PopupFrame("more_games", Tone.Blue, _picture));

    public override string AnalyticsScreenName => "cross_promo";

    protected override void OnPopupOpen(CrossPromoPopupRequest request)
    {
        _picture.Show(request.CrossPromoAd);
        Window!.Wide(Math.Max(Build.Narrow, _picture.Size.X + Frame));
    }
}
