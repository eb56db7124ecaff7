namespace Harborside.Game.Buildings;

public sealed class CommunityBuildingView(BuildingViewParts parts) : BuildingView(parts)
{
    protected override Colour UnderlayColor => new(0.94f, 0.77f, 0, 0.7f);
}

/// <summary>Shows decorations of all kinds.</summary>
public sealed class DecorationBuildingView(BuildingViewParts parts) : BuildingView(parts)
{
    protected override Colour UnderlayColor => new(0.6f, 0.3f, 0.2f, 0.7f);
}
