namespace Harborside.Game.UI;

/// <summary>
/// The speech balloon of a character, with an optional name above the text and an optional button below it. It pops up and disappears.
/// </summary>
public sealed class SpeechBalloon : Component
{
    private readonly Stack _content;
    private readonly Component _headerFrame;

    /// <param name="header">The view for the name or title, with its style.</param>
    /// <param name="text">The view for the text, with its style.</param>
    /// <param name="leavingSpeed">How many times faster the balloon disappears than it appears.</param>
    public SpeechBalloon(QVBText header, QVBText text, bool isSpeakerLeft = true, float leavingSpeed = 1)
    {
        (Header, Text) = (header, text);
        _headerFrame = Build.Framed(static (in _, _) => { }, header, default);
        _content = Build.Column(Build.Near, _headerFrame, text, ContinueButton.ToEnd());
        var balloon = Build.Speech(_content, isSpeakerLeft).Object;
        DialogTweener = balloon.Add(
            new Tweener(Tween.Scale(0.9f, 1).Over(0.16f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f, Ease.Linear)) { ReverseSpeed = leavingSpeed });
        balloon.Add(this);
    }

    public QVBText Header { get; }

    public QVBText Text { get; }

    public QVBButton ContinueButton { get; } = Build.Button();

    /// <summary>Makes the balloon appear, or disappear when played in reverse.</summary>
    public Tweener DialogTweener { get; }

    /// <summary>Whether the balloon is visible or appearing.</summary>
    public bool IsDialogShowing => DialogTweener.CanPlayReverse;

    /// <summary>The width of the text. By default, the balloon fills the available space.</summary>
    public float Width
    {
        set => _content.Wide(value);
    }

    /// <summary>The colour behind the header; transparent by default.</summary>
    public Colour HeaderBackgroundColour
    {
        set => _headerFrame.Object.Get<Surface>()!.Style = (in brush, area) => brush.Fill(area, area.Height / 2, value);
    }

    public void SetText(ILocalizedString text) => Text.LocalizedString = text;

    public void SetButtonText(ILocalizedString text) => ContinueButton.Texts[0].LocalizedString = text;

    /// <summary>
    /// Shows texts. If the balloon is visible already, only the texts change; if it is disappearing, it is back at once.
    /// </summary>
    /// <param name="headerText">The name of the speaker. By default that of the reporter; empty for no header.</param>
    /// <param name="useContinueButton">Whether the balloon has a button.</param>
    /// <param name="continueButtonText">By default "Continue".</param>
    public void ShowDialog(
        ILocalizedString text, ILocalizedString? headerText = null, bool useContinueButton = true, ILocalizedString? continueButtonText = null)
    {
        SetText(text);
        Header.LocalizedString = headerText ?? LocalizationCache.Alice;
        _headerFrame.Object.IsActive = !Localization.IsNullOrEmpty(Header.LocalizedString);
        SetButtonText(continueButtonText ?? Localization.Key("continue_message_simple"));
        ContinueButton.Object.IsActive = useContinueButton;
        if (DialogTweener is { IsPlaying: true, IsPlaybackReversed: true })
            Show();
        else if (!IsDialogShowing)
            DialogTweener.PlayFromStart();
    }

    /// <summary>Makes the balloon disappear; at once if it is still appearing.</summary>
    public void HideDialog()
    {
        if (DialogTweener is { IsPlaying: true, IsPlaybackReversed: false })
            Hide();
        else if (IsDialogShowing)
            DialogTweener.PlayReverseFromEnd();
    }

    /// <summary>Shows the balloon without an animation.</summary>
    public void Show() => DialogTweener.StopAndReset(resetToEnd: true);

    /// <summary>Hides the balloon without an animation.</summary>
    public void Hide() => DialogTweener.StopAndReset();
}
