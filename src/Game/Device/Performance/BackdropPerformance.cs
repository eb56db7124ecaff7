using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Lowers the quality of the blurred backdrop behind popups if the frame rate is too low even without weather effects.</summary>
public sealed class BackdropPerformance(StorageDictionary storage, Game game) : IGameFeature<BackdropPerformance>
{
    public static string StorageKey => "BackdropPerformanceListener";

    public PerformanceListener Listener { get; } = new(storage);

    public static BackdropPerformance Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted() => game.PerformanceMonitor.RegisterPerformanceListener(Listener);

    public StorageDictionary Serialize() => Listener.Serialize();
}
