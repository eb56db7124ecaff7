using Harborside.Game.Backend;
using Harborside.Game.Popups;

namespace Harborside.Game.Promotion;

/// <summary>Shows an ad for another game.</summary>
public sealed class CrossPromoPopupRequest(CrossPromoAd ad, Action onClosed) : PopupRequest
{
    public CrossPromoAd CrossPromoAd => ad;

    public override bool IsValid => ad.IsValid;

    public override void End() => onClosed();
}
