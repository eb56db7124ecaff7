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

    private readonly List<(Card Card, Image Picture, QVBText Text)> _items = [];
    private Action? _closeCallback;

    public EventStage Stage { get; private set; } = null!;

    protected Popup OnStage(Tone tone)
    {
        for (var step = 0; step < Steps; step++)
        {
            var (picture, text) = (Build.Picture(null, 330, 270), Build.Strong().Middle().Wrapped());
            _items.Add((Build.Card(UIText.Literal($"{step + 1}"), Tone.Blue, picture, text).Wide(390).High(500), picture, text));
        }
        Stage = EventStage.Create(Build.Row(Build.Near, [.. _items.Select(item => item.Card)]), tone);
        Stage.CloseButton.Clicked += OnCloseClicked;
        Stage.Button.Clicked += OnGreenButtonClicked;
        return this.In(Stage.Sky, [.. _items.Select(item => item.Card), Stage.Button]);
    }

    protected override void OnPopupOpen(TRequest request) => _closeCallback = request.CloseCallback;

    /// <summary>Fills in a step, counted from 0. A picture can also stand for something that one gets.</summary>
    protected void SetStep(int step, Sprite picture, ILocalizedString text) =>
        (_items[step].Picture.Sprite, _items[step].Text.LocalizedString) = (picture, text);

    protected virtual void OnGreenButtonClicked() => OnCloseClicked();

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}
