namespace Harborside.Game.Popups;

/// <summary>
/// Decides which popups are open and in which order, whether or not somebody shows them. One sequence is active at a time; all of its
/// requests are open at once, stacked. The next sequence follows when everything is closed.
/// </summary>
public sealed class PopupManager
{
    private readonly List<PopupSequence> _popupSequences = [];
    private readonly List<PopupRequest> _openedPopupRequests = [];
    private PopupSequence? _activePopupSequence;
    private bool _isEvaluatingSequence;

    public event Action<PopupRequest>? PopupOpenedEvent;

    /// <summary>Tells the top popup after each opening and after each closing that leaves one.</summary>
    public event Action<PopupRequest>? CurrentPopupChangedEvent;

    /// <summary>The flag asks to leave out the closing animation.</summary>
    public event Action<PopupRequest, bool>? PopupClosedEvent;

    /// <summary>Just before <see cref="PopupRequest.End"/>.</summary>
    public event Action<PopupRequest>? PopupEndedEvent;

    /// <summary>The lowest first.</summary>
    public IReadOnlyList<PopupRequest> OpenedPopupRequests => _openedPopupRequests;

    public bool IsShowingPopup => _openedPopupRequests.Count > 0;

    public PopupRequest? TopPopupRequest => _openedPopupRequests.Last();

    /// <summary>The one that was closed last.</summary>
    public PopupRequest? PreviousPopupRequest { get; private set; }

    /// <summary>Opens when all popups before it are closed.</summary>
    public void RequestSinglePopup(PopupRequest request) => RequestInSequence(new PopupSequence(), request);

    /// <summary>Opens at once, on top of what is open.</summary>
    public void RequestInActiveSequence(PopupRequest request) => RequestInSequence(_activePopupSequence, request);

    /// <summary>Opens with the sequence; as a single popup when that has ended or is missing.</summary>
    public void RequestInSequence(PopupSequence? sequence, PopupRequest request)
    {
        if (request.Subject is { } subject && IsPopupRequested<PopupRequest>(other => other.GetType() == request.GetType() && other.Subject == subject))
        {
            End(request);
            return;
        }
        if (sequence is not { IsDisposed: false })
            sequence = new PopupSequence();
        sequence.AddRequest(request);
        if (!IsSequenceRequested(sequence))
            RequestSequence(sequence);
    }

    public void RequestSequence(PopupSequence sequence)
    {
        if (!IsSequenceRequested(sequence))
            _popupSequences.Add(sequence);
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

        // What he comes back to may be over.
        if (TopPopupRequest is { IsValid: false } past)
            ClosePopup(past, instant);
        OpenPendingPopups();
    }

    /// <summary>Closes an open popup; one that still waits won't open any more.</summary>
    public void RemovePopupRequest(PopupRequest request, bool instant = false)
    {
        if (_openedPopupRequests.Contains(request))
        {
            ClosePopup(request, instant);
            return;
        }
        if (_popupSequences.Find(sequence => sequence.Contains(request)) is not { } waiting)
            return;
        waiting.RemoveRequest(request);
        End(request);
    }

    /// <summary>Also those that wait in other sequences.</summary>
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

    /// <summary>They make way for it. What the player can't open himself comes back when it is closed.</summary>
    public void CloseAllPopupsBelow(PopupRequest request, bool instant = false)
    {
        if (_openedPopupRequests.IndexOf(request) is not (> 0 and var index))
            return;
        var below = _openedPopupRequests[..index];
        CloseAll(below, instant);
        foreach (var interrupted in below.Where(static closed => closed.ComesBack))
            RequestSinglePopup(interrupted);
    }

    public void CloseOpenPopupsOfType<T>(bool instant = false)
        where T : PopupRequest =>
        CloseAll([.. _openedPopupRequests.OfType<T>()], instant);

    /// <summary>Whether it is open or waits.</summary>
    public bool IsPopupRequested(PopupRequest? request) =>
        request != null && (_openedPopupRequests.Contains(request) || AnySequence(sequence => sequence.Contains(request)));

    public bool IsPopupRequested<T>(Func<T, bool>? predicate = null)
        where T : PopupRequest =>
        _openedPopupRequests.Exists(request => request is T match && predicate?.Invoke(match) != false)
        || AnySequence(sequence => sequence.IsPopupRequested(predicate));

    /// <summary>The scene ends. What is open is forgotten here, and lies in the save; what waits comes in the next scene, if the game goes on there.</summary>
    public void OnViewDestroyed()
    {
        _openedPopupRequests.Clear();

        // Whoever would go on with a flow leaves with the scene. Nobody could end it, and all others would wait; in the next scene it begins anew.
        _popupSequences.RemoveAll(static sequence => sequence.IsGoingOn);
        SetActiveSequence(null);
    }

    private void End(PopupRequest request)
    {
        PopupEndedEvent?.Invoke(request);
        request.End();
    }

    // One that is over closes with the one above it.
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

    /// <summary>Opens what waits, if it is its turn.</summary>
    public void OpenPendingPopups()
    {
        // Whoever is opening popups right now also finds what has just been added.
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
        var next = _popupSequences[0];
        _popupSequences.RemoveAt(0);
        SetActiveSequence(next);
        OpenPendingPopups();
    }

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
