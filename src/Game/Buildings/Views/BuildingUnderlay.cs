using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A coloured diamond on the ground, around the tiles on which something stands or which it reaches.</summary>
public sealed class BuildingUnderlay : Component
{
    /// <param name="parent">Stands on the front corner of the area.</param>
    /// <param name="scaleOffset">Tiles by which it is smaller than the area.</param>
    public BuildingUnderlay(SceneObject parent, Colour color, GridSize size, float scaleOffset)
    {
        var root = new SceneObject("Underlay", parent);
        root.Add(new SpriteRenderer { Sprite = Resources.Pictures["footprint"], SortingLayer = SortingLayer.Shadows, Colour = color });
        root.Add(this);
        SetSize(size.U, size.V, scaleOffset);
    }

    /// <summary>Lets the player see which tiles are the right ones.</summary>
    public void LieBelowTiles()
    {
        var renderer = Object.Get<SpriteRenderer>()!;
        (renderer.SortingLayer, renderer.SortingOrder) = (SortingLayer.Background, GridOverlay.Order - 1);
    }

    /// <param name="widthInTiles">May be more than the building has.</param>
    /// <param name="buildingHeightInTiles">How many tiles the building has.</param>
    public void SetSize(int widthInTiles, int buildingHeightInTiles, float scaleOffset)
    {
        Transform.Scale = new Vector2(widthInTiles - scaleOffset);
        Transform.Position = new Vector3(0, buildingHeightInTiles * IsometricProjection.ElementSize.Y / 2, 0);
    }
}
