using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Explains a gameplay event to the player, once, when <see cref="InterruptionQueue"/> allows it.</summary>
/// <param name="key">Save key for whether the player has seen the explanation.</param>
/// <param name="createRequest">Creates the popup request. Its argument must be called when the player has seen the popup.</param>
internal sealed class EventIntroduction(
    StorageDictionary storage, string key, Game game, IGameplayEvent gameplayEvent, Func<Action, PopupRequest> createRequest)
{
    private bool _hasBeenShown = storage.Get(key, false);
    private PopupRequest? _request;

    private bool IsDue =>
        !_hasBeenShown && gameplayEvent.CurrentState is GameplayEventState.Enabled && !game.PopupManager.IsPopupRequested(_request);

    public void AddToQueue()
    {
        if (IsDue)
            game.Get<InterruptionQueue>().Add(TryShow);
    }

    public void Release() => game.Get<InterruptionQueue>().Remove(TryShow);

    public void Serialize() => storage.Set(key, _hasBeenShown);

    /// <summary>Opens the explanation now, if the player hasn't seen it. Returns whether it was opened.</summary>
    public bool TryShow()
    {
        if (!IsDue)
            return false;
        game.PopupManager.RequestSinglePopup(_request = createRequest(() => _hasBeenShown = true));
        return true;
    }
}
