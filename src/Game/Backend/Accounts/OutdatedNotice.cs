using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Explains once why signing in fails after the player has gone back to an older version of the game.</summary>
public sealed class OutdatedNotice(StorageDictionary storage, Game game) : IGameFeature<OutdatedNotice>
{
    private const string HasToldKey = "HasTold";

    private readonly TavrinServer _server = game.GameServer.TavrinServer;
    private bool _wasShown = storage.Get(HasToldKey, false);

    public static string StorageKey => "OutdatedNotice";

    public static OutdatedNotice Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _server.AuthenticationController.OutdatedEvent += OnOutdated;
        if (_server.AuthenticationController.IsOutdated)
            OnOutdated();
    }

    public void Release() => _server.AuthenticationController.OutdatedEvent -= OnOutdated;

    public StorageDictionary Serialize()
    {
        // If the player could sign in since, the notice is shown again the next time.
        storage.Set(HasToldKey, _wasShown && !_server.IsAuthenticated);
        return storage;
    }

    private void OnOutdated()
    {
        if (!_wasShown)
            game.Get<InterruptionQueue>().Add(TryShow);
    }

    private bool TryShow()
    {
        _wasShown = true;
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("account_outdated")
            .SetTexts(Localization.Key("update_available"), Localization.Key("account_outdated"))
            .SetLeftOkButton());
        return true;
    }
}
