using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows a prize that is no chest: it lies on its land for all to see, until the player takes it home.</summary>
public sealed class ExpansionPrizeView : GridTileView
{
    private ExpansionChest _chest = null!;

    public required BuildingParticles Fountain { get; init; }

    protected override bool CanHide => false;

    public static ExpansionPrizeView Create(string picture)
    {
        var root = new SceneObject(picture);
        return root.Add(new ExpansionPrizeView
        {
            RendererGroup = GridObjectRendererGroup.CreateTappable(root, picture),
            Fountain = BuildingParticles.Create(root, TownEffects.CoinFountain),
        });
    }

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _chest = (ExpansionChest)gridTile;
        Fountain.Initialize(gridTile.Area.Size);
        _chest.OpenedEvent += OnOpened;
        if (_chest.IsOpen)
            OnOpened();
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        Fountain.SetSortingOrder(sortingOrder);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, IsometricGridView.Object, _chest.Area);
        base.OnGridObjectViewRemoved();
    }

    protected override void OnDestroyed()
    {
        _chest?.OpenedEvent -= OnOpened;
        base.OnDestroyed();
    }

    private void OnOpened()
    {
        AudioManager.PlayClip(Clip.ChestCollect);
        Fountain.Play();
        _chest.EarnRewardWithPopup();
    }
}
