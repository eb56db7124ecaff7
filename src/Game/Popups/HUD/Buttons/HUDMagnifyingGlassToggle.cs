using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Hides the town, so that the player sees the ground.</summary>
public sealed class HUDMagnifyingGlassToggle : ToggleButton
{
    protected override bool IsToggleEnabled => IsometricGridView.TilesHidden;

    protected override void PerformToggle() => IsometricGridView.TilesHidden = !IsometricGridView.TilesHidden;

    protected override void OnCreated()
    {
        base.OnCreated();
        IsometricGridView.TilesHiddenChangedEvent += OnTilesHiddenChanged;
    }

    protected override void OnDestroyed() => IsometricGridView.TilesHiddenChangedEvent -= OnTilesHiddenChanged;

    private void OnTilesHiddenChanged(bool areHidden) => UpdateToggle();
}
