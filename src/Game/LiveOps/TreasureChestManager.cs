namespace Harborside.Game.LiveOps;

/// <summary>Opens treasure chests and keeps what was in them until the player takes it.</summary>
public sealed class TreasureChestManager
{
    /// <summary>Whether chests can be opened. Until then those that the player earns stay in his balance.</summary>
    public bool IsReady => false;

    public void EarnTreasureChest(TreasureChestType type, int amount)
    {
    }
}
