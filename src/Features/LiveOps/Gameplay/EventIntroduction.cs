using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Explains an event with gameplay of its own, once and in its turn.</summary>
/// <param name="key">Where the save says that the player knows the event.</param>
/// <param name="createRequest">Gets what to call when the player has seen it.</param>
internal sealed class EventIntroduction(
    StorageDictionary storage, string key, Core.Game game, IGameplayEvent gameplayEvent, Func<Action, PopupRequest> createRequest)
{
    private bool _isKnown = storage.Get(key, false);
    private PopupRequest? _request;

    private bool IsDue =>
        !_isKnown && gameplayEvent.CurrentState is GameplayEventState.Enabled && !game.PopupManager.IsPopupRequested(_request);

    public void Await()
    {
        if (IsDue)
            game.Get<InterruptionQueue>().Await(TryShow);
    }

    public void Release() => game.Get<InterruptionQueue>().GiveUp(TryShow);

    public void Serialize() => storage.Set(key, _isKnown);

    /// <summary>Whether there was something to tell.</summary>
    public bool TryShow()
    {
        if (!IsDue)
            return false;
        game.PopupManager.RequestSinglePopup(_request = createRequest(() => _isKnown = true));
        return true;
    }
}
