namespace Harborside.Game.Popups;

/// <summary>
/// Decides which popups are open and in which order; works without a view. One sequence is active at a time, and all of its requests are
/// open at once, stacked. The next sequence follows when all popups are closed.
/// </summary>
public sealed class PopupManager
{
    private readonly List<PopupSequence> _popupSequences = [];
    private readonly List<PopupRequest> _openedPopupRequests = [];
    private PopupSequence? _activePopupSequence;
    private bool _isEvaluatingSequence, _opensNext;

    public event Action<PopupRequest>? PopupOpenedEvent;

    /// <summary>Raised with the new top popup, after it was opened or the one above it was closed.</summary>
    public event Action<PopupRequest>? CurrentPopupChangedEvent;

    /// <summary>Raised when a popup closes. The flag is true if it closes without an animation.</summary>
    public event Action<PopupRequest, bool>? PopupClosedEvent;

    /// <summary>Raised just before <see cref="PopupRequest.End"/>.</summary>
    public event Action<PopupRequest>? PopupEndedEvent;

    /// <summary>The open popups, from bottom to top.</summary>
    public IReadOnlyList<PopupRequest> OpenedPopupRequests => _openedPopupRequests;

    public bool IsShowingPopup => _openedPopupRequests.Count > 0;

    public PopupRequest? TopPopupRequest => _openedPopupRequests.Last();

    /// <summary>The popup that was closed last.</summary>
    public PopupRequest? PreviousPopupRequest { get; private set; }

    /// <summary>Queues a popup. It opens when all popups before it are closed.</summary>
    public void RequestSinglePopup(PopupRequest request) => RequestInSequence(new PopupSequence(), request);

    /// <summary>Opens a popup at once, on top of those that are open.</summary>
    public void RequestInActiveSequence(PopupRequest request) => RequestInSequence(_activePopupSequence, request);

    /// <summary>Opens a popup as part of a sequence, or as a single one if the sequence is null or has ended.</summary>
    public void RequestInSequence(PopupSequence? sequence, PopupRequest request)
    {
        if (sequence is not { IsDisposed: false })
            sequence = new PopupSequence();
        sequence.AddRequest(request);
        if (!IsSequenceRequested(sequence))
            RequestSequence(sequence);
    }

    /// <summary>
    /// Carries out a click that leads from an open popup to another one, such as "Let's go". Single popups that it requests open before all
    /// others that wait.
    /// </summary>
    public void OpenNext(Action click)
    {
        _opensNext = true;
        try
        {
            click();
        }
        finally
        {
            _opensNext = false;
        }
    }

    public void RequestSequence(PopupSequence sequence)
    {
        if (!IsSequenceRequested(sequence))
            _popupSequences.Insert(_opensNext ? 0 : _popupSequences.Count, sequence);
        OpenPendingPopups();
    }

    public void ClosePopup(PopupRequest request, bool instant = false)
    {
        PreviousPopupRequest = request;
        var wasOpen = _openedPopupRequests.Remove(request);
        PopupClosedEvent?.Invoke(request, instant);
        if (TopPopupRequest is { IsValid: true } top)
            CurrentPopupChangedEvent?.Invoke(top);
        if (wasOpen)
            End(request);

        // The popup below may be out of date by now, such as an offer that has ended.
        if (TopPopupRequest is { IsValid: false } past)
            ClosePopup(past, instant);
        OpenPendingPopups();
    }

    /// <summary>Closes an open popup, or removes a waiting one from the queue.</summary>
    public void RemovePopupRequest(PopupRequest request, bool instant = false)
    {
        if (_openedPopupRequests.Contains(request))
        {
            ClosePopup(request, instant);
            return;
        }
        if (!IsPopupRequested(request))
            return;
        _activePopupSequence?.RemoveRequest(request);
        foreach (var sequence in _popupSequences)
            sequence.RemoveRequest(request);
        End(request);
    }

    /// <summary>Closes all open popups and drops those that still wait.</summary>
    public void CloseAllPopups(bool instant = false)
    {
        PopupSequence[] waiting = [.. _popupSequences];
        _popupSequences.Clear();
        CloseAllOpenPopups(instant);
        foreach (var sequence in waiting)
        {
            while (sequence.Pop() is { } request)
                End(request);
        }
    }

    public void CloseAllOpenPopups(bool instant = false) => CloseAll([.. _openedPopupRequests], instant);

    /// <summary>Closes the popups below an open one.</summary>
    public void CloseAllPopupsBelow(PopupRequest request, bool instant = false)
    {
        if (_openedPopupRequests.IndexOf(request) is > 0 and var index)
            CloseAll(_openedPopupRequests[..index], instant);
    }

    /// <summary>Closes the popups on top of an open one.</summary>
    public void CloseAllPopupsOnTopOf(PopupRequest request, bool instant = false)
    {
        if (_openedPopupRequests.IndexOf(request) is >= 0 and var index)
            CloseAll(_openedPopupRequests[(index + 1)..], instant);
    }

    public void CloseOpenPopupsOfType<T>(bool instant = false)
        where T : PopupRequest =>
        CloseAll([.. _openedPopupRequests.OfType<T>()], instant);

    /// <summary>Whether a popup is open or waits in the queue.</summary>
    public bool IsPopupRequested(PopupRequest? request) =>
        request != null && (_openedPopupRequests.Contains(request) || AnySequence(sequence => sequence.Contains(request)));

    public bool IsPopupRequested<T>(Func<T, bool>? predicate = null)
        where T : PopupRequest =>
        _openedPopupRequests.Exists(request => request is T match && predicate?.Invoke(match) != false)
        || AnySequence(sequence => sequence.IsPopupRequested(predicate));

    /// <summary>Opens the waiting popups of the active sequence, or starts the next sequence if that one has ended.</summary>
    public void OpenPendingPopups()
    {
        // Called by a listener while popups are being opened. The caller also opens those that were just added.
        if (_isEvaluatingSequence)
            return;
        if (_activePopupSequence != null)
        {
            OpenActiveSequence();
            if (_activePopupSequence is { IsDisposable: false } || IsShowingPopup)
                return;
            _activePopupSequence?.Dispose();
            SetActiveSequence(null);
        }
        if (_popupSequences.Count == 0 || IsShowingPopup)
            return;
        SetActiveSequence(_popupSequences.Pop(0));
        OpenPendingPopups();
    }

    /// <summary>
    /// Called when the scene ends. Forgets the open popups without calling <see cref="PopupRequest.End"/>: uncollected
    /// rewards are in the save, and shown again. Waiting popups open in the next scene, if the session continues there.
    /// </summary>
    public void OnViewDestroyed()
    {
        _openedPopupRequests.Clear();

        // Whatever would add popups to an unfinished sequence ends with the scene, so the sequence would block the queue for ever.
        _popupSequences.RemoveAll(static sequence => sequence.ExpectsMorePopups);
        SetActiveSequence(null);
    }

    private void End(PopupRequest request)
    {
        PopupEndedEvent?.Invoke(request);
        request.End();
    }

    // Closing a popup can close those below it, too, so each is checked again.
    private void CloseAll(List<PopupRequest> requests, bool instant)
    {
        foreach (var request in requests)
        {
            if (_openedPopupRequests.Contains(request))
                ClosePopup(request, instant);
        }
    }

    private bool AnySequence(Predicate<PopupSequence> predicate) =>
        (_activePopupSequence != null && predicate(_activePopupSequence)) || _popupSequences.Exists(predicate);

    private bool IsSequenceRequested(PopupSequence sequence) => sequence == _activePopupSequence || _popupSequences.Contains(sequence);

    private void OpenActiveSequence()
    {
        _isEvaluatingSequence = true;
        try
        {
            while (_activePopupSequence?.Pop() is { } request)
            {
                if (!request.IsValid)
                {
                    End(request);
                    continue;
                }
                _openedPopupRequests.Add(request);
                PopupOpenedEvent?.Invoke(request);
                CurrentPopupChangedEvent?.Invoke(request);
            }
        }
        finally
        {
            _isEvaluatingSequence = false;
        }
    }

    private void SetActiveSequence(PopupSequence? sequence)
    {
        if (_activePopupSequence != null)
            _activePopupSequence.QueueChangedEvent -= OpenPendingPopups;
        _activePopupSequence = sequence;
        if (sequence != null)
            sequence.QueueChangedEvent += OpenPendingPopups;
    }
}
