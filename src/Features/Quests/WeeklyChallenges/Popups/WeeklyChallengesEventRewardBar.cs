using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>
/// Shows the player's laps as a runner on a track that ends at the reward. New laps fly to the counter beside the runner.
/// </summary>
public sealed class WeeklyChallengesEventRewardBar : Component
{
    private const float FigureScale = 5, ShareOfFrame = 0.006f, ScoreAway = 136;

    private readonly RunningTrack _track = Build.New("Track").Add(new RunningTrack());
    private readonly QVBText[] _marks = [.. Enumerable.Range(0, 3).Select(_ => Build.Strong().White().Middle())];

    // Moves along the track, together with the counter.
    private readonly Placement _runner = Build.New("Runner").Add(new Placement());
    private readonly Image _figure = Build.Picture(null, 0, 0), _shadow = Build.Picture(null, 0, 0);

    private readonly QVBText _scoreText = Build.Heading().Ink(Palette.Navy);
    private readonly Image _scoreIcon = CurrencyPicture.On(Build.Icon(size: 48), CurrencyType.WeeklyChallengeEventScore);
    private readonly NumberTweener _tweener = new() { Duration = 1.2f };
    private WeeklyChallengesEvent? _weeklyChallengesEvent;

    public WeeklyChallengesEventRewardBar(Surface scene, PopupManager popupManager)
    {
        scene.Lay(_track, default).With(Reward.Explained(ShowInfo), 0, 0, 1700, 290);
        foreach (var (name, x, y, scale) in new[]
            { ("roundTree-b", 1590f, 640f, 2.2f), ("grandpaSoon-se", 1540, 680, 4.2f), ("balloonGirl-se", 1612, 712, 4.2f), ("capBoy-se", 1686, 680, 4.2f) })
        {
            scene.Put($"{name}-shadow", x, y, scale);
            scene.Put(name, x, y, scale);
        }
        var frame = Resources.Pictures["lapRunner-se"];
        foreach (var picture in new[] { _shadow, _figure })
            _runner.With(
                picture.Wide(frame.Size.X * FigureScale).High(frame.Size.Y * FigureScale), 0, 0, 0, (frame.Pivot.Y - 0.5f) * frame.Size.Y * FigureScale);
        Score = Build.Framed(Surfaces.Chip, Build.Row(Build.Tight, _scoreIcon, _scoreText), new Insets(12, 0, 20, 0)).High(56);
        scene.With(_runner.With(Score, 0, 0), 0, 0);
        for (var quarter = 1; quarter < 4; quarter++)
        {
            var place = RunningTrack.GetPoint(quarter / 4f, RunningTrack.Width / 2);
            scene.With(_marks[quarter - 1], 0, 0, place.X, place.Y);
        }
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(Score, _scoreIcon);
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += _ => Run();
        _tweener.FinishedTweeningEvent += () => FinishedRunningEvent?.Invoke();
        scene.Object.Add(_tweener);
        scene.Object.Add(this);

        void ShowInfo()
        {
            if (_weeklyChallengesEvent is { Properties.BuildingReward: var building })
            {
                popupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(
                    building, new ManualBuildingImageData(AccessoryIndex: -1, Level: 0), BuildingObtainSource.WeeklyChallengesEvent));
            }
        }
    }

    /// <summary>Raised when the runner has reached the current number of laps.</summary>
    public event Action? FinishedRunningEvent;

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    /// <summary>The counter for the laps, which moves with the runner.</summary>
    public Component Score { get; }

    /// <summary>Picture of the building that the player can win. A click opens its description.</summary>
    public BuildingPicture Reward { get; } = Build.Building(400, 360);

    /// <summary>Shows the progress that the player has last seen, and then moves the runner to the current one.</summary>
    public void Initialize(WeeklyChallengesEvent weeklyChallengesEvent)
    {
        _weeklyChallengesEvent = weeklyChallengesEvent;
        Reward.Show(weeklyChallengesEvent.Properties.BuildingReward, imageData: null);
        for (var quarter = 1; quarter < 4; quarter++)
            _marks[quarter - 1].LocalizedString = Localization.Integer(weeklyChallengesEvent.Target * quarter / 4);
        Show(weeklyChallengesEvent.LastShownProgress);
        if (weeklyChallengesEvent.LastShownProgress < weeklyChallengesEvent.Progress)
            Run();
    }

    public void Deinitialize()
    {
        _tweener.StopTweening();
        _weeklyChallengesEvent = null;
    }

    private void Run()
    {
        if (_weeklyChallengesEvent is { } current)
            _tweener.StartTweening((decimal)_track.Share * current.Target, Math.Min(current.Progress, current.Target), Show);
    }

    private void Show(decimal laps)
    {
        var (target, share) = (_weeklyChallengesEvent!.Target, (float)(laps / _weeklyChallengesEvent.Target));
        _track.Share = share;
        _scoreText.LocalizedString = Localization.Format("{0}/{1}", Localization.Integer((long)laps), Localization.Integer(target));
        _weeklyChallengesEvent.SetLastShowProgress(share);
        var place = RunningTrack.GetPoint(share, RunningTrack.Width * 0.4f);
        _runner.Transform.Shift = new Vector2(TextDirection.IsRightToLeft ? -place.X : place.X, -place.Y);

        Score.Transform.Shift = new Vector2(RunningTrack.IsPastBend(share) != TextDirection.IsRightToLeft ? -ScoreAway : ScoreAway, 114);

        // In right-to-left languages the runner moves to the left.
        var side = (RunningTrack.IsPastBend(share), TextDirection.IsRightToLeft) switch
        {
            (false, false) => "se",
            (false, true) => "sw",
            (true, false) => "ne",
            (true, true) => "nw",
        };
        var frames = Resources.Pictures.GetFrames($"lapRunner-{side}");
        var step = (int)(share / ShareOfFrame) % frames.Count;
        (_figure.Sprite, _shadow.Sprite) = (frames[step], Resources.Pictures.GetFrames($"lapRunner-{side}-shadow")[step]);
    }
}
