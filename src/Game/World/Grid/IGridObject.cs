using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An object on the grid of an island: a building, road, plant, sign, chest or portal.</summary>
public interface IGridObject : IStorable
{
    /// <summary>Raised after <see cref="Area"/> has changed.</summary>
    event Action<IGridObject>? MovedEvent;

    event Action<IGridObject>? FlippedEvent;

    IGridTileProperties Properties { get; }

    GridArea Area { get; }

    /// <summary>Whether the object is drawn mirrored.</summary>
    bool IsFlipped { get; }

    string UniqueIdentifier { get; }

    /// <summary>Called when an adjacent object was added or removed.</summary>
    void UpdateWithNeighbours();

    /// <summary>Moves the object to a new front corner. Check first with the island whether it can stand there.</summary>
    void MoveTo(GridIndex index);

    void Flip(bool flipped);

    /// <summary>Removes the object from the grid permanently.</summary>
    void Destroy();

    /// <param name="position">The position of the pointer on the screen, as in <see cref="OnDrag"/>.</param>
    void OnPressDown(Vector2 position);

    void OnPressUp();

    /// <summary>Called when the player clicks the object.</summary>
    void OnPressed();

    void OnLongPressed();

    void OnDrag(Vector2 position);
}

/// <summary>A grid object that can stand on this kind of island.</summary>
public interface IGridObject<in TIsland> : IGridObject
{
    /// <summary>Adds the object to the grid of an island. If the island is null, the object is destroyed.</summary>
    void AddToIsland(TIsland? island);
}
