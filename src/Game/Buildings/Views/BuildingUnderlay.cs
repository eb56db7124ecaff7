using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A coloured diamond on the ground. It marks the tiles that a building covers or reaches.</summary>
public sealed class BuildingUnderlay : Component
{
    private readonly SpriteRenderer _renderer = new() { Sprite = Resources.Pictures["footprint"], SortingLayer = SortingLayer.Shadows };

    /// <param name="parent">An object at the front corner of the building.</param>
    /// <param name="scaleOffset">By how many tiles the diamond is smaller than the area.</param>
    public BuildingUnderlay(SceneObject parent, Colour color, GridSize size, float scaleOffset)
    {
        var root = new SceneObject("Underlay", parent);
        root.Add(_renderer);
        root.Add(this);
        SetColor(color);
        SetSize(size.U, size.V, scaleOffset);
    }

    public void SetColor(Colour color) => _renderer.Colour = color;

    /// <param name="widthInTiles">The width of the diamond, which may exceed the building.</param>
    /// <param name="buildingHeightInTiles">The length of the building, on whose centre the diamond lies.</param>
    public void SetSize(int widthInTiles, int buildingHeightInTiles, float scaleOffset)
    {
        Transform.Scale = new Vector2(widthInTiles - scaleOffset);
        Transform.Position = new Vector3(0, buildingHeightInTiles * IsometricGridView.ElementSize.Y / 2, 0);
    }
}
