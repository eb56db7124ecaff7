using System.Numerics;

namespace Harborside.Game.World;

/// <summary>The positions of everything on the world map, in units from its centre, with y upwards.</summary>
internal static class WorldMapLayout
{
    public static readonly Rect CameraBounds = Between(-1380, -780, 1380, 780);

    /// <summary>Larger than the part of the map that any window shows.</summary>
    public static readonly Rect CloudBounds = Between(-2400, -1300, 2400, 1300);

    public static readonly IReadOnlyList<MapIsland> Islands =
    [
        new(IslandId.IslandA, new(-20, -20), Sign: new(-20, -215), Between(-450, -230, 420, 240)),
        new(IslandId.IslandB, new(-575, -275), Sign: new(-575, -430), Between(-1040, -570, -240, -60)),
        new(IslandId.IslandC, new(570, -275), Sign: new(570, -400), Between(250, -570, 1040, -60)),
        new(IslandId.IslandD, new(540, 220), Sign: new(540, 40), Between(240, 20, 1040, 670)),
        new(IslandId.IslandE, new(-565, 240), Sign: new(-565, 110), Between(-1040, 80, -230, 670)),
    ];

    public static readonly IReadOnlyList<MapConnection> Connections =
    [
        new(PortalBuildingType.Port, IslandId.IslandB, new(-200, -152), new(-338, -236), 0.2f)
        {
            Route = new(new(-222, -162), new(-250, -236), new(-322, -246)),
        },
        new(PortalBuildingType.CruiseShipPlatform, IslandId.IslandC, new(196, -150), new(312, -256), 0.18f)
        {
            Route = new(new(180, -164), new(190, -256), new(282, -262)),
        },
        new(PortalBuildingType.Airport, IslandId.IslandD, new(272, -26), new(352, 196), 0.28f)
        {
            Route = new(new(262, -8), new(330, 110), new(342, 214)),
        },
        new(PortalBuildingType.HelicopterPlatform, IslandId.IslandE, new(-200, 40), new(-424, 172), 0.28f)
        {
            Route = new(new(-200, 52), new(-300, 150), new(-424, 184)),
        },
    ];

    /// <summary>The position of the smoke above the volcano.</summary>
    public static readonly Vector2 Crater = new(547, 372);

    /// <summary>The position of the whale, in the open sea between the islands.</summary>
    public static readonly Vector2 Whale = new(100, -330);

    /// <summary>The front corner of the trader's place, a jetty at the beach.</summary>
    public static readonly Vector2 Trader = new(-268, -99);

    /// <summary>The areas between the islands, which are never covered by clouds.</summary>
    public static readonly IReadOnlyList<Rect> OpenSea = [Between(-230, 240, 240, 560), Between(-240, -540, 250, -230)];

    // The part of the sea that the picture of the water depth covers. The sea around it is deep.
    private static readonly Rect Depths = Between(-1280, -750, 1280, 750);

    public static Vertex[] BuildSea()
    {
        var area = CloudBounds.Grow(1000);
        return [Corner(area.X, area.Y), Corner(area.X, area.Top), Corner(area.Right, area.Top), Corner(area.Right, area.Y)];

        static Vertex Corner(float x, float y) =>
            new(new Vector2(x, y), (new Vector2(x, y) - Depths.Min) / Depths.Size, uint.MaxValue);
    }

    private static Rect Between(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);
}

/// <param name="Clouds">The area that clouds cover until the island is visible.</param>
internal sealed record MapIsland(IslandId Id, Vector2 Place, Vector2 Sign, Rect Clouds);

/// <summary>The connection between the first island and another one.</summary>
/// <param name="Here">The front corner of the portal on the first island.</param>
/// <param name="There">The front corner of the portal on the other island.</param>
/// <param name="Scale">The size of the vehicle, relative to that on an island.</param>
internal sealed record MapConnection(PortalBuildingType Portal, IslandId To, Vector2 Here, Vector2 There, float Scale)
{
    public required WorldMapRoute Route { get; init; }
}
