using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Explains an event in a few pictures, either because the event has begun or because the player asks for help.</summary>
/// <param name="closeCallback">Called when the popup begins to close.</param>
public abstract class BaseEventHelpPopupRequest(BaseEventHelpPopupRequest.ContentType content, Action? closeCallback) : PopupRequest
{
    public enum ContentType
    {
        /// <summary>How to play.</summary>
        Tutorial = 0,

        /// <summary>The event has begun.</summary>
        Announcement = 1,
    }

    public ContentType Content => content;

    public Action? CloseCallback => closeCallback;
}

/// <summary>
/// Explains an event in three steps, beside a character. The last step can show the main reward. Subclasses fill in the steps.
/// </summary>
public abstract class BaseEventHelpPopup<TRequest> : Popup<TRequest>
    where TRequest : BaseEventHelpPopupRequest
{
    private const int Steps = 3;

    private readonly BaseHelpWindowInfo[] _steps = [.. Enumerable.Range(1, Steps).Select(static number => new BaseHelpWindowInfo(number))];
    private readonly QVBButton _back = Build.IconButton("arrow", size: 72);
    private Action? _closeCallback;
    private int _currentScreen;

    protected BaseEventHelpPopup(Tone tone)
    {
        FrameViewWithHeader[] cards = [.. _steps.Select(static step => step.Card)];
        Presentation = new EventPresentationView(Build.Row(Build.Near, cards), tone);
        Presentation.CloseButton.Clicked += OnCloseClicked;
        Presentation.Button.Clicked += () => PopupManager!.OpenNext(OnGreenButtonClicked);
        Presentation.Button.With(_back, 0, 0.5f, -60);
        _back.Clicked += () => SetScreen(_currentScreen - 1);
        this.In(Presentation.Sky, [Presentation.Banner, .. cards, Presentation.Button]);
    }

    public EventPresentationView Presentation { get; }

    /// <summary>The number of screens. The green button leads to the next one, and closes the last one.</summary>
    protected int Screens { get; init; } = 1;

    private bool IsAnnouncement => Request?.Content is BaseEventHelpPopupRequest.ContentType.Announcement;

    protected override void OnPopupOpen(TRequest request)
    {
        _closeCallback = request.CloseCallback;

        // An announcement is left with the green button. Help that the player has asked for can only be closed.
        (Presentation.Button.Object.IsActive, Presentation.CloseButton.Object.IsActive) = (IsAnnouncement || Screens > 1, !IsAnnouncement);
        _back.Icons[0].Transform.SetFlipped(!TextDirection.IsRightToLeft);
        SetScreen(0);
    }

    /// <summary>Shows a screen, counted from 0. Subclasses with several screens fill in the steps of each.</summary>
    protected virtual void SetScreen(int position)
    {
        _currentScreen = position;
        _back.Object.IsActive = position > 0;
        Presentation.Button.Texts[0].LocalizedString = Localization.Key(position + 1 < Screens ? "next" : "play_now");
    }

    /// <summary>Fills in the texts beside the steps.</summary>
    /// <param name="title">The title of the announcement. Help that the player has asked for has a title of its own.</param>
    protected void Say(ILocalizedString title, ILocalizedString fact, ILocalizedString joke, string speaker) =>
        Presentation.Say(IsAnnouncement ? title : Localization.Key("how_to_play"), fact, joke, speaker);

    /// <summary>Fills in the steps from left to right.</summary>
    protected void SetSteps(params ReadOnlySpan<HelpWindowInfoSettings> steps)
    {
        for (var step = 0; step < steps.Length; step++)
            _steps[step].Initialize(steps[step]);
    }

    /// <summary>Called when the player clicks the green button.</summary>
    protected virtual void OnGreenButtonClicked()
    {
        if (_currentScreen + 1 < Screens)
            SetScreen(_currentScreen + 1);
        else
            OnCloseClicked();
    }

    protected override void OnPopupClose(bool instant)
    {
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
