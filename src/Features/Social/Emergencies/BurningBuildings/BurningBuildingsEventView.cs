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

    private BaseIslandView? _island;
    private IReadOnlyList<BurningBuildingProgressor> _fires = [];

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
        (_island, _fires) = (island, emergency.Fires);
        island.WeatherManagerView.Stage(WeatherName);
        emergency.ProgressChangedEvent += ShowNextFire;
        AudioManager.PlayClip(Clip.BurningBuildingsSiren);
        LookAtFires();
    }

    protected override void OnShow(BurningBuildingsEvent emergency, FriendEmergencyPanel panel)
    {
        panel.Clock.StartTimer(emergency.EventEndTime, (int)emergency.TimedProperties.EventPlayDurationSeconds);
        var score = new BurningBuildingsScoreView();
        score.Object.SetParent(panel.Score.Object);
        score.Initialize(emergency);
        LookAtFires();
    }

    protected override void OnHide(BurningBuildingsEvent emergency)
    {
        LookAtFires();
        if (emergency.DidExtinguishAllFires)
            AudioManager.PlayClip(Clip.SuccesPling);
    }

    protected override void OnEnded()
    {
        if (_island.Exists())
            _island.WeatherManagerView.Stage(null);
    }

    private static Rect GetArea(BaseIslandView island, BurningBuildingProgressor fire) =>
        BurningBuildingsView.GetArea((GridTileView)island.IsometricGridView.GetGridObjectView(fire.Building)!);

    private void LookAtFires()
    {
        if (_island.Exists())
            LookAt(_island, [.. _fires.Select(fire => GetArea(_island, fire))]);
    }

    // In a large town the remaining fires may be outside the visible area. Then the camera moves to one of them, even if the player clicks
    // once more where the last fire was.
    private void ShowNextFire()
    {
        var centres = _fires.Where(fire => !fire.IsCompleted && !fire.IsOver).Select(fire => GetArea(_island!, fire).Centre).ToList();
        if (centres.Count > 0 && !centres.Exists(centre => IsSeen(_island!, centre)))
            _island!.CameraOperatorView.StartAnimation(
                new CameraAnimationBuilder(0.7f).SetPosition(null, centres[0]).SetFinishedCallback(OnMoved), stopQueuedAnimations: true);

        // Drags, the wheel and the arrow keys still stop the camera.
        void OnMoved(bool hasArrived)
        {
            if (!hasArrived && Application.Current.Events.Pointers.Any(pointer => pointer is { IsDown: true, IsDragging: false }))
                ShowNextFire();
        }
    }
}
