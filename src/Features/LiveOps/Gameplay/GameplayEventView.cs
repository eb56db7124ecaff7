using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Applies the pictures and texts of the running event to the game, as soon as its asset pack has been loaded.</summary>
public abstract class GameplayEventView<TGameplayEvent, TLiveOpsEvent, TProperties, TAssets>(
    GameplayEventManager<TGameplayEvent, TLiveOpsEvent> eventManager) : Component
    where TGameplayEvent : GameplayEvent<TLiveOpsEvent, TProperties, TAssets>
    where TLiveOpsEvent : GameplayLiveOpsEvent<TProperties, TAssets>, ILiveOpsEventClass
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    // The pictures belong to the event's asset pack, which is unloaded after the event.
    private readonly List<Action> _resets = [];

    /// <summary>Raised when the pictures and texts of the event are in use.</summary>
    public event Action? AssetsAppliedEvent;

    protected abstract void ApplyAssets(TAssets assets);

    /// <summary>Replaces the pictures and names of a currency everywhere in the game, until the event is over.</summary>
    protected void LoadCurrency(RemoteCurrencySprites sprites)
    {
        CurrencySpriteAssetCollection.UpdateAsset(sprites);
        _resets.Add(() => CurrencySpriteAssetCollection.ResetAsset(sprites.CurrencyType));
    }

    /// <summary>Replaces the picture of the character who explains the event, until it is over.</summary>
    protected void LoadCharacter(CharacterType type, Sprite sprite)
    {
        CharacterSpriteAssetCollection.UpdateAsset(type, sprite);
        _resets.Add(() => CharacterSpriteAssetCollection.ResetAsset(type));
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
        _resets.ForEach(reset => reset());
        _resets.Clear();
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
