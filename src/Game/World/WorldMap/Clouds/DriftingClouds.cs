using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Small clouds that move with the wind over the known sea, and start again at the other side. They become transparent over islands. At the
/// edges, the large clouds hide them.
/// </summary>
public sealed class DriftingClouds : Component
{
    private const float Height = 60;
    private const float WindSpeed = 9;
    private const float Edge = 1250;

    // The pictures, initial positions and sizes.
    private static readonly (string Picture, Vector2 Place, float Scale)[] Clouds =
    [
        ("map-cloud-e", new(-220, 190), 0.9f), ("map-cloud-f", new(390, 60), 0.95f), ("map-cloud-f", new(-470, -40), 0.85f),
        ("map-cloud-e", new(120, -330), 0.8f), ("map-cloud-f", new(860, 330), 0.9f),
    ];

    private static readonly Vector2 ShadowOffset = new(34, -46);

    // The radii of the area around an island in which the clouds fade.
    private static readonly Vector2 FadeRadii = new(330, 230);

    private readonly List<(Transform Place, SpriteRenderer Shadow, SpriteRenderer Picture)> _clouds = [];

    protected override void OnCreated()
    {
        foreach (var (picture, place, scale) in Clouds)
        {
            var cloud = new SceneObject("Cloud", Object);
            cloud.Transform.Position = new Vector3(place, 0);
            cloud.Transform.Scale = new Vector2(scale);
            _clouds.Add((cloud.Transform, Add("Shadow", new Vector3(ShadowOffset, 0)), Add("Picture", new Vector3(0, 0, -Height))));

            SpriteRenderer Add(string name, Vector3 position)
            {
                var part = new SceneObject(name, cloud);
                part.Transform.Position = position;
                return part.Add(new SpriteRenderer { Sprite = Resources.Pictures[picture], SortingLayer = SortingLayer.BuildingPreview });
            }
        }
    }

    protected override void OnUpdate()
    {
        var distance = WindSpeed * Application.Current.Clock.Delta;
        foreach (var (cloud, shadow, picture) in _clouds)
        {
            var x = cloud.Position.X + distance;
            cloud.Position = cloud.Position with { X = x > Edge ? -Edge : x };
            var strength = FindStrength(new Vector2(cloud.Position.X, cloud.Position.Y));
            shadow.Colour = CloudData.ShadowColor.WithAlpha(CloudData.ShadowColor.A * strength);
            picture.Colour = CloudData.CloudColor.WithAlpha(strength);
        }
    }

    private static float FindStrength(Vector2 place)
    {
        var strength = 1f;
        foreach (var island in WorldMapLayout.Islands)
            strength = MathF.Min(strength, (((place - island.Place) / FadeRadii).Length() - 0.8f) / 0.5f);
        return Ease.InOut(Math.Clamp(strength, 0, 1));
    }
}
