using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Anything that stands on an island's grid: buildings, roads, scenery, signs, chests, portals.</summary>
public interface IGridObject : IStorable
{
    /// <summary>Raised when <see cref="Area"/> has changed.</summary>
    event Action<IGridObject>? MovedEvent;

    event Action<IGridObject>? FlippedEvent;

    IGridTileProperties Properties { get; }

    GridArea Area { get; }

    /// <summary>Whether it is drawn mirrored.</summary>
    bool IsFlipped { get; }

    string UniqueIdentifier { get; }

    /// <summary>Called when something next to it came or went.</summary>
    void UpdateWithNeighbours();

    /// <summary>Gives it a new front corner. Ask the island first whether it can stand there.</summary>
    void MoveTo(GridIndex index);

    void Flip(bool flipped);

    /// <summary>Takes it off the grid for good.</summary>
    void Destroy();

    /// <param name="position">Of the pointer on the screen, as in <see cref="OnDrag"/>.</param>
    void OnPressDown(Vector2 position);

    void OnPressUp();

    /// <summary>The player tapped it.</summary>
    void OnPressed();

    void OnLongPressed();

    void OnDrag(Vector2 position);
}

/// <summary>A grid object that can stand on this kind of island.</summary>
public interface IGridObject<in TIsland> : IGridObject
{
    /// <summary>Puts it on the grid of an island; without an island it is destroyed.</summary>
    void AddToIsland(TIsland? island);
}
