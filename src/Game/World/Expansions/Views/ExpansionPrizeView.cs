using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a prize that is no chest: it lies on its land for all to see, until the player takes it home.</summary>
public sealed class ExpansionPrizeView : GridTileView
{
    private readonly ExpansionChest _chest;
    private readonly BuildingParticles _fountain;

    public ExpansionPrizeView(ExpansionChest chest)
    {
        _chest = chest;
        var root = new SceneObject(chest.Properties.ViewAssetName);
        RendererGroup = GridObjectRendererGroup.CreateTappable(root, chest.Properties.ViewAssetName);
        _fountain = BuildingParticles.Create(root, TownEffects.CoinFountain);
        root.Add(this);
    }

    protected override bool CanHide => false;

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _fountain.Initialize(gridTile.Area.Size);
        Listen(OnOpened, on => _chest.OpenedEvent += on, on => _chest.OpenedEvent -= on);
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
