using Harborside.Game.Backend;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Promotion;

/// <summary>A picture of another game, which leads to it.</summary>
public sealed class CrossPromoPopup : Popup<CrossPromoPopupRequest>, IPopupTemplate
{
    public required PromotedGame Picture { get; init; }

    public override string AnalyticsScreenName => "cross_promo";

    public static Popup Create()
    {
        var picture = new PromotedGame(width: 1100, height: 620);
        return new CrossPromoPopup { Picture = picture }.In(Build.Window("more_games", Tone.Blue, picture));
    }

    protected override void OnPopupOpen(CrossPromoPopupRequest request) => Picture.Show(request.CrossPromoAd);
}
