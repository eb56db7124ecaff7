using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Shows the running event of one kind in the scene: whatever its pack brings is applied as soon as it is there.</summary>
public abstract class GameplayEventView<TGameplayEvent, TLiveOpsEvent, TProperties, TAssets> : Component
    where TGameplayEvent : GameplayEvent<TLiveOpsEvent, TProperties, TAssets>
    where TLiveOpsEvent : GameplayLiveOpsEvent<TProperties, TAssets>
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    private GameplayEventManager<TGameplayEvent, TLiveOpsEvent>? _eventManager;
    private TGameplayEvent? _trackedEvent;

    public void Initialize(GameplayEventManager<TGameplayEvent, TLiveOpsEvent> eventManager)
    {
        _eventManager = eventManager;
        eventManager.EventChangedEvent += OnEventChanged;
        OnEventChanged(eventManager.CurrentEvent);
    }

    protected abstract void ApplyAssets(TAssets assets);

    protected override void OnDestroyed()
    {
        _eventManager?.EventChangedEvent -= OnEventChanged;
        OnEventChanged(null);
    }

    protected virtual void OnEventChanged(TGameplayEvent? gameplayEvent)
    {
        _trackedEvent?.AssetsLoadedEvent -= OnAssetsLoaded;
        _trackedEvent = gameplayEvent;
        if (gameplayEvent == null)
            return;
        gameplayEvent.AssetsLoadedEvent += OnAssetsLoaded;
        OnAssetsLoaded(gameplayEvent.Assets);
    }

    private void OnAssetsLoaded(TAssets? assets)
    {
        if (assets != null)
            ApplyAssets(assets);
    }
}
