using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>Shows ropes around the player's land and around each expansion for sale. On water, they are lines of floats.</summary>
public sealed class ExpansionRopes : Component
{
    // The length of a rope, in tiles.
    private const int Length = 2;

    private readonly GridSize _size;
    private readonly IExpansionManager<IExpansionBlock> _land;

    // The tiles that aren't in the water. The picture of the shore only exists until it is on the GPU.
    private readonly HashSet<GridIndex> _dryTiles;
    private bool _hasChanged = true;

    public ExpansionRopes(SceneObject parent, GridSize size, ShoreMap shore, IExpansionManager<IExpansionBlock> land)
    {
        (_size, _land) = (size, land);
        _dryTiles = [.. new GridArea(new GridIndex(size.U - 1, size.V - 1), size).Indices.Where(tile => shore.GetOffshore(tile) <= 0)];
        Listen<Action<IExpansionBlock>>(
            _ => _hasChanged = true, on => land.ExpansionCanUnlockChangedEvent += on, on => land.ExpansionCanUnlockChangedEvent -= on);
        Listen<Action<IExpansionBlock, Currency>>(
            (_, _) => _hasChanged = true, on => land.ExpansionUnlockedEvent += on, on => land.ExpansionUnlockedEvent -= on);
        new SceneObject("Ropes", parent).Add(this);
    }

    protected override void OnLateUpdate()
    {
        if (!_hasChanged)
            return;
        _hasChanged = false;
        foreach (var rope in Object.Children.ToList())
            rope.Destroy();
        for (var v = 0; v <= _size.V / ExpansionUtilities.BlockSize; v++)
        {
            for (var u = 0; u <= _size.U / ExpansionUtilities.BlockSize; u++)
            {
                AddBorder(new GridIndex(u, v), Direction.SW, behind: Direction.NW);
                AddBorder(new GridIndex(u, v), Direction.SE, behind: Direction.NE);
            }
        }
    }

    /// <summary>Adds ropes between a block and the one behind it, if they have different owners.</summary>
    private void AddBorder(GridIndex block, Direction direction, Direction behind)
    {
        if (FindOwner(block) == FindOwner(block.GetNeighbour(behind)))
            return;
        var tile = new GridIndex(block.U * ExpansionUtilities.BlockSize, block.V * ExpansionUtilities.BlockSize);
        for (var place = 0; place < ExpansionUtilities.BlockSize; place += Length)
        {
            var next = tile.GetNeighbour(direction);
            GridIndex[] beside = [tile, next, tile.GetNeighbour(behind), next.GetNeighbour(behind)];
            var picture = $"landRope-{(direction is Direction.SW ? "sw" : "se")}{(beside.Any(_dryTiles.Contains) ? "" : "-afloat")}";
            var corner = IsometricProjection.GridPointToLocalPosition(new GridPoint(tile.U - 1, tile.V - 1));
            AddPicture($"{picture}-shadow", corner, order: -2);
            AddPicture(picture, corner, order: -1);
            tile = next.GetNeighbour(direction);
        }
    }

    // Above roads, and below the shadows of buildings.
    private void AddPicture(string name, Vector2 position, int order)
    {
        var picture = new SceneObject(name, Object);
        picture.Transform.Position = new Vector3(position, 0);
        picture.Add(new SpriteRenderer { Sprite = Resources.Pictures[name], SortingLayer = SortingLayer.Shadows, SortingOrder = order });
    }

    /// <summary>Returns the same object for all land of the player, another one for each expansion for sale, and null for all other land.</summary>
    private object? FindOwner(GridIndex block) => _land.GetBlockForExpansionIndex(block) switch
    {
        { Unlocked: true } => _land,
        { IsPlayerUnlockable: true } sold => sold,
        _ => null,
    };
}
