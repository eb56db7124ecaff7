using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>What is given up after the weather: the fine blur behind windows.</summary>
public sealed class BackdropPerformance(StorageDictionary storage, Core.Game game) : IGameFeature<BackdropPerformance>
{
    public static string StorageKey => "BackdropPerformanceListener";

    public PerformanceListener Listener { get; } = new(storage);

    public static BackdropPerformance Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted() => game.PerformanceMonitor.RegisterPerformanceListener(Listener);

    public StorageDictionary Serialize() => Listener.Serialize();
}
