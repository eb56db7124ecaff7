using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Base of the popups that announce an event. Subclasses decide what the green button does.</summary>
public abstract class AnnouncementPopup<TRequest> : Popup<TRequest>
    where TRequest : AnnouncementPopupRequest
{
    private readonly Image _picture = Build.Picture(null, 760, 600);
    private readonly TextBadge _discount = Build.Burst(size: 190);
    private readonly Stack _subject;
    private readonly EventPresentationView _stage;
    private Action? _closeCallback;

    protected AnnouncementPopup(Game game)
    {
        (Game, _subject) = (game, Build.Column(Build.Near, _picture));
        _stage = new EventPresentationView(_subject);
        _picture.With(_discount, 0.86f, 0.16f);
        _stage.CloseButton.Clicked += OnCloseClicked;
        _stage.Button.Clicked += () =>
        {
            Game.PopupManager.OpenNext(OnButtonPressed);
            OnCloseClicked();
        };
        this.In(_stage.Sky, _picture, _stage.Button);
    }

    protected Game Game { get; }

    /// <summary>Adds a component below the picture, and makes the picture smaller.</summary>
    protected void Add(Component below)
    {
        _picture.Wide(560).High(440);
        below.Object.SetParent(_subject.Object);
    }

    protected override void OnPopupOpen(TRequest request)
    {
        _closeCallback = request.CloseCallback;
        var asset = request.LoadedAsset;
        _picture.Sprite = asset.GetImage(AnnouncementPopupRequest.BackgroundImageKey);
        _stage.Announce(asset, request.EndTime);
        _discount.TryShowSalePercentage(request.Sale, animated: false);
    }

    /// <summary>Called when the player clicks the green button. The popup closes afterwards.</summary>
    protected virtual void OnButtonPressed() => Request!.OpenDestination?.Invoke(Game);

    protected override void OnPopupClosed()
    {
        _stage.CountDown(null);
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}

public sealed class BasicAnnouncementPopup(GameStage stage) : AnnouncementPopup<BasicAnnouncementPopupRequest>(stage.Game)
{
    public override string AnalyticsScreenName => Request?.AnalyticsScreenName ?? "";
}
