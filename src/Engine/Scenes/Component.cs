using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Harborside.Engine;

/// <summary>
/// A behaviour of a <see cref="SceneObject"/>. Hooks that a class doesn't override cost nothing. When a tree becomes active, the created
/// hooks of all its components run first, then their enabled hooks, and later their first-frame hooks.
/// </summary>
public abstract class Component
{
    private bool _isEnabled = true;
    private Stack<Action>? _subscriptions;
    private int _permanentSubscriptions;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether the component itself is enabled. To be live, it also needs an active object.</summary>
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

    /// <summary>Whether the first frame of the component is still to come. Until then, it gets no updates.</summary>
    internal bool AwaitsFirstFrame { get; set; }

    /// <summary>The number of the component in the order in which all components were created.</summary>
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
    /// Handles an event of an object that may outlive this component, until the component is destroyed: <c>Listen(UpdateLook, on =>
    /// quest.RewardChangedEvent += on, on => quest.RewardChangedEvent -= on)</c>.
    /// </summary>
    protected void Listen<THandler>(THandler handler, Action<THandler> subscribe, Action<THandler> unsubscribe)
        where THandler : Delegate
    {
        subscribe(handler);
        (_subscriptions ??= []).Push(() => unsubscribe(handler));
    }

    /// <summary>Keeps all present subscriptions of <see cref="Listen"/> until the component is destroyed.</summary>
    protected void KeepListening() => _permanentSubscriptions = _subscriptions?.Count ?? 0;

    /// <summary>
    /// Ends all subscriptions that were added after <see cref="KeepListening"/>. For views that show one object after another.
    /// </summary>
    protected void StopListening()
    {
        while (_subscriptions?.Count > _permanentSubscriptions)
            _subscriptions.Pop()();
    }

    /// <summary>Called once, when the finished tree first becomes active.</summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Called once, in the first frame in which the component is live, before its first update.</summary>
    protected internal virtual void OnFirstFrame()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>Called in every frame, after all updates and routines.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>Called once, and only if <see cref="OnCreated"/> was called.</summary>
    protected internal virtual void OnDestroyed()
    {
    }

    protected internal virtual void OnPaused(bool isPaused)
    {
    }

    /// <summary>Called when the size of the object's UI rectangle has changed.</summary>
    protected internal virtual void OnSizeChanged()
    {
    }

    /// <summary>Called when a child was added, removed, activated or deactivated, or when the order of the children has changed.</summary>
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
        _permanentSubscriptions = 0;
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
