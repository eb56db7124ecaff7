using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Lets the player click expansions that are for sale.</summary>
public sealed class ExpansionManagerView : Component, IIslandPointerHandler
{
    private readonly IExpansionManager<IExpansionBlock> _expansionManager;
    private readonly IsometricGridView _isometricGridView;
    private readonly IslandInput _islandInput;

    public ExpansionManagerView(IExpansionManager<IExpansionBlock> expansionManager, IsometricGridView isometricGridView, IslandInput islandInput)
    {
        _expansionManager = expansionManager;
        _isometricGridView = isometricGridView;
        _islandInput = islandInput;
        islandInput.RegisterPointerHandler(this);
        Listen(OnExpansionUnlocked, on => expansionManager.ExpansionUnlockedEvent += on, on => expansionManager.ExpansionUnlockedEvent -= on);
    }

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.ExpansionManager;

    public bool AllowWhileBlocked => false;

    public bool HandlePointerClick(Pointer pointer)
    {
        // A chest handles the click itself, and offers the expansion if it is still locked.
        var tile = _isometricGridView.FindTile(pointer.Current);
        return pointer.Button is PointerButton.Left
            && _isometricGridView.IsometricGrid.GetGridObject(tile) is not ExpansionChest
            && _expansionManager.GetBlockForWorldIndex(tile) is { } block
            && block.BuildableIndices.Contains(tile) && block.OnPressed();
    }

    public bool HandlePointerDown(Pointer pointer) => false;

    public bool HandlePointerUp(Pointer pointer) => false;

    public bool HandleDrag(Pointer pointer) => false;

    protected override void OnDestroyed() => _islandInput.UnregisterPointerHandler(this);

    // Celebrates only bought expansions. Those that are unlocked automatically have no valid amount.
    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent)
    {
        if (!spent.IsValid || !IsLive)
            return;
        AudioManager.PlayClip(Clip.SuccesPling);
        BuildingParticles.PlayOnce(TownEffects.NewLand, _isometricGridView.Object, block.GridArea);
    }
}
