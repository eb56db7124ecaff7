namespace Harborside.Game.Buildings;

/// <summary>The layer of balloons, banners and icons above the tiles of an island. It scales with the island.</summary>
public sealed class OverlayManager : Component
{
    /// <summary>Adds the layer to the stage of an island.</summary>
    public static OverlayManager Create(SceneObject stage)
    {
        var layer = new SceneObject("Overlays", new UIRect { Size = new(10_000, 10_000) }, stage);
        layer.Add(new Canvas());
        return layer.Add(new OverlayManager());
    }
}
