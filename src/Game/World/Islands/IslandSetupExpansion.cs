namespace Harborside.Game.World;

/// <summary>The properties of an expansion block in an island's map.</summary>
public sealed record IslandSetupExpansion(GridIndex Index)
{
    /// <summary>Whether the block can be unlocked at all.</summary>
    public bool Unlockable { get; init; } = true;

    /// <summary>Whether the block is unlocked together with the portal on it.</summary>
    public bool PortalUnlockable { get; init; }

    public bool InitiallyUnlocked { get; init; }

    /// <summary>Whether the block is unlocked for free when an adjacent block is.</summary>
    public bool AutomaticallyUnlocked { get; init; }

    /// <summary>The number of trees, rocks and the like on the block while it is locked.</summary>
    public int SceneryItemCount { get; init; }

    /// <summary>Rocks, wrecks and similar landmarks, each on its own tile, which disappear when the block is unlocked.</summary>
    public IReadOnlyList<IslandSetupBuilding> Sights { get; init; } = [];

    public ExpansionChestType ExpansionChestType { get; init; }

    public ExpansionChestPositionType ExpansionChestPositionType { get; init; }

    /// <summary>The preferred tile of the chest, counted backwards from the front corner of the block.</summary>
    public GridIndex ExpansionChestHintIndex { get; init; }
}
