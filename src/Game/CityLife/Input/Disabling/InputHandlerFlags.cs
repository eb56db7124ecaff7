namespace Harborside.Game.CityLife;

/// <summary>What can be kept from the player's fingers, one by one.</summary>
[Flags]
public enum InputHandlerFlags
{
    None = 0,
    IslandCamera = 1,
    IslandInput = 2,

    /// <summary>Taps on balloons and icons above the tiles.</summary>
    IslandOverlayInteraction = 4,
    WorldMapCamera = 8,
    WorldMapInput = 16,
    WorldMapOverlayInteraction = 32,
    CatchingCrooksIslandInput = 64,
    DefaultHUD = 128,
    EventIslandHUD = 256,
    Popups = 512,
    IslandOverlayVisibility = 1024,
    WorldMapOverlayVisibility = 2048,
    TrafficTurmoilIslandInput = 4096,
    BurningBuildingsIslandInput = 8192,

    IslandTutorial = IslandCamera | IslandInput | IslandOverlayInteraction,
    IslandOverlay = IslandOverlayInteraction | IslandOverlayVisibility,
    Island = IslandTutorial | IslandOverlayVisibility,
    WorldMapOverlay = WorldMapOverlayInteraction | WorldMapOverlayVisibility,
    WorldMap = WorldMapCamera | WorldMapInput | WorldMapOverlay,
    IslandAndWorldMap = Island | WorldMap,
    HUD = DefaultHUD | EventIslandHUD,
    All = -1,
}
