namespace Harborside.Game.World;

/// <summary>What the design of an island says of one of its blocks of land.</summary>
public sealed record IslandSetupExpansion(GridIndex Index)
{
    /// <summary>Without this it stays as it is for ever.</summary>
    public bool Unlockable { get; init; }

    /// <summary>Whether it opens with the portal on it.</summary>
    public bool PortalUnlockable { get; init; }

    public bool InitiallyUnlocked { get; init; }

    /// <summary>Whether it opens for free when one of its neighbours does.</summary>
    public bool AutomaticallyUnlocked { get; init; }

    /// <summary>How wooded its middle is while it is locked: 20 is the heart of a deep wood, 0 is bare.</summary>
    public int SceneryItemCount { get; init; }

    /// <summary>Crags and the like that stand there as long, each on a place of its own.</summary>
    public IReadOnlyList<IslandSetupBuilding> Sights { get; init; } = [];

    public ExpansionChestType ExpansionChestType { get; init; }

    public ExpansionChestPositionType ExpansionChestPositionType { get; init; }

    /// <summary>Counted back from the front corner of the block.</summary>
    public GridIndex ExpansionChestHintIndex { get; init; }
}
