namespace Harborside.Game.LiveOps;

/// <summary>Opens treasure chests and keeps what was in them until the player takes it.</summary>
public sealed class TreasureChestManager
{
    public void EarnTreasureChest(TreasureChestType type, int amount)
    {
    }
}
