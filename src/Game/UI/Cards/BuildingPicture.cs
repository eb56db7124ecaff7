using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.UI;

/// <summary>
/// The picture of a building, animated as on the island, scaled to fit and aligned to the bottom. The shadow is a separate view, so that a
/// card can draw it between the grass and the sky.
/// </summary>
public sealed class BuildingPicture : Component, ILayoutController, ILayoutElement
{
    private Sprite? _shadow;
    private BuildingImageAnimations? _animations;

    public BuildingPicture()
    {
        var view = Build.New("House");
        Picture.Object.SetParent(view);
        view.Add(this);
    }

    /// <summary>The maximum scale, so that small buildings aren't enlarged too much.</summary>
    public float MaxScale { get; set; } = 2.3f;

    /// <summary>The part of the height that a picture may fill. Less than 1 keeps tall buildings out of the upper corners of a card.</summary>
    public float HeightShare { get; set; } = 1;

    /// <summary>Whether the picture is in the middle instead of at the bottom.</summary>
    public bool IsCentred { get; init; }

    public Image Picture { get; } = Build.New("Picture").Add(new Image());

    /// <summary>The shadow. Give it the same rectangle as this view.</summary>
    public BuildingPictureShadow Shadow { get; } = Build.New("Shadow").Add(new BuildingPictureShadow());

    LayoutSize ILayoutElement.Width => new(0, 240);

    LayoutSize ILayoutElement.Height => new(0, 220);

    public static Sprite GetPicture(IGridTileProperties properties, IBuildingImageData? imageData) =>
        Resources.Pictures[AccessoryUtilities.GetPictureName(properties, imageData?.AccessoryIndex ?? -1)];

    public void Show(IGridTileProperties properties, IBuildingImageData? imageData)
    {
        var name = AccessoryUtilities.GetPictureName(properties, imageData?.AccessoryIndex ?? -1);
        Show(Resources.Pictures[name], Resources.Pictures[$"{name}-shadow"], name);
    }

    /// <summary>Shows a picture without animations, or nothing.</summary>
    public void Show(Sprite? picture, Sprite? shadow) => Show(picture, shadow, name: "");

    // Hides the shadow and the animations until the picture has been loaded.
    protected override void OnUpdate()
    {
        Shadow.IsEnabled = Picture.Sprite?.Texture.IsUploaded == true;
        _animations?.IsSeen = Shadow.IsEnabled;
    }

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        if (axis == Axis.Vertical)
            Place();
    }

    private void Show(Sprite? picture, Sprite? shadow, string name)
    {
        (Picture.Sprite, Picture.IsEnabled, _shadow) = (picture, picture != null, shadow);
        if (name != "")
            _animations ??= new BuildingImageAnimations(Picture);
        _animations?.Show(name);
        Place();
    }

    private void Place()
    {
        if (Picture.Sprite is not { } sprite)
            return;
        var (room, size) = (Object.Rect.Size, sprite.Size);
        var scale = MathF.Min(MaxScale, MathF.Min(room.X / size.X, room.Y * HeightShare / size.Y));
        var corner = (room - (size * scale)) * new Vector2(0.5f, IsCentred ? 0.5f : 0);
        var origin = corner + (sprite.Pivot * size * scale);

        var rect = Picture.Object.Rect;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.Zero;
        rect.Pivot = Vector2.Zero;
        (rect.Size, rect.AnchoredPosition) = (size * scale, corner);
        _animations?.Place(origin - corner, scale);
        var shadow = _shadow?.Bounds ?? default;
        Shadow.Show(_shadow, Rect.Between(origin + (shadow.Min * scale), origin + (shadow.Max * scale)));
    }
}
