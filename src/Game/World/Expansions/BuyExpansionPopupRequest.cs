using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>Offers a block of land.</summary>
public sealed class BuyExpansionPopupRequest(IExpansionBlock block) : PopupRequest
{
    public IExpansionBlock Block => block;

    public override bool IsValid => block.CanPurchase;

    public override object Subject => block;
}
