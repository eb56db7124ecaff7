namespace Harborside.Game.World;

/// <summary>Decides the content and the appearance of a chest on an expansion block.</summary>
public enum ExpansionChestType
{
    None = 0,
    Type1 = 1,
    Type2 = 2,
    Type3 = 3,
    Type4 = 4,
    EarlyReward = 5,
    MidReward = 6,
    EndReward = 7,
    Type8 = 8,
    Type9 = 9,
    Type10 = 10,
    Type11 = 11,
    Type12 = 12,
    Type13 = 13,
    Type14 = 14,
    Type15 = 15,
}

/// <summary>Where on its expansion block a chest appears.</summary>
public enum ExpansionChestPositionType
{
    Random = 0,
    Center = 1,

    /// <summary>As close as possible to a tile that is given in the island's map.</summary>
    Hint = 2,
}
