using System.Numerics;
using Harborside.Game.Buildings;

namespace Harborside.Game.UI;

/// <summary>
/// A building, as large as it fits, on the lower edge of its room. Its shadow is a view of its own, so that a card can let it fall on
/// the lawn only.
/// </summary>
public sealed class BuildingPicture : Component, ILayoutController, ILayoutElement
{
    private Sprite? _shadow;
    private string _name = "";
    private BuildingImageAnimations? _life;

    public BuildingPicture()
    {
        var view = Build.New("House");
        Picture.Object.SetParent(view);
        view.Add(this);
    }

    /// <summary>Small ones don't grow beyond this many units for each of theirs.</summary>
    public float Largest { get; set; } = 2.3f;

    public Image Picture { get; } = Build.New("Picture").Add(new Image());

    /// <summary>Whether it smokes, waves and shines as on the island. Keep that for one of many, or nobody knows where to look.</summary>
    public bool IsAlive
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowLife();
        }
    }

    /// <summary>Has the same rectangle as the house.</summary>
    public BuildingPictureShadow Shadow { get; } = Build.New("Shadow").Add(new BuildingPictureShadow());

    LayoutSize ILayoutElement.Width => new(0, 240, -1);

    LayoutSize ILayoutElement.Height => new(0, 220, -1);

    public static Sprite GetPicture(IGridTileProperties properties, IBuildingImageData? imageData) =>
        Resources.Pictures[AccessoryUtilities.GetPictureName(properties, imageData?.AccessoryIndex ?? -1)];

    public void Show(IGridTileProperties properties, IBuildingImageData? imageData)
    {
        var name = AccessoryUtilities.GetPictureName(properties, imageData?.AccessoryIndex ?? -1);
        Show(Resources.Pictures[name], Resources.Pictures[$"{name}-shadow"], name);
    }

    /// <summary>Something that has no life of its own.</summary>
    public void Show(Sprite picture, Sprite? shadow) => Show(picture, shadow, name: "");

    // What throws a shadow is seen, and nobody sits on a roof that isn't there yet.
    protected override void OnUpdate()
    {
        Shadow.IsEnabled = Picture.Sprite?.Texture.IsUploaded == true;
        _life?.IsSeen = Shadow.IsEnabled;
    }

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        if (axis == Axis.Vertical)
            Place();
    }

    private void Show(Sprite picture, Sprite? shadow, string name)
    {
        (Picture.Sprite, _shadow, _name) = (picture, shadow, name);
        ShowLife();
        Place();
    }

    private void ShowLife()
    {
        if (IsAlive && _life == null)
        {
            _life = new BuildingImageAnimations(Picture);
            Place();
        }
        _life?.Show(IsAlive ? _name : "");
    }

    private void Place()
    {
        if (Picture.Sprite is not { } sprite)
            return;
        var (room, size) = (Object.Rect.Size, sprite.Size);
        var scale = MathF.Min(Largest, MathF.Min(room.X / size.X, room.Y / size.Y));
        var corner = new Vector2((room.X - (size.X * scale)) / 2, 0);
        var origin = corner + (sprite.Pivot * size * scale);

        var rect = Picture.Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        (rect.Size, rect.AnchoredPosition) = (size * scale, corner);
        _life?.Place(origin - corner, scale);
        if (_shadow != null)
            Shadow.Show(_shadow, Rect.Between(origin + (_shadow.Bounds.Min * scale), origin + (_shadow.Bounds.Max * scale)));
    }
}
