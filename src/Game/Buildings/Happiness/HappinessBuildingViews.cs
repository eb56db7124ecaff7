using Harborside.Game.World;

namespace Harborside.Game.Buildings;

public sealed class CommunityBuildingView(BuildingViewParts parts) : BuildingView(parts), IGridTileViewTemplate<CommunityBuilding>
{
    protected override Colour UnderlayColor => new(0.94f, 0.77f, 0, 0.7f);

    public static GridTileView Create(IGridObject tile) => BuildingViewTemplate.Create(tile, parts => new CommunityBuildingView(parts));
}

/// <summary>Shows decorations of all kinds.</summary>
public sealed class DecorationBuildingView(BuildingViewParts parts) : BuildingView(parts), IGridTileViewTemplate<DecorationBuilding>, IGridTileViewTemplate<RareDecorationBuilding>
{
    protected override Colour UnderlayColor => new(0.6f, 0.3f, 0.2f, 0.7f);

    public static GridTileView Create(IGridObject tile) => BuildingViewTemplate.Create(tile, parts => new DecorationBuildingView(parts));
}
