using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The level of a building; a tap leads to its upgrades.</summary>
public sealed class BuildingLevelBalloon : ButtonGridTileIcon
{
    public required LevelLabelView LevelLabelView { get; init; }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(int level, Action onClicked)
    {
        LevelLabelView.Initialize(level);
        Initialize(onClicked);
    }
}
