using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The level of a building.</summary>
public sealed class BuildingLevelBalloon : GridTileIcon
{
    public required LevelLabelView LevelLabelView { get; init; }

    public override bool ShowWhileTilesHidden => true;

    public void Initialize(int level) => LevelLabelView.Initialize(level);
}
