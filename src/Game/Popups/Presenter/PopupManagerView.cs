using Harborside.Game.CityLife;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows the open popups of the <see cref="PopupManager"/>. There is one view for each class of popup, which is created when it is first
/// needed and then used again.
/// </summary>
public sealed class PopupManagerView : Component, IInputHandler
{
    private readonly Dictionary<Type, Popup> _popups = [];
    private readonly List<PopupRequest> _openedPopupRequests = [];
    private readonly CanvasGroup _group;
    private GameStage? _stage;

    /// <summary>Adds the parent object of all popups, in front of everything that the screen already contains.</summary>
    public PopupManagerView(SceneObject screen)
    {
        PopupTemplates.Prepare();
        var popups = new SceneObject("Popups", new UIRect(), screen);
        popups.Rect.Fill();
        ModalBackground.Object.SetParent(popups);
        _group = popups.Add(new CanvasGroup());
        popups.Add(this);
    }

    /// <summary>Raised when a popup has opened, or shows another request.</summary>
    public event Action<Popup>? PopupShownEvent;

    public event Action<Popup>? PopupHiddenEvent;

    public PopupModalBackground ModalBackground { get; } = new();

    public bool IsShowingPopup => _openedPopupRequests.Count > 0;

    public Popup? TopPopup => _openedPopupRequests is [.., var last] ? GetPopup(last) : null;

    /// <summary>The popup that was closed last, until it has disappeared.</summary>
    public Popup? PreviousPopup =>
        _stage?.Game.PopupManager.PreviousPopupRequest is { } request ? _popups.Values.FirstOrDefault(popup => popup.Request == request) : null;

    InputHandlerFlags IInputHandler.Flags => InputHandlerFlags.Popups;

    /// <summary>Starts to show popups, beginning with those that were opened before this view existed.</summary>
    public void Initialize(GameStage stage)
    {
        _stage = stage;
        stage.InputDisableRequestHandler.RegisterInputHandler(this);
        var manager = stage.Game.PopupManager;
        manager.OpenPendingPopups();
        Listen(OnCurrentPopupChanged, on => manager.CurrentPopupChangedEvent += on, on => manager.CurrentPopupChangedEvent -= on);
        Listen(OnPopupOpened, on => manager.PopupOpenedEvent += on, on => manager.PopupOpenedEvent -= on);
        Listen(OnPopupClosed, on => manager.PopupClosedEvent += on, on => manager.PopupClosedEvent -= on);
        foreach (var request in manager.OpenedPopupRequests.ToArray())
            OnCurrentPopupChanged(request);
    }

    /// <summary>Returns the view for a request, or null if there is none.</summary>
    public Popup? GetPopup(PopupRequest request)
    {
        if (PopupTemplates.Find(request.GetType()) is { } type)
            return FindOrCreate(type);
        Log.Error($"Requested popup cannot be found: {request.GetType().Name}");
        return null;
    }

    /// <summary>Returns the popup of a class, even if it isn't open.</summary>
    public T GetPopup<T>()
        where T : Popup =>
        (T)GetPopup(typeof(T));

    public Popup GetPopup(Type type) => FindOrCreate(PopupTemplates.GetRequestType(type));

    void IInputHandler.EnableInput() => _group.IsInteractable = true;

    void IInputHandler.DisableInput() => _group.IsInteractable = false;

    protected override void OnDestroyed()
    {
        _stage?.InputDisableRequestHandler.UnregisterInputHandler(this);
        _stage?.Game.PopupManager.OnViewDestroyed();
    }

    private Popup FindOrCreate(Type request)
    {
        if (_popups.TryGetValue(request, out var popup))
            return popup;
        popup = PopupTemplates.Create(request, _stage!);
        popup.Object.SetParent(Object);
        popup.Initialize(_stage!);
        return _popups[request] = popup;
    }

    private void OnPopupOpened(PopupRequest request) => TopPopup?.SetFocus(false);

    private void OnCurrentPopupChanged(PopupRequest request)
    {
        if (GetPopup(request) is not { } popup)
        {
            // Without a view, the player could never close the popup, and all others would wait for it.
            _stage!.Game.PopupManager.ClosePopup(request, instant: true);
            return;
        }
        if (!_openedPopupRequests.Contains(request))
            Add(request, popup);
        BringToFront(popup);
        if (PreviousPopup is { IsClosing: true } closing)
            BringToFront(closing);
        if (popup.IsOpen && popup.Request == request && !popup.IsClosing)
            return;
        if (popup.IsOpen)
            popup.Refresh(request);
        else
            ((IPopup)popup).OpenPopup(request);
        PopupShownEvent?.Invoke(popup);
    }

    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (!_openedPopupRequests.Contains(request) || GetPopup(request) is not { } popup)
            return;

        // A popup behind the blurred background, or behind another one that is closing, must not reappear only to close.
        instant |= (ModalBackground.Object.IsActive && popup.Object.SiblingIndex < ModalBackground.Object.SiblingIndex)
            || _popups.Values.Any(view => view.IsClosing && view.Object.SiblingIndex > popup.Object.SiblingIndex);
        if (request.ShowModalBackground)
            ModalBackground.Hide(popup);
        _stage!.HUDRegionUpdater.RequestShow(request.HiddenHudRegion, showInstant: false);
        if (popup.Request == request)
            ((IPopup)popup).ClosePopup(instant);
        _openedPopupRequests.Remove(request);
        TopPopup?.SetFocus(true);
        PopupHiddenEvent?.Invoke(popup);
    }

    private void Add(PopupRequest request, Popup popup)
    {
        if (request.ShowModalBackground)
        {
            ModalBackground.Show(popup);
            BringToFront(ModalBackground);
        }
        _stage!.HUDRegionUpdater.RequestHide(request.HiddenHudRegion, request.FastDisappear);
        _openedPopupRequests.Add(request);
    }

    private void BringToFront(Component view) => view.Object.SiblingIndex = Object.Children.Count;
}
