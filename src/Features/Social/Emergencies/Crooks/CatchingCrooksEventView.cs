using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

public sealed class CatchingCrooksEventView(GameStage stage)
    : BaseFriendEmergenciesView<CatchingCrooksEvent>(stage, CinematicHUDType.CatchingCrooks, "catch_the_crooks", Task), IGameView
{
    private const float SecondsBeforeFirstLine = 1.5f, SecondsBetweenLines = 11, SecondsToReadConstable = 3.2f, SecondsToReadThief = 1.6f;
    private const float SecondsBeforeCameraMoves = 0.6f;
    private const int ConstableLines = 6, ThiefLines = 7;

    // Height of the speech balloons' origin above the road.
    private const float ThiefHeight = 62, CarHeight = 34;

    internal static readonly ILocalizedString Task = Localization.Concat(
        Localization.Format(Localization.Key("x_hiding_in_your_city"), Localization.PluralKey("crook", 2)),
        Localization.Literal(" "),
        Localization.Format(Localization.Key("tap_x_to_catch"), Localization.PluralKey("crook", 2)));

    private IReadOnlyList<Robber> _robbers = [];
    private BaseIslandView? _island;
    private CharacterSpeechBubble? _speech;
    private Routine? _talk;
    private ChaseNightEffect? _night;
    private CatchingCrooksPopupScoreView? _score;

    public static int Order => 121;

    protected override string ClockIcon => "robbedClock";

    protected override MusicScene EventMusicScene => MusicScene.CatchingCrooks;

    protected override string ScreenName => "catching_crooks";

    protected override InputDisableRequest PlayingStateDisableInputRequest { get; } =
        new(InputDisableRequestSource.CatchingCrooksEvent, InputHandlerFlags.CatchingCrooksIslandInput);

    protected override InputDisableRequest EventStartedDisableInputRequest { get; } =
        new(InputDisableRequestSource.CatchingCrooksIsland, InputHandlerFlags.IslandInput | InputHandlerFlags.IslandOverlay);

    protected override string LayerId => QVBGameConstants.CatchingCrooksObjectsLayer;

    public static void Add(GameStage stage) => stage.World.Add(new CatchingCrooksEventView(stage));

    protected override void OnIslandShown(CatchingCrooksEvent emergency, BaseIslandView island) =>
        (_island, _night) = (island, new ChaseNightEffect(emergency, island));

    protected override void OnShow(CatchingCrooksEvent emergency, FriendEmergencyPanel panel)
    {
        panel.Clock.StartTimer(emergency.EventEndTime, (int)emergency.TimedProperties.EventPlayDurationSeconds);
        _robbers = emergency.SpawnedRobbers;
        _score = new CatchingCrooksPopupScoreView();
        _score.Object.SetParent(panel.Score.Object);
        _score.Initialize(_robbers.Count);
        foreach (var robber in _robbers)
            robber.CaughtEvent += OnCaught;
        if (_island != null)
            LookAt(
                _island, [.. emergency.SpawnedRobbers.Select(robber => FindMouth(_island, robber, ThiefHeight)).Select(mouth => Rect.Between(mouth, mouth))]);
        if (emergency.PoliceCar is { } car)
            _talk = StartRoutine(Talk(car));
    }

    protected override void OnHide(CatchingCrooksEvent emergency) => _talk?.Stop();

    protected override void OnEnded()
    {
        _island = null;
        if (_night.Exists())
            _night.IsOver = true;
    }

    private static Vector2 FindMouth(BaseIslandView island, RoadAgent agent, float height) =>
        island.IsometricGridView.GridPointToWorldPosition(agent.Position) + new Vector2(0, IsometricGridView.ElementSize.Y + height);

    // If no thief is visible any more, the camera follows one of them.
    private void FollowNextThief()
    {
        var others = _robbers.Where(static robber => robber.Path != null).ToList();
        if (_island is { } island && others.Count > 0 && !others.Exists(robber => IsSeen(island, FindMouth(island, robber, ThiefHeight))))
            island.CameraOperatorView.Follow(others[0]);
    }

    // The thief complains, and the stolen clock hand flies to the score.
    private void OnCaught(Robber robber)
    {
        Speak(robber, ThiefHeight, $"minute_thief_says_{GameRandom.Shared.Next(1, ThiefLines + 1)}", SecondsToReadThief);
        this.Invoke(FollowNextThief, SecondsBeforeCameraMoves);
        var (score, place) = (_score!, _score!.Reserve());
        var hand = Build.Icon("minuteHand", CatchingCrooksPopupScoreItemView.HandSize * 1.6f);
        hand.Object.SetParent(Stage.BehindPopups);
        var flying = new FlyingObject(hand.Object, seconds: 0.7f);
        var start = _island!.ToInterface(FindMouth(_island, robber, ThiefHeight), Stage.Screen.Get<Canvas>()!.Camera!);
        flying.PlayAnimation(new Vector3(start, 0), place.Transform, () =>
        {
            score.Return();
            place.Bounce().PlayFromStart();
            AudioManager.PlayClip(Clip.RewardPling);
        });
    }

    private IEnumerator Talk(PoliceCar car)
    {
        yield return new WaitSeconds(SecondsBeforeFirstLine);
        while (true)
        {
            Speak(car, CarHeight, $"constable_pause_says_{GameRandom.Shared.Next(1, ConstableLines + 1)}", SecondsToReadConstable);
            yield return new WaitSeconds(SecondsBetweenLines);
        }
    }

    private void Speak(RoadAgent speaker, float mouth, string text, float seconds)
    {
        if (_island is not { } island)
            return;
        CharacterSpeechBubble.Say(
            ref _speech, Stage.BehindPopups, Stage.Game.PopupManager, island, () => FindMouth(island, speaker, mouth), text, seconds, FindThieves);

        IEnumerable<Vector2> FindThieves() =>
            _robbers.Where(robber => !robber.IsCaught).Select(robber => FindMouth(island, robber, ThiefHeight / 2));
    }
}
