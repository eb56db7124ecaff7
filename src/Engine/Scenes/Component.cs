using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Harborside.Engine;

/// <summary>
/// A behaviour of a <see cref="SceneObject"/>. Hooks that a class doesn't override cost nothing.
/// Created hooks of a whole tree run before any of its enabled hooks, and those before any first frame.
/// </summary>
public abstract class Component
{
    private bool _isEnabled = true;
    private Stack<Action>? _subscriptions;
    private int _lasting;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public bool IsDestroyed { get; internal set; }

    /// <summary>This component's own switch.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            if (WasCreated)
                SetLive(value && Object.IsActiveInScene);
        }
    }

    /// <summary>Whether the component takes part in frames: enabled, on an active object in a scene.</summary>
    public bool IsLive { get; private set; }

    internal bool WasCreated { get; private set; }

    /// <summary>Until then it gets no updates.</summary>
    internal bool AwaitsFirstFrame { get; set; }

    /// <summary>Grows with every component created.</summary>
    internal long Order { get; set; }

    internal List<Routine>? OwnRoutines { get; set; }

    /// <summary>Starts a routine that ends with this component's object at the latest. Its first step runs inside this call.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (IsDestroyed || !Object.IsActiveInScene)
            throw new InvalidOperationException($"[{GetType().Name}] A routine cannot start on the inactive object {Object.Path}");
        return Application.Current.Routines.Start(steps, this);
    }

    public void StopRoutines()
    {
        while (OwnRoutines is { Count: > 0 } routines)
            routines[^1].Stop();
    }

    /// <summary>
    /// Hears an event of something that may outlive this component, until the component ends:
    /// <c>Listen(UpdateLook, on => quest.RewardChangedEvent += on, on => quest.RewardChangedEvent -= on)</c>.
    /// </summary>
    protected void Listen<THandler>(THandler handler, Action<THandler> subscribe, Action<THandler> unsubscribe)
        where THandler : Delegate
    {
        subscribe(handler);
        (_subscriptions ??= []).Push(() => unsubscribe(handler));
    }

    /// <summary>What is listened to so far lasts as long as the component.</summary>
    protected void KeepListening() => _lasting = _subscriptions?.Count ?? 0;

    /// <summary>For views that show one thing after another: ends all that was listened to since <see cref="KeepListening"/>.</summary>
    protected void StopListening()
    {
        while (_subscriptions?.Count > _lasting)
            _subscriptions.Pop()();
    }

    /// <summary>Once, when the finished tree first becomes active.</summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Once, in the first frame in which the component is live, before its first update.</summary>
    protected internal virtual void OnFirstFrame()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>Every frame, after all updates and routines.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>Once, and only for components that were created.</summary>
    protected internal virtual void OnDestroyed()
    {
    }

    protected internal virtual void OnFocusChanged(bool hasFocus)
    {
    }

    protected internal virtual void OnPaused(bool isPaused)
    {
    }

    protected internal virtual void OnQuitting()
    {
    }

    /// <summary>The size of the object's UI rectangle has changed.</summary>
    protected internal virtual void OnSizeChanged()
    {
    }

    /// <summary>A child was added, removed, switched on or off, or moved to another place in the order.</summary>
    protected internal virtual void OnChildrenChanged()
    {
    }

    internal void Create()
    {
        if (WasCreated)
            return;
        WasCreated = true;
        Application.Current.Hooks.Add(this);
        Application.Guard(OnCreated);
    }

    internal void SetLive(bool isLive)
    {
        if (IsLive == isLive || IsDestroyed)
            return;
        IsLive = isLive;
        try
        {
            if (isLive)
                OnEnabled();
            else
                OnDisabled();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    internal void End()
    {
        if (IsDestroyed)
            return;
        StopRoutines();
        SetLive(false);
        IsDestroyed = true;
        _lasting = 0;
        StopListening();
        if (WasCreated)
        {
            Application.Current.Hooks.Remove(this);
            Application.Guard(OnDestroyed);
        }
    }
}

public static class ExistenceExtensions
{
    /// <summary>Whether the reference is set and its component was not destroyed meanwhile.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    /// <summary>Whether the reference is set and its object was not destroyed meanwhile.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };
}
