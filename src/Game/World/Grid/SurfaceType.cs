namespace Harborside.Game.World;

/// <summary>What a tile is made of. A tile has one of them; a building may stand on several. Saved by number.</summary>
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
