using Harborside.Game.World;

namespace Harborside.Game.Buildings;

public sealed class CommunityBuildingView(Building building, IsometricGridView grid)
    : BuildingView(building, grid), IGridTileViewTemplate<CommunityBuilding>
{
    protected override Colour UnderlayColor => new(0.94f, 0.77f, 0, 0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new CommunityBuildingView((Building)tile, grid);
}

/// <summary>The view of normal and rare decorations.</summary>
public sealed class DecorationBuildingView(Building building, IsometricGridView grid)
    : BuildingView(building, grid), IGridTileViewTemplate<DecorationBuilding>, IGridTileViewTemplate<RareDecorationBuilding>
{
    protected override Colour UnderlayColor => new(0.6f, 0.3f, 0.2f, 0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new DecorationBuildingView((Building)tile, grid);
}
