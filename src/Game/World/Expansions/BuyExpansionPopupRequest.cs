using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>Opens the popup that offers an expansion block.</summary>
public sealed class BuyExpansionPopupRequest(IExpansionBlock block) : PopupRequest
{
    public IExpansionBlock Block => block;

    public override bool IsValid => block.CanPurchase;
}
