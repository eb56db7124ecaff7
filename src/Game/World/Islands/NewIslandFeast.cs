using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>Celebrates an island that the player can go to now: at once if he has just paid for it, else when it is quiet.</summary>
public sealed class NewIslandFeast : IGameFeature<NewIslandFeast>
{
    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;

    private NewIslandFeast(StorageDictionary storage, Core.Game game) => (_storage, _game) = (storage, game);

    public static string StorageKey => "NewIslandFeast";

    public static NewIslandFeast Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted() => _game.IslandsManager.IslandUnlockedEvent += OnIslandUnlocked;

    public StorageDictionary Serialize() => _storage;

    private void OnIslandUnlocked(IslandId islandId)
    {
        if (_game.PopupManager.IsShowingPopup)
            Celebrate(islandId);
        else
            _game.Get<QuietMoments>().Await(() => Celebrate(islandId), Occasion.News);
    }

    private void Celebrate(IslandId islandId)
    {
        // Who was there meanwhile needs no invitation.
        if (_game.IslandsManager.GetIsland(islandId) is { HasBeenOpened: false })
            _game.PopupManager.RequestSinglePopup(new IslandPopupRequest(islandId));
    }
}
