using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the reward of an expansion block as a picture on the land instead of a chest. It disappears when the player collects it.
/// </summary>
public sealed class ExpansionRewardView : GridTileView
{
    private readonly ExpansionChest _chest;
    private readonly BuildingParticles _fountain;

    public ExpansionRewardView(ExpansionChest chest, IsometricGridView grid)
        : base(chest, grid, chest.Properties.ViewAssetName)
    {
        (_chest, _fountain) = (chest, new BuildingParticles(Object, TownEffects.CoinFountain, chest.Area.Size));
        Listen(OnOpened, on => chest.OpenedEvent += on, on => chest.OpenedEvent -= on);
    }

    protected override bool CanHide => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_chest.IsOpen)
            OnOpened();
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        _fountain.SetSortingOrder(sortingOrder);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, IsometricGridView.Object, _chest.Area);
        base.OnGridObjectViewRemoved();
    }

    private void OnOpened()
    {
        AudioManager.PlayClip(Clip.ChestCollect);
        _fountain.Play();
        _chest.EarnRewardWithPopup();
    }
}
