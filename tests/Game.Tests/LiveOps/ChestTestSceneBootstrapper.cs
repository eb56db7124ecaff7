using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Starts a scene with nothing but a chest and its sounds. Without a game, the chest is empty.</summary>
internal sealed class ChestTestSceneBootstrapper : Component
{
    public TreasureChestView Chest { get; } = new();

    protected override void OnFirstFrame()
    {
        AudioManager.Initialize(new SettingsAudioPlayerSettings(new Settings(new StorageDictionary())));
        this.Over(Chest, 0.5f, 1, 0, -270);
        Chest.Initialize(new TreasureChestRewards(TreasureChestType.Gold), new RewardDistributorView(null!, null!));
    }
}
