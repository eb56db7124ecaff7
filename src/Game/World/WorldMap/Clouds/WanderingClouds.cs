using System.Numerics;

namespace Harborside.Game.World;

/// <summary>Small clouds that the wind carries over the known sea, again and again. Beyond it the great clouds hide them.</summary>
public sealed class WanderingClouds : Component
{
    private const float Height = 60;
    private const float WindSpeed = 9;
    private const float Edge = 1250;

    // Where they are when the map opens, and how large.
    private static readonly (string Picture, Vector2 Place, float Scale)[] Clouds =
    [
        ("map-cloud-e", new(-220, 190), 0.9f), ("map-cloud-f", new(390, 60), 0.95f), ("map-cloud-f", new(-470, -40), 0.85f),
        ("map-cloud-e", new(120, -330), 0.8f), ("map-cloud-f", new(860, 330), 0.9f),
    ];

    private static readonly Vector2 ShadowOffset = new(34, -46);

    private readonly List<Transform> _clouds = [];

    protected override void OnCreated()
    {
        foreach (var (picture, place, scale) in Clouds)
        {
            var cloud = new SceneObject("Cloud", Object);
            cloud.Transform.Position = new Vector3(place, 0);
            cloud.Transform.Scale = new Vector2(scale);
            Add("Shadow", new Vector3(ShadowOffset, 0), CloudData.ShadowColor);
            Add("Picture", new Vector3(0, 0, -Height), CloudData.CloudColor);
            _clouds.Add(cloud.Transform);

            void Add(string name, Vector3 position, Colour colour)
            {
                var part = new SceneObject(name, cloud);
                part.Transform.Position = position;
                part.Add(new SpriteRenderer { Sprite = Resources.Pictures[picture], Colour = colour, SortingLayer = SortingLayer.BuildingPreview });
            }
        }
    }

    protected override void OnUpdate()
    {
        var way = WindSpeed * Application.Current.Clock.Delta;
        foreach (var cloud in _clouds)
        {
            var x = cloud.Position.X + way;
            cloud.Position = cloud.Position with { X = x > Edge ? -Edge : x };
        }
    }
}
