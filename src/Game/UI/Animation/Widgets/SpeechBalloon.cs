namespace Harborside.Game.UI;

/// <summary>What somebody says, with his name above and a way on below. It pops in, and whoever hurries doesn't wait for it.</summary>
public sealed class SpeechBalloon : Component
{
    public required QVBText HeaderTextField { get; init; }

    public required QVBText ContentTextField { get; init; }

    public required Button ContinueButton { get; init; }

    public required QVBText ContinueButtonTextField { get; init; }

    /// <summary>Brings the balloon in; played backwards it takes it out.</summary>
    public required Tweener DialogTweener { get; init; }

    public bool IsDialogShowing { get; private set; }

    public void SetText(ILocalizedString text) => ContentTextField.LocalizedString = text;

    public void SetButtonText(ILocalizedString text) => ContinueButtonTextField.LocalizedString = text;

    /// <summary>At once, with the texts that it has.</summary>
    public void Show() => Toggle(isShowing: true);

    /// <inheritdoc cref="Show"/>
    public void Hide() => Toggle(isShowing: false);

    /// <param name="text">What is said. A balloon that is there already only changes its texts.</param>
    /// <param name="headerText">Who says it; the reporter unless somebody else is named.</param>
    public void ShowDialog(
        ILocalizedString text,
        ILocalizedString? headerText = null,
        bool useContinueButton = false,
        ILocalizedString? continueButtonText = null)
    {
        SetText(text);
        HeaderTextField.LocalizedString = Localization.IsNullOrEmpty(headerText) ? Localization.Key("reporter_alice") : headerText;
        SetButtonText(continueButtonText ?? Localization.Key("continue_message_simple"));
        ContinueButton.Object.IsActive = useContinueButton;
        if (DialogTweener is { IsPlaying: true, IsPlaybackReversed: true })
            DialogTweener.StopAndReset(resetToEnd: true);
        else if (!DialogTweener.IsPlaying && !IsDialogShowing)
            DialogTweener.PlayFromStart();
    }

    public void HideDialog()
    {
        if (DialogTweener is { IsPlaying: true, IsPlaybackReversed: false })
            DialogTweener.StopAndReset();
        else if (!DialogTweener.IsPlaying && IsDialogShowing)
            DialogTweener.PlayReverseFromEnd();
    }

    protected override void OnCreated() => DialogTweener.FinishedPlaying += OnFinishedPlaying;

    protected override void OnDestroyed() => DialogTweener.FinishedPlaying -= OnFinishedPlaying;

    private void OnFinishedPlaying(Tweener tweener) => IsDialogShowing = !tweener.IsPlaybackReversed;

    private void Toggle(bool isShowing)
    {
        DialogTweener.StopAndReset(resetToEnd: isShowing);
        IsDialogShowing = isShowing;
    }
}
