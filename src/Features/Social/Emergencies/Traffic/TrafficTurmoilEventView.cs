using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class TrafficTurmoilEventView(GameStage stage)
    : BaseFriendEmergenciesView<TrafficTurmoilEvent>(
        stage, CinematicHUDType.TrafficTurmoil, "traffic_turmoil_title", Localization.Key("traffic_turmoil_banner_tap_on_building"),
        "traffic_turmoil_banner_find_buildings"), IGameView
{
    private const float BuildingSize = 66, MarkSize = 34, SecondsToRead = 1.8f, HighlightSeconds = 0.9f;
    private const int ThanksTextCount = 6, DoubtTextCount = 6;

    private static readonly Colour UpcomingColour = Colour.Hex(0x4A74B8, 0.5f);

    private readonly Dictionary<TrafficTurmoilQuest, Image> _score = [];
    private BaseIslandView? _island;
    private FriendEmergencyPanel? _panel;
    private DriverView? _driver;
    private CharacterSpeechBubble? _speech;

    public static int Order => 122;

    protected override string ClockIcon => "trafficLight";

    protected override MusicScene EventMusicScene => MusicScene.EventIsland;

    protected override string ScreenName => "traffic_turmoil";

    protected override InputDisableRequest PlayingStateDisableInputRequest { get; } =
        new(InputDisableRequestSource.TrafficTurmoilEvent, InputHandlerFlags.TrafficTurmoilIslandInput);

    protected override InputDisableRequest EventStartedDisableInputRequest { get; } =
        new(InputDisableRequestSource.TrafficTurmoilIsland, InputHandlerFlags.IslandOverlay);

    public static void Add(GameStage stage) => stage.World.Add(new TrafficTurmoilEventView(stage));

    protected override void OnIslandShown(TrafficTurmoilEvent emergency, BaseIslandView island) => _island = island;

    protected override void OnShow(TrafficTurmoilEvent emergency, FriendEmergencyPanel panel)
    {
        _panel = panel;
        if (_driver.Exists())
            _driver.Object.Destroy();
        panel.Over(_driver = new DriverView(), 0, 1, 24, -26);
        _score.Clear();
        foreach (var quest in emergency.Quests)
        {
            var sprite = BuildingPicture.GetPicture(quest.TargetBuilding.Properties, new VisitingBuildingImageData(quest.TargetBuilding));
            var picture = Build.Picture(sprite, BuildingSize, BuildingSize);
            picture.Colour = UpcomingColour;
            picture.Object.Add(new Tweener(Tween.Scale(1, 1.15f).Over(0.2f, Ease.BackOut)));
            picture.Object.SetParent(panel.Score.Object);
            _score.Add(quest, picture);
            quest.QuestStartedEvent += OnQuestStarted;
            quest.QuestEndedEvent += OnQuestEnded;
        }
    }

    protected override void OnEnded() => _island = null;

    private void OnQuestStarted(TrafficTurmoilQuest quest)
    {
        _score[quest].Colour = Colour.White;
        _score[quest].Object.Get<Tweener>()!.PlayFromStart();
        _panel!.Clock.StartTimer(quest.EndTime, quest.QuestTime);
        _driver!.Ask(quest);
    }

    private void OnQuestEnded(TrafficTurmoilQuest quest)
    {
        _panel!.Clock.StopTimer();
        _driver!.Leave(quest.QuestSucceeded);
        _score[quest].Object.Get<Tweener>()!.PlayReverseFromEnd();
        _score[quest].With(Build.Icon(quest.QuestSucceeded ? "done" : "close", MarkSize), 0.85f, 0.8f);
        AudioManager.PlayClip(quest.QuestSucceeded ? Clip.CarHorn : Clip.WrongWay);
        if (quest.SelectedBuilding is { } selected)
        {
            Highlight(selected, quest.QuestSucceeded ? Colour.Hex(0x58D83C) : Colour.Hex(0xE83A2E));
            Say(
                selected,
                quest.QuestSucceeded
                    ? $"driver_thanks_{GameRandom.Shared.Next(1, ThanksTextCount + 1)}"
                    : $"driver_doubts_{GameRandom.Shared.Next(1, DoubtTextCount + 1)}");
        }
        if (!quest.QuestSucceeded)
            Highlight(quest.TargetBuilding, Colour.Hex(0xFFC62E));
    }

    private void Highlight(VisitingBuilding building, Colour colour) =>
        (_island?.IsometricGridView.GetGridObjectView(building) as GridTileView)?.PulseColor(colour, HighlightSeconds);

    private void Say(VisitingBuilding building, string key)
    {
        if (_island == null)
            return;
        var roof = _island.IsometricGridView.GetGridObjectView(building)!.RendererGroup!.MainRenderer.Bounds;
        var mouth = new Vector2(roof.Centre.X, float.Lerp(roof.Y, roof.Top, 0.7f));
        CharacterSpeechBubble.Say(ref _speech, Stage.BehindPopups, Stage.Game.PopupManager, _island, () => mouth, key, SecondsToRead);
    }
}
