using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// The trader tells once that he is there, as soon as he would trade: all land that is bought meanwhile makes the way to him dearer.
/// </summary>
public sealed class TraderInvitation(StorageDictionary storage, Core.Game game) : IGameFeature<TraderInvitation>
{
    private const string IsKnownKey = "IsKnown";

    private bool _isKnown = storage.Get(IsKnownKey, false);

    public static string StorageKey => "TraderInvitation";

    private bool IsWaiting => game.CurrenciesTrader.UnlockState is CurrenciesTrader.UnlockStateType.ExpansionLocked;

    public static TraderInvitation Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        game.PopupManager.PopupOpenedEvent += OnPopupOpened;
        game.CurrenciesTrader.UnlockStateChangedEvent += _ => TryInvite();
        TryInvite();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(IsKnownKey, _isKnown);
        return storage;
    }

    private void TryInvite()
    {
        if (!_isKnown && IsWaiting && game.Get<QuietMoments>().TryTake(TryInvite))
            game.IslandsManager.FindTrader()?.OnPressed();
    }

    // Whoever has clicked on him needs no invitation.
    private void OnPopupOpened(PopupRequest request) =>
        _isKnown |= IsWaiting && request is CharacterWithMessagePopupRequest { CharacterType: CharacterType.CurrencyTrader };
}
