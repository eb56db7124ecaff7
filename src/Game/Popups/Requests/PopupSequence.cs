namespace Harborside.Game.Popups;

/// <summary>
/// Popups that belong together. All of them open at once, stacked, also those added later. Other sequences wait until this one has ended.
/// </summary>
/// <param name="mayDisposeWhenEmpty">False if popups will be added later: the sequence then blocks all others until
/// <see cref="SetDisposable"/>, even while it is empty.</param>
public sealed class PopupSequence(bool mayDisposeWhenEmpty = true)
{
    private readonly List<PopupRequest> _queue = [];
    private bool _mayDisposeWhenEmpty = mayDisposeWhenEmpty;

    public event Action? QueueChangedEvent;

    /// <summary>Whether the sequence has ended. Popups requested in it now open as single popups.</summary>
    public bool IsDisposed { get; private set; }

    public bool HasNextRequest => _queue.Count > 0;

    public bool IsDisposable => _mayDisposeWhenEmpty && !HasNextRequest;

    /// <summary>Whether more popups will be added.</summary>
    public bool ExpectsMorePopups => !_mayDisposeWhenEmpty;

    public void AddRequest(PopupRequest request)
    {
        _queue.Add(request);
        QueueChangedEvent?.Invoke();
    }

    /// <summary>Does nothing if the request doesn't wait here.</summary>
    public void RemoveRequest(PopupRequest request) => _queue.Remove(request);

    /// <summary>Removes and returns the oldest request, or null.</summary>
    public PopupRequest? Pop() => _queue.Pop(0);

    public bool Contains(PopupRequest request) => _queue.Contains(request);

    public bool IsPopupRequested<T>(Func<T, bool>? predicate = null)
        where T : PopupRequest =>
        _queue.Exists(request => request is T match && predicate?.Invoke(match) != false);

    /// <summary>Lets the sequence end when its last popup closes.</summary>
    public void SetDisposable()
    {
        _mayDisposeWhenEmpty = true;
        if (!HasNextRequest)
            QueueChangedEvent?.Invoke();
    }

    internal void Dispose() => IsDisposed = true;
}
