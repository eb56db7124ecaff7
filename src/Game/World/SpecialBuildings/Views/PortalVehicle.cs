using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The ship, plane or helicopter of a portal, on an island or on the world map.</summary>
public sealed class PortalVehicle : Component
{
    private const float FramesPerSecond = 14;

    private static readonly Dictionary<PortalBuildingType, string> Keys = new()
    {
        [PortalBuildingType.Port] = "secondTry",
        [PortalBuildingType.CruiseShipPlatform] = "eventually",
        [PortalBuildingType.Airport] = "whistler",
        [PortalBuildingType.HelicopterPlatform] = "bobble",
    };

    // The offset of the shadow for each unit of height.
    private static readonly Vector2 ShadowOffsetPerHeight = new(0.55f, -0.35f);

    private readonly Dictionary<string, DirectionFrames> _frames = [];

    private readonly SpriteRenderer _body, _shadow;

    public PortalVehicle(SceneObject parent, PortalBuildingType type, float scale)
    {
        Type = type;
        var vehicle = new SceneObject(Keys[type], parent);
        (_shadow, _body) = (AddPicture("Shadow"), AddPicture("Body"));
        vehicle.Add(this);

        SpriteRenderer AddPicture(string name)
        {
            var picture = new SceneObject(name, vehicle);
            picture.Transform.Scale = new Vector2(scale);
            return picture.Add(new SpriteRenderer());
        }
    }

    public PortalBuildingType Type { get; }

    public bool Flies => Type is PortalBuildingType.Airport or PortalBuildingType.HelicopterPlatform;

    /// <param name="position">The position on the ground, relative to the parent.</param>
    /// <param name="height">The height above the ground.</param>
    public void Place(Vector2 position, float height, Vector2 heading, bool isRunning)
    {
        Transform.Position = new Vector3(position, 0);
        _body.Transform.Position = new Vector3(0, height, 0);
        _shadow.Transform.Position = new Vector3(ShadowOffsetPerHeight * height, 0);

        var frames = FindFrames(heading.X > 0, heading.Y > 0);
        var frame = isRunning ? (int)(Application.Current.Clock.Time * FramesPerSecond) % frames.Frames.Count : 0;
        (_body.Sprite, _shadow.Sprite) = (frames.Frames[frame], frames.Shadows[frame]);
    }

    public void SetMaterial(MaterialType type) => _body.Material = MaterialAssetCollection.GetAsset(type).Material;

    public void SetHidden(bool hidden) => _body.IsEnabled = _shadow.IsEnabled = !hidden;

    public void SetSortingOrder(int order) => (_shadow.SortingOrder, _body.SortingOrder) = (order, order + 1);

    public void SetAlpha(float alpha) => _body.Colour = _shadow.Colour = Colour.White.WithAlpha(alpha);

    private DirectionFrames FindFrames(bool isEast, bool isNorth)
    {
        var heading = isNorth ? isEast ? "ne" : "nw" : isEast ? "se" : "sw";
        if (!_frames.TryGetValue(heading, out var frames))
        {
            var (name, pictures) = ($"{Keys[Type]}-{heading}", Resources.Pictures);
            _frames[heading] = frames = new DirectionFrames(pictures.GetFrames(name), pictures.GetFrames($"{name}-shadow"));
        }
        return frames;
    }

    private sealed record DirectionFrames(IReadOnlyList<Sprite> Frames, IReadOnlyList<Sprite> Shadows);
}
