using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Explains a gameplay event to the player, once.</summary>
/// <param name="key">Save key for whether the player has seen the explanation.</param>
/// <param name="createRequest">Creates the popup request. Its argument must be called when the player has seen the popup.</param>
internal sealed class EventIntroduction(
    StorageDictionary storage, string key, Game game, IGameplayEvent gameplayEvent, Func<Action, PopupRequest> createRequest)
{
    private bool _hasBeenShown = storage.Get(key, false);
    private PopupRequest? _request;

    /// <summary>Opens the explanation, unless the player has seen it. Call this when the event begins and when its assets are loaded.</summary>
    public void TryShow()
    {
        if (!_hasBeenShown && gameplayEvent.CurrentState is GameplayEventState.Enabled && !game.PopupManager.IsPopupRequested(_request))
            game.PopupManager.RequestSinglePopup(_request = createRequest(() => _hasBeenShown = true));
    }

    /// <summary>Closes the explanation. Call this when the event is released.</summary>
    public void Release()
    {
        if (_request != null)
            game.PopupManager.RemovePopupRequest(_request, instant: true);
    }

    public void Serialize() => storage.Set(key, _hasBeenShown);
}
