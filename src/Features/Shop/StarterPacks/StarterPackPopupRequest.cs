using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

public sealed class StarterPackPopupRequest(StarterPack starterPack) : PopupRequest(PopupDismissableType.BackButton)
{
    public StarterPack StarterPack => starterPack;

    public override bool IsValid => starterPack.CanBeShown;
}
