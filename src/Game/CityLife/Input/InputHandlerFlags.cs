namespace Harborside.Game.CityLife;

/// <summary>The receivers of input that can be disabled.</summary>
[Flags]
public enum InputHandlerFlags
{
    None = 0,
    IslandCamera = 1,
    IslandInput = 2,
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
