using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Explains an event in a few pictures, either because it has begun or because the player asks.</summary>
/// <param name="closeCallback">Called when the player has seen it.</param>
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

/// <summary>Up to three steps beside somebody who explains them. A subclass fills them in.</summary>
public abstract class BaseEventHelpPopup<TRequest> : Popup<TRequest>
    where TRequest : BaseEventHelpPopupRequest
{
    private const int Steps = 3;

    private readonly Image[] _pictures = [.. Enumerable.Range(0, Steps).Select(_ => Build.Picture(null, 330, 270))];
    private readonly QVBText[] _texts = [.. Enumerable.Range(0, Steps).Select(_ => Build.Strong().Middle().Wrapped())];
    private Action? _closeCallback;

    protected BaseEventHelpPopup(Tone tone)
    {
        Card[] cards = [.. Enumerable.Range(0, Steps).Select(step =>
            Build.Card(UIText.Literal($"{step + 1}"), Tone.Blue, _pictures[step], _texts[step]).Wide(390).High(500))];
        Stage = new EventStage(Build.Row(Build.Near, cards), tone);
        Stage.CloseButton.Clicked += OnCloseClicked;
        Stage.Button.Clicked += OnGreenButtonClicked;
        this.In(Stage.Sky, [.. cards, Stage.Button]);
    }

    public EventStage Stage { get; }

    protected override void OnPopupOpen(TRequest request) => _closeCallback = request.CloseCallback;

    /// <summary>Fills in a step, counted from 0. A picture can also stand for something that one gets.</summary>
    protected void SetStep(int step, Sprite picture, ILocalizedString text) =>
        (_pictures[step].Sprite, _texts[step].LocalizedString) = (picture, text);

    protected virtual void OnGreenButtonClicked() => OnCloseClicked();

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
