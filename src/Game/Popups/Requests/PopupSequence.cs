namespace Harborside.Game.Popups;

/// <summary>
/// Popups that belong to one flow. They open together, also those added while the flow is on screen; other flows wait until it ends.
/// </summary>
/// <param name="mayDisposeWhenEmpty">False for a flow that will add popups later: it holds back all others until
/// <see cref="SetDisposable"/>.</param>
public sealed class PopupSequence(bool mayDisposeWhenEmpty = true)
{
    private readonly List<PopupRequest> _queue = [];
    private bool _mayDisposeWhenEmpty = mayDisposeWhenEmpty;

    public event Action? QueueChangedEvent;

    /// <summary>Whether the flow has ended. What is added then opens as a flow of its own.</summary>
    public bool IsDisposed { get; private set; }

    public bool IsDisposable => _mayDisposeWhenEmpty && _queue.Count == 0;

    /// <summary>Whether somebody will add more popups.</summary>
    public bool IsGoingOn => !_mayDisposeWhenEmpty;

    public void AddRequest(PopupRequest request)
    {
        _queue.Add(request);
        QueueChangedEvent?.Invoke();
    }

    public void RemoveRequest(PopupRequest request) => _queue.Remove(request);

    /// <summary>Takes out the oldest request.</summary>
    public PopupRequest? Pop()
    {
        var request = _queue.First();
        if (request != null)
            _queue.RemoveAt(0);
        return request;
    }

    public bool Contains(PopupRequest request) => _queue.Contains(request);

    public bool IsPopupRequested<T>(Func<T, bool>? predicate = null)
        where T : PopupRequest =>
        _queue.Exists(request => request is T match && predicate?.Invoke(match) != false);

    /// <summary>The flow ends with its last popup.</summary>
    public void SetDisposable()
    {
        _mayDisposeWhenEmpty = true;
        if (_queue.Count == 0)
            QueueChangedEvent?.Invoke();
    }

    internal void Dispose() => IsDisposed = true;
}
