using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class BurningBuildingsEventView(GameStage stage) : BaseFriendEmergenciesView<BurningBuildingsEvent>(stage), IGameView
{
    public static int Order => 120;

    protected override FriendEmergencyLook Look { get; } = new("burning_buildings_title", "burning_buildings_description", "bucket", "kettle");

    protected override MusicScene Music => MusicScene.BurningBuildings;

    protected override string ScreenName => "burning_buildings";

    protected override InputDisableRequest PlayingInput { get; } =
        new(InputDisableRequestSource.BurningBuildingsEvent, InputHandlerFlags.BurningBuildingsIslandInput);

    protected override InputDisableRequest StartedInput { get; } = new(InputDisableRequestSource.BurningBuildingsIsland, InputHandlerFlags.None);

    public static void Add(GameStage stage) => stage.World.Add(new BurningBuildingsEventView(stage));

    protected override void OnIslandShown(BurningBuildingsEvent emergency, BaseIslandView island)
    {
        foreach (var fire in emergency.Fires)
        {
            if (island.IsometricGridView.GetGridObjectView(fire.Building) is GridTileView building)
                BurningBuildingView.Create(building, fire, island.OverlayManager);
        }
    }

    protected override void OnShow(BurningBuildingsEvent emergency, FriendEmergencyPanel panel) =>
        panel.Clock.StartTimer(emergency.EventEndTime, (int)emergency.TimedProperties.EventPlayDurationSeconds);
}
