using Harborside.Game.Core;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// A full-screen view in which a character presents an event: two lines of text on one side, and the subject on the other.
/// </summary>
public sealed class EventPresentationView : Component
{
    private const float PersonHeight = 740, Middle = 1190;

    private readonly QVBText _title, _fact = Strong().Middle().Wrapped(), _joke = Body().Quiet().Middle().Wrapped();
    private readonly Component _balloon;
    private readonly Image _speaker = Picture(null, PersonHeight * 0.66f, PersonHeight);
    private readonly IconLabel _timer = Timer();
    private readonly QVBText _timerPrefix = Text(default, SignSize).White();
    private readonly DateTimeTimerView _timerView;

    public EventPresentationView(Component subject, Tone tone = Tone.Purple)
    {
        _title = Banner.Object.GetInChildren<QVBText>().First();
        _timerPrefix.Object.SetParent(_timer.Words!.Object.Parent!);
        _timerPrefix.Object.SiblingIndex = 1;
        _timerView = _timer.Object.Add(new DateTimeTimerView(_timer.Words!));
        Button.Breathe();
        var (stage, front) = (EventScreenParts.Plane("Stage"), EventScreenParts.Plane("Front"));
        foreach (var (size, colour) in new[] { (1150, Colour.White.WithAlpha(0.5f)), (640, Colour.Hex(0xFFF3B8, 0.8f)) })
            stage.With(EventScreenParts.Halo(size, colour), 0, 0, Middle, 560);
        stage.With(subject, 0, 0, Middle, 550)
            .With(Button, 0, 0, Middle, 960)
            .With(Banner.With(_timer, 0.5f, 1, 0, 14), 0, 0, Middle, 100);
        _balloon = EventScreenParts.Says(_fact, _joke);
        front.Over(_speaker, 0, 1, -40, 0).Over(_balloon, 0, 0, 36, 150);
        Sky = Celebration(tone, Middle / 1920, 0.52f, hasConfetti: false);
        Sky.Lay(EventScreenParts.Scene(stage, isCentred: true), default).Lay(EventScreenParts.Scene(front), default).Over(CloseButton, 1, 0, -24, 24);
        Sky.Object.Add(this);
    }

    public CelebrationBackground Sky { get; }

    /// <summary>The ribbon with the title.</summary>
    public PaddingBox Banner { get; } = Banner("limited_time_offer");

    public QVBButton Button { get; } = Button("play_now").Wide(400).High(92);

    /// <summary>The round red button, which only closes the view.</summary>
    public QVBButton CloseButton { get; } = Close();

    /// <summary>Shows the texts of an event's asset pack.</summary>
    /// <param name="end">The end of the event for the countdown; null hides it.</param>
    public void Announce(LoadedAsset pack, DateTime? end)
    {
        Say(
            pack.GetText("Title", out var titleStyle), pack.GetText("Subtitle", out var factStyle), pack.GetText("Description", out var jokeStyle),
            pack.TryGetText("Speaker", out var speaker, out _, out _) ? speaker.Translate() : "");
        _title.ApplyStyle(titleStyle);
        _fact.ApplyStyle(factStyle);
        _joke.ApplyStyle(jokeStyle);
        Button.Texts[0].LocalizedString = pack.TryGetText("Button", out var button, out _, out _) ? button : Localization.Key("play_now");
        CountDown(end, pack.TryGetText("TimerPrefix", out var prefix, out var prefixStyle, out _) ? prefix : null);
        _timerPrefix.ApplyStyle(prefixStyle);
        _timer.Words!.ApplyStyle(pack.TryGetText("Timer", out _, out var timerStyle, out _) ? timerStyle : prefixStyle);
    }

    /// <param name="fact">The information about the event.</param>
    /// <param name="joke">A second line in smaller text.</param>
    /// <param name="speaker">Picture of a character with a mood, such as "dot-thrilled". Dot is shown if there is no such picture.</param>
    public void Say(ILocalizedString title, ILocalizedString fact, ILocalizedString joke, string speaker)
    {
        // The asset pack of an announcement may contain only a picture.
        _title.LocalizedString = Localization.IsNullOrEmpty(title) ? Localization.Key("limited_time_offer") : title;
        _balloon.Object.IsActive = !Localization.IsNullOrEmpty(fact) || !Localization.IsNullOrEmpty(joke);
        _fact.LocalizedString = fact;
        _joke.LocalizedString = joke;
        var picture = Resources.Pictures[Resources.Pictures.Contains(speaker) ? speaker : "dot-welcome"];
        _speaker.Sprite = picture;
        _speaker.Wide(PersonHeight * picture.Size.X / picture.Size.Y);
    }

    /// <param name="end">When the countdown ends; null hides it.</param>
    /// <param name="prefix">Text before the remaining time; "Ends in" if null.</param>
    public void CountDown(DateTime? end, ILocalizedString? prefix = null)
    {
        _timerPrefix.LocalizedString = prefix ?? Localization.Key("ends_in");
        _timer.Object.IsActive = end != null;
        if (end is { } moment)
            _timerView.StartTimer(moment);
        else
            _timerView.StopTimer();
    }
}
