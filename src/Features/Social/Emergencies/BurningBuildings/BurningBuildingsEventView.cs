using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class BurningBuildingsEventView(GameStage stage)
    : BaseFriendEmergenciesView<BurningBuildingsEvent>(
        stage, CinematicHUDType.BurningBuilding, "burning_buildings_title", Localization.Key("burning_buildings_description")), IGameView
{
    private const string WeatherName = "fireNight";

    private readonly List<BurningBuildingsView> _fires = [];
    private BaseIslandView? _island;

    public static int Order => 120;

    protected override string ClockIcon => "kettle";

    protected override MusicScene EventMusicScene => MusicScene.BurningBuildings;

    protected override string ScreenName => "burning_buildings";

    protected override InputDisableRequest PlayingStateDisableInputRequest { get; } =
        new(InputDisableRequestSource.BurningBuildingsEvent, InputHandlerFlags.BurningBuildingsIslandInput);

    protected override InputDisableRequest EventStartedDisableInputRequest { get; } =
        new(InputDisableRequestSource.BurningBuildingsIsland, InputHandlerFlags.None);

    public static void Add(GameStage stage) => stage.World.Add(new BurningBuildingsEventView(stage));

    protected override void OnIslandShown(BurningBuildingsEvent emergency, BaseIslandView island)
    {
        _island = island;
        _fires.Clear();
        island.WeatherManagerView.Stage(WeatherName);
        foreach (var fire in emergency.Fires)
        {
            if (island.IsometricGridView.GetGridObjectView(fire.Building) is not GridTileView building)
                continue;
            _fires.Add(new BurningBuildingsView(building, fire, emergency.RewardPerExtinguishedBuilding, island.OverlayManager));
        }
        emergency.ProgressChangedEvent += ShowNextFire;
        AudioManager.PlayClip(Clip.BurningBuildingsSiren);
        LookAtFires();
    }

    protected override void OnShow(BurningBuildingsEvent emergency, FriendEmergencyPanel panel)
    {
        panel.Clock.StartTimer(emergency.EventEndTime, (int)emergency.TimedProperties.EventPlayDurationSeconds);
        foreach (var fire in emergency.Fires)
            new BurningBuildingsScoreItemView(fire).Object.SetParent(panel.Score.Object);
        _fires.ForEach(fire => fire.ShowBucket());
        LookAtFires();
    }

    protected override void OnHide(BurningBuildingsEvent emergency)
    {
        _fires.ForEach(fire => fire.HideBucket());
        LookAtFires();
        if (emergency.DidExtinguishAllFires)
            AudioManager.PlayClip(Clip.SuccesPling);
    }

    protected override void OnEnded()
    {
        if (!_island.Exists())
            return;
        _island.WeatherManagerView.Stage(null);
        _fires.ForEach(fire => fire.PutOut());
    }

    private void LookAtFires()
    {
        if (_island.Exists())
            LookAt(_island, [.. _fires.Select(fire => fire.Area)]);
    }

    // In a large town the remaining fires may be outside the visible area. Then the camera moves to one of them.
    private void ShowNextFire()
    {
        if (_fires.Find(fire => !fire.IsOut) is { } next && !_fires.Exists(fire => !fire.IsOut && IsSeen(_island!, fire.Area.Centre)))
            _island!.CameraOperatorView.ScrollTo(null, next.Area.Centre, duration: 0.7f);
    }
}
