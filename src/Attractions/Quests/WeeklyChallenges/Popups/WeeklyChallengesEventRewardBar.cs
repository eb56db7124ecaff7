using System.Numerics;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>How far the player is: a runner on her way to the building that waits behind the finish. Laps land on her stopwatch.</summary>
public sealed class WeeklyChallengesEventRewardBar : Component
{
    private const float FigureScale = 5, Stride = 0.006f, ScoreAway = 136;

    private readonly QVBText[] _marks = [.. Enumerable.Range(0, 3).Select(_ => Build.Strong().White().Middle())];
    private WeeklyChallengesEvent? _weeklyChallengesEvent;

    /// <summary>She has arrived where the laps end.</summary>
    public event Action? FinishedRunningEvent;

    public required RunningTrack Track { get; init; }

    /// <summary>Moves along the track, with all that hangs on it.</summary>
    public required Component Runner { get; init; }

    public required Image Figure { get; init; }

    public required Image Shadow { get; init; }

    /// <summary>Is carried beside her, where there is room.</summary>
    public required Component Score { get; init; }

    public required QVBText ScoreText { get; init; }

    public required Image ScoreIcon { get; init; }

    public required Image RewardImage { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    public static WeeklyChallengesEventRewardBar Create(Surface scene)
    {
        var track = Build.New("Track").Add(new RunningTrack());
        scene.Lay(track, default);
        var reward = Build.Picture(null, 400, 360);
        scene.With(reward, 0, 0, 1700, 290);
        foreach (var (name, x, y, scale) in new[]
            { ("roundTree-b", 1590f, 640f, 2.2f), ("grandpaSoon-se", 1540, 680, 4.2f), ("balloonGirl-se", 1612, 712, 4.2f), ("capBoy-se", 1686, 680, 4.2f) })
        {
            scene.Put($"{name}-shadow", x, y, scale);
            scene.Put(name, x, y, scale);
        }
        var frame = Resources.Pictures["lapRunner-se"];
        var (shadow, figure) = (Build.Picture(null, 0, 0), Build.Picture(null, 0, 0));
        var runner = Build.New("Runner").Add(new Placement());
        foreach (var picture in new[] { shadow, figure })
            runner.With(picture.Wide(frame.Size.X * FigureScale).High(frame.Size.Y * FigureScale), 0, 0, 0, (frame.Pivot.Y - 0.5f) * frame.Size.Y * FigureScale);
        var (icon, score) = (Build.Icon("stopwatch", 48), Build.Heading().Ink(Tints.Navy));
        var chip = Build.Framed(Surfaces.Chip, Build.Row(Build.Tight, icon, score), new Insets(12, 0, 20, 0)).High(56);
        runner.With(chip, 0, 0);
        scene.With(runner, 0, 0);
        var bar = scene.Object.Add(new WeeklyChallengesEventRewardBar
        {
            Track = track,
            Runner = runner,
            Figure = figure,
            Shadow = shadow,
            Score = chip,
            ScoreText = score,
            ScoreIcon = icon,
            RewardImage = reward,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(chip, icon),
            NumberTweener = scene.Object.Add(new NumberTweener { Duration = 1.2f }),
        });
        for (var quarter = 1; quarter < 4; quarter++)
        {
            var place = RunningTrack.GetPoint(quarter / 4f, RunningTrack.Width / 2);
            scene.With(bar._marks[quarter - 1], 0, 0, place.X, place.Y);
        }
        bar.NumberTweener.FinishedTweeningEvent += () => bar.FinishedRunningEvent?.Invoke();
        bar.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += _ => bar.Run();
        return bar;
    }

    /// <summary>Begins where the player has last seen her.</summary>
    public void Initialize(WeeklyChallengesEvent weeklyChallengesEvent)
    {
        _weeklyChallengesEvent = weeklyChallengesEvent;
        ScoreIcon.Sprite = weeklyChallengesEvent.Assets?.ScoreIconSprites.DefaultSprite ?? ScoreIcon.Sprite;
        RewardImage.Sprite = House.GetPicture(weeklyChallengesEvent.Properties.BuildingReward, imageData: null);
        for (var quarter = 1; quarter < 4; quarter++)
            _marks[quarter - 1].LocalizedString = Localization.Integer(weeklyChallengesEvent.Target * quarter / 4);
        Show(weeklyChallengesEvent.LastShownProgress);
        if (weeklyChallengesEvent.LastShownProgress < weeklyChallengesEvent.Progress)
            Run();
    }

    public void Deinitialize()
    {
        NumberTweener.StopTweening();
        _weeklyChallengesEvent = null;
    }

    private void Run()
    {
        if (_weeklyChallengesEvent is { } current)
            NumberTweener.StartTweening((decimal)Track.Share * current.Target, Math.Min(current.Progress, current.Target), Show);
    }

    private void Show(decimal laps)
    {
        var (target, share) = (_weeklyChallengesEvent!.Target, (float)(laps / _weeklyChallengesEvent.Target));
        Track.Share = share;
        ScoreText.LocalizedString = Localization.Format("{0}/{1}", Localization.Integer((long)laps), Localization.Integer(target));
        _weeklyChallengesEvent.SetLastShowProgress(share);
        var place = RunningTrack.GetPoint(share, RunningTrack.Width * 0.4f);
        Runner.Transform.Shift = new Vector2(Reading.IsRightToLeft ? -place.X : place.X, -place.Y);

        Score.Transform.Shift = new Vector2(RunningTrack.IsPastBend(share) != Reading.IsRightToLeft ? -ScoreAway : ScoreAway, 114);

        // Where it is read from the right, she runs to the left.
        var side = (RunningTrack.IsPastBend(share), Reading.IsRightToLeft) switch
        {
            (false, false) => "se",
            (false, true) => "sw",
            (true, false) => "ne",
            (true, true) => "nw",
        };
        var frames = Resources.Pictures.GetFrames($"lapRunner-{side}");
        var step = (int)(share / Stride) % frames.Count;
        (Figure.Sprite, Shadow.Sprite) = (frames[step], Resources.Pictures.GetFrames($"lapRunner-{side}-shadow")[step]);
    }
}
