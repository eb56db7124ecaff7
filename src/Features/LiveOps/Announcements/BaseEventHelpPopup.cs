using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Explains an event in a few pictures, either because the event has begun or because the player asks for help.</summary>
/// <param name="closeCallback">Called when the popup has closed.</param>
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
    private const float CardWidth = 390, TextMargin = 14;

    private readonly Image[] _pictures = [.. Enumerable.Range(0, Steps).Select(_ => Build.Picture(null, 330, 270))];
    private readonly QVBText[] _texts = [.. Enumerable.Range(0, Steps).Select(_ => Build.Strong().White().Middle().Wrapped())];
    private readonly BannerGradient[] _bands;
    private readonly Image[] _arrows = [.. Enumerable.Range(1, Steps - 1).Select(_ => Build.Icon("arrow", 72))];
    private readonly FrameViewWithHeader[] _cards;
    private readonly QVBButton _back = Build.IconButton("arrow", size: 72);
    private Action? _closeCallback;
    private int _currentScreen;

    protected BaseEventHelpPopup(Tone tone)
    {
        _bands = [.. _texts.Select(static text => Build.Band(text, BannerGradientType.None, TextMargin).Wide(CardWidth))];
        _cards = [.. Enumerable.Range(0, Steps).Select(step =>
            Build.Card(UIText.Literal($"{step + 1}"), Tone.Blue, _pictures[step], _bands[step]).Wide(CardWidth).High(500))];
        foreach (var (card, arrow) in _cards.Skip(1).Zip(_arrows))
            card.With(arrow, 0, 0.4f, -Build.Near / 2);
        Presentation = new EventPresentationView(Build.Row(Build.Near, _cards), tone);
        Presentation.CloseButton.Clicked += OnCloseClicked;
        Presentation.Button.Clicked += () => PopupManager!.OpenNext(OnGreenButtonClicked);
        Presentation.Button.With(_back, 0, 0.5f, -60);
        _back.Clicked += () => SetScreen(--_currentScreen);
        this.In(Presentation.Sky, [.. _cards, Presentation.Button]);
    }

    public EventPresentationView Presentation { get; }

    /// <summary>The number of screens. The green button leads to the next one, and closes the last one.</summary>
    protected int Screens { get; init; } = 1;

    protected override void OnPopupOpen(TRequest request)
    {
        _closeCallback = request.CloseCallback;

        // An announcement has a button that leads to the event. Help that the player has asked for can only be closed.
        var isAnnouncement = request.Content is BaseEventHelpPopupRequest.ContentType.Announcement;
        (Presentation.Button.Object.IsActive, Presentation.CloseButton.Object.IsActive) = (isAnnouncement || Screens > 1, !isAnnouncement);
        foreach (var arrow in _arrows)
            arrow.Transform.SetFlipped(TextDirection.IsRightToLeft);
        _back.Icons[0].Transform.SetFlipped(!TextDirection.IsRightToLeft);
        SetScreen(_currentScreen = 0);
    }

    /// <summary>Shows a screen, counted from 0. Subclasses with several screens fill in the steps of each.</summary>
    protected virtual void SetScreen(int position)
    {
        _back.Object.IsActive = position > 0;
        Presentation.Button.Texts[0].LocalizedString = Localization.Key(position + 1 < Screens ? "next" : "play_now");
    }

    /// <summary>Fills in a step, counted from 0.</summary>
    protected void SetStep(int step, Sprite picture, ILocalizedString text, BannerGradientType band = BannerGradientType.Default_Blue)
    {
        (_pictures[step].Sprite, _texts[step].LocalizedString) = (picture, text);
        _bands[step].ApplyStyle(band);
    }

    /// <summary>Shows the main reward of the event in the last step.</summary>
    protected void SetMainReward(BuildingProperties building, ILocalizedString text)
    {
        SetStep(Steps - 1, BuildingPicture.GetPicture(building, imageData: null), text, BannerGradientType.Default_Purple);
        _cards[^1].Style = CardStyle.Of(Tone.Gold, hasLawn: false);
        _cards[^1].Name.LocalizedString = building.LocalizedName;
    }

    /// <summary>Called when the player clicks the green button.</summary>
    protected virtual void OnGreenButtonClicked()
    {
        if (_currentScreen + 1 < Screens)
            SetScreen(++_currentScreen);
        else
            OnCloseClicked();
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
