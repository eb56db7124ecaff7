using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The picture of an object on a grid, and its shadow. Also used without a <see cref="GridTileView"/>, for buildings that are being placed
/// or are under construction.
/// </summary>
public sealed class GridObjectRendererGroup : Component
{
    private Collider? _clickArea;
    private BuildingAnimations? _animations;

    public GridObjectRendererGroup(SceneObject parent)
    {
        var pictures = new SceneObject("Pictures", parent);
        ShadowRenderer = pictures.Add(new SpriteRenderer { SortingLayer = SortingLayer.Shadows });
        ShadowRenderer.Caster = MainRenderer = pictures.Add(new SpriteRenderer());
        pictures.Add(this);
    }

    public SpriteRenderer MainRenderer { get; }

    public SpriteRenderer ShadowRenderer { get; }

    /// <summary>The name of the picture that is shown.</summary>
    public string Picture { get; private set; } = "";

    /// <summary>Shows a picture that can be clicked inside its outline.</summary>
    public static GridObjectRendererGroup CreateTappable(SceneObject parent, string picture)
    {
        var group = new GridObjectRendererGroup(parent);
        group.Show(picture);
        group._clickArea = group.Object.Add(
            new PolygonCollider { Paths = [Resources.Pictures.GetClickableArea(picture)], Renderer = group.MainRenderer });
        return group;
    }

    /// <summary>Shows a building with its animations.</summary>
    public void Show(IGridTileProperties properties, IBuildingImageData data)
    {
        Show(AccessoryUtilities.GetPictureName(properties, data.AccessoryIndex));
        Transform.SetFlipped(data.IsFlipped);
        _animations ??= new SceneObject("Life", Object).Add(new BuildingAnimations());
        _animations.Show(Picture);
        _animations.PutInFront(MainRenderer);
    }

    public void Show(string picture)
    {
        Picture = picture;
        var pictures = Resources.Pictures;
        MainRenderer.Sprite = pictures[picture];
        ShadowRenderer.Sprite = pictures.Contains($"{picture}-shadow") ? pictures[$"{picture}-shadow"] : null;
    }

    /// <summary>Sets the layer of the picture. The shadow stays on the ground.</summary>
    public void SetSortingLayer(SortingLayer sortingLayer) => MainRenderer.SortingLayer = sortingLayer;

    public void SetSortingOrder(int sortingOrder)
    {
        MainRenderer.SortingOrder = ShadowRenderer.SortingOrder = sortingOrder;
        _animations?.PutInFront(MainRenderer);
    }

    public void SetHidden(bool hidden)
    {
        MainRenderer.IsEnabled = ShadowRenderer.IsEnabled = !hidden;
        _clickArea?.IsEnabled = !hidden;
        _animations?.Object.IsActive = !hidden;
    }

    /// <summary>Tints the picture. The result depends on its material.</summary>
    public void SetColor(Colour colour)
    {
        MainRenderer.Colour = colour;
        _animations?.SetColor(colour);
    }

    /// <summary>Sets the opacity of the picture and its shadow.</summary>
    public void SetAlpha(float alpha) => MainRenderer.Colour = ShadowRenderer.Colour = Colour.White.WithAlpha(alpha);

    public void SetMaterial(MaterialType type)
    {
        MainRenderer.ApplyMaterial(type);
        _animations?.SetMaterial(type);
    }

    /// <summary>Stops the animations of a building, or plays them from their start.</summary>
    public void SetPaused(bool paused) => _animations?.SetPaused(paused);

    /// <summary>Replaces pure red, green and blue of the picture.</summary>
    public void SetColorScheme(ColorScheme scheme) => MainRenderer.Material = scheme.Material;
}
