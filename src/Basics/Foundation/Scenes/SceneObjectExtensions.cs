using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Foundation;

public static class SceneObjectExtensions
{
    /// <summary>Gives a picture of the interface one of the game's materials. <see cref="MaterialType.None"/> changes nothing.</summary>
    public static void ApplyMaterial(this Graphic graphic, MaterialType type)
    {
        if (type != MaterialType.None)
            graphic.ApplyMaterial(MaterialAssetCollection.GetAsset(type));
    }

    public static void ApplyMaterial(this Graphic graphic, MaterialAssetSettings settings) => graphic.Material = settings.Material;

    /// <summary>Gives a picture of the world one of the game's materials. <see cref="MaterialType.None"/> changes nothing.</summary>
    public static void ApplyMaterial(this Renderer renderer, MaterialType type)
    {
        if (type != MaterialType.None)
            renderer.Material = MaterialAssetCollection.GetAsset(type).Material;
    }

    public static void SetAllActive(this IReadOnlyList<Component> components, bool isActive)
    {
        for (var index = 0; index < components.Count; index++)
            components[index].Object.IsActive = isActive;
    }

    /// <summary>Mirrors the object horizontally, or undoes that.</summary>
    public static void SetFlipped(this Transform transform, bool isFlipped)
    {
        var width = MathF.Abs(transform.Scale.X);
        transform.Scale = new Vector2(isFlipped ? -width : width, transform.Scale.Y);
    }

    /// <summary>The names of an object and those around it, for messages: "Town -> Street -> Car".</summary>
    public static string GetHierarchyName(this SceneObject sceneObject) =>
        sceneObject.Parent is { } parent ? $"{parent.GetHierarchyName()} -> {sceneObject.Name}" : sceneObject.Name;

    /// <inheritdoc cref="GetHierarchyName(SceneObject)"/>
    public static string GetHierarchyName(this Component component) => component.Object.GetHierarchyName();
}
