namespace Harborside.Game.World;

/// <summary>
/// The material of a tile. A tile has a single one; a building may be allowed on several. Saves contain the values, so they must not
/// change.
/// </summary>
[Flags]
public enum SurfaceType
{
    All = -1,
    None = 0,
    Grass = 1,
    Beach = 2,
    Water = 4,
    Sand = 8,
    Rock = 16,
    Mud = 32,
    Snow = 64,
    AnyTypeOfLand = Grass | Beach | Sand | Rock | Mud | Snow,
}
