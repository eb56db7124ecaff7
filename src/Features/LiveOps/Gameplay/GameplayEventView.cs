using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Applies the pictures and texts of the running event to the game, as soon as its asset pack has been loaded.</summary>
public abstract class GameplayEventView<TGameplayEvent, TLiveOpsEvent, TProperties, TAssets>(
    GameplayEventManager<TGameplayEvent, TLiveOpsEvent> eventManager) : Component
    where TGameplayEvent : GameplayEvent<TLiveOpsEvent, TProperties, TAssets>
    where TLiveOpsEvent : GameplayLiveOpsEvent<TProperties, TAssets>, ILiveOpsEventClass
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    private readonly HashSet<CurrencyType> _currencies = [];

    /// <summary>Raised when the pictures and texts of the event are in use.</summary>
    public event Action? AssetsAppliedEvent;

    protected abstract void ApplyAssets(TAssets assets);

    /// <summary>Replaces the pictures and names of a currency everywhere in the game, until the event is over.</summary>
    protected void LoadCurrency(RemoteCurrencySprites sprites)
    {
        _currencies.Add(sprites.CurrencyType);
        CurrencySpriteAssetCollection.UpdateAsset(sprites);
    }

    protected override void OnCreated()
    {
        Listen<Action<TGameplayEvent?>>(
            OnEventChanged, on => eventManager.EventChangedEvent += on, on => eventManager.EventChangedEvent -= on);
        KeepListening();
        OnEventChanged(eventManager.CurrentEvent);
    }

    protected override void OnDestroyed() => OnEventChanged(null);

    private void OnEventChanged(TGameplayEvent? gameplayEvent)
    {
        StopListening();
        foreach (var type in _currencies)
            CurrencySpriteAssetCollection.ResetAsset(type);
        _currencies.Clear();
        if (gameplayEvent == null)
            return;
        Listen<Action<TAssets?>>(OnAssetsLoaded, on => gameplayEvent.AssetsLoadedEvent += on, on => gameplayEvent.AssetsLoadedEvent -= on);
        OnAssetsLoaded(gameplayEvent.Assets);
    }

    private void OnAssetsLoaded(TAssets? assets)
    {
        if (assets == null)
            return;
        ApplyAssets(assets);
        AssetsAppliedEvent?.Invoke();
    }
}
