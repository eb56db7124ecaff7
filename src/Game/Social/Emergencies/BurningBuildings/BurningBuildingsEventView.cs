using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class BurningBuildingsEventView(GameStage stage) : BaseFriendEmergenciesView<BurningBuildingsEvent>(stage), IGameView
{
    private const string Evening = "fireNight";

    // For the panel and the buckets, in units of the island.
    private const float RoomAbove = 180, RoomBeside = 80;

    private readonly List<BurningBuildingView> _fires = [];
    private BaseIslandView? _island;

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
        _island = island;
        _fires.Clear();
        island.WeatherManagerView.Stage(Evening);
        foreach (var fire in emergency.Fires)
        {
            if (island.IsometricGridView.GetGridObjectView(fire.Building) is GridTileView building)
                _fires.Add(BurningBuildingView.Create(building, fire, emergency.RewardPerExtinguishedBuilding, island.OverlayManager));
        }
        AudioManager.PlayClip(Clip.BurningBuildingsSiren);
        LookAtFires(island);
    }

    protected override void OnShow(BurningBuildingsEvent emergency, FriendEmergencyPanel panel)
    {
        panel.Clock.StartTimer(emergency.EventEndTime, (int)emergency.TimedProperties.EventPlayDurationSeconds);
        foreach (var fire in emergency.Fires)
            BurningBuildingsScoreItemView.Create(fire).Object.SetParent(panel.Score.Object);
        _fires.ForEach(fire => fire.ShowBucket());
    }

    protected override void OnHide(BurningBuildingsEvent emergency) => _fires.ForEach(fire => fire.HideBucket());

    protected override void OnEnded()
    {
        if (!_island.Exists())
            return;
        _island.WeatherManagerView.Stage(null);
        _fires.ForEach(fire => fire.PutOut());
    }

    // All of them, if that is possible without a telescope.
    private void LookAtFires(BaseIslandView island)
    {
        if (_fires.Count == 0)
            return;
        var places = _fires.ConvertAll(fire => new Vector2(fire.Transform.WorldPosition.X, fire.Transform.WorldPosition.Y));
        var area = Rect.Between(places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
        var camera = island.CameraOperatorView;
        var zoom = MathF.Max((area.Height / 2) + RoomAbove, (area.Width / 2 / camera.CameraToOperate.Aspect) + RoomBeside);
        camera.StartAnimation(
            new CameraAnimationBuilder(1.2f).SetPosition(null, area.Centre + new Vector2(0, RoomAbove / 4)).SetZoom(
                null, Math.Clamp(zoom, IslandCameraOperatorView.TutorialMaxZoom, IslandCameraOperatorView.CenterZoom * 1.5f)),
            stopQueuedAnimations: true);
    }
}
