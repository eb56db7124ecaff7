using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Whoever digs up a rare decoration has it. Only more of it costs something in the shop.</summary>
public sealed class DugUpDecorations(StorageDictionary storage, Core.Game game) : IGameFeature<DugUpDecorations>
{
    public static string StorageKey => "DugUpDecorations";

    public static DugUpDecorations Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted() => game.BuildingsManager.BuildingUnlockedWithCurrencyEvent += decoration =>
        game.Get<UncollectedRewards>().Give(
            new Reward(decoration), CurrenciesEarnedReason.Unknown, BuildingObtainSource.Gift, "dug_up", isExpected: true);

    public StorageDictionary Serialize() => storage;
}
