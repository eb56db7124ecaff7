/*
 * Builds the scene in which a character presents an event, and fills it with words. Create
 * arranges subject, button and banner with timer on one plane, speaker and speech on another, and
 * lays both on a sky. The result still has no texts and no speaker's picture, so Say has to
 * follow, and CountDown sets the timer.
 */
using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>An event speaks to the player: somebody says two lines, and beside him stands what they are about.</summary>
public sealed class EventStage : Component
{
    /// <summary>
    /// Middle is the offset shared by halos, subject, button and banner, which keeps them in line.
    /// The sky gets the same place as a fraction: 1190 / 1920 is about 0.62.
    /// </summary>
    private const float PersonHeight = 740, Middle = 1190;

    public required FeastSky Sky { get; init; }

    public required QVBText Title { get; init; }

    public required Image Speaker { get; init; }

    /// <summary>What there is to know.</summary>
    public required QVBText Fact { get; init; }

    /// <summary>What else there is to say.</summary>
    public required QVBText Joke { get; init; }

    public required Sign Timer { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required QVBButton Button { get; init; }

    /// <summary>The round red one, for who only wants to leave.</summary>
    public required QVBButton CloseButton { get; init; }

    public static EventStage Create(Component subject, Tone tone = Tone.Purple)
    {
        // There is no picture yet, so the width is provisional, 740 * 0.66 = 488.4, until Say sets
        // the real one.
        var speaker = Picture(null, PersonHeight * 0.66f, PersonHeight);
        var (fact, joke) = (Strong().Middle().Wrapped(), Body().Quiet().Middle().Wrapped());
        var banner = Banner("limited_time_offer");
        var (timer, button, close) = (Timer(), Button("play_now").Wide(400).High(92), Close());
        button.Breathe();
        var (stage, front) = (EventParts.Plane("Stage"), EventParts.Plane("Front"));
        foreach (var (size, colour) in new[] { (1150, Colour.White.WithAlpha(0.5f)), (640, Colour.Hex(0xFFF3B8, 0.8f)) })
            stage.With(EventParts.Halo(size, colour), 0, 0, Middle, 560);
        stage.With(subject, 0, 0, Middle, 550)
            .With(button, 0, 0, Middle, 960)
            .With(banner.With(timer, 0.5f, 1, 0, 14), 0, 0, Middle, 100);
        front.Over(speaker, 0, 1, -40, 0).Over(EventParts.Says(fact, joke), 0, 0, 36, 150);
        var sky = Feast(tone, Middle / 1920, 0.52f, hasConfetti: false);
        sky.Lay(EventParts.Scene(stage, isCentred: true), default).Lay(EventParts.Scene(front), default).Over(close, 1, 0, -24, 24);
        // The title is the first text found inside the banner, so a text put ahead of it there
        // would be taken for the title.
        return sky.Object.Add(new EventStage
        {
            Sky = sky,
            Title = banner.Object.GetInChildren<QVBText>().First(),
            Speaker = speaker,
            Fact = fact,
            Joke = joke,
            Timer = timer,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            Button = button,
            CloseButton = close,
        });
    }

    /// <param name="speaker">A character with a mood, such as "dot-thrilled". Whoever isn't known is Dot.</param>
    public void Say(ILocalizedString title, ILocalizedString fact, ILocalizedString joke, string speaker)
    {
        (Title.LocalizedString, Fact.LocalizedString, Joke.LocalizedString) = (title, fact, joke);
        // The fallback picture is fetched without a check of its own, so "dot-welcome" must stay
        // among the pictures.
        var picture = Resources.Pictures[Resources.Pictures.Contains(speaker) ? speaker : "dot-welcome"];
        Speaker.Sprite = picture;
        // The height stays 740 and the width follows the picture's proportions: 300 by 600 becomes
        // 370 wide.
        Speaker.Wide(PersonHeight * picture.Size.X / picture.Size.Y);
    }

    /// <param name="end">Without one there is nothing to count.</param>
    public void CountDown(DateTime? end)
    {
        // Without an end the sign is hidden and the timer stopped too, so an earlier countdown
        // doesn't run on unseen.
        Timer.Object.IsActive = end != null;
        if (end is { } moment)
            TimerView.StartTimer(moment);
        else
            TimerView.StopTimer();
    }
}
