using System.Numerics;

namespace Harborside.Game.World;

/// <summary>The large clouds over the world map: dense around the known sea, and over islands that the player can't see yet.</summary>
public sealed class WorldMapCloudController : Component
{
    /// <summary>The duration of a cycle of the size animation, in seconds.</summary>
    public const float AnimationDuration = 20;

    public const float MinimumCloudScale = 1;
    public const float MaximumCloudScale = 1.3f;

    /// <summary>The height of the clouds above the map is between MinZ and MaxZ.</summary>
    public const float MinZ = 70;
    public const float MaxZ = 150;

    // The offset of a cloud's shadow.
    private static readonly Vector2 ShadowOffset = new(46, -38);

    // The distance between columns and between rows of clouds.
    private static readonly Vector2 Distance = new(400, 200);

    private readonly List<CloudData> _clouds = [];
    private readonly Timing _timing;
    private float _animationProgress;

    /// <param name="bounds">The area that the clouds cover.</param>
    public WorldMapCloudController(SceneObject parent, Timing timing, Rect bounds)
    {
        _timing = timing;
        var sky = new SceneObject("Clouds", parent);
        CreateClouds(sky, bounds);
        sky.Add(this);
    }

    public void RegisterObject(WorldMapObjectView view) => _clouds.ForEach(cloud => cloud.RegisterObject(view));

    public void UnregisterObject(WorldMapObjectView view) => _clouds.ForEach(cloud => cloud.UnregisterObject(view));

    /// <summary>Hides the clouds over everything that is visible to the player now, and shows the others.</summary>
    public void UpdateCloudVisibility() => _clouds.ForEach(cloud => cloud.UpdateVisibility());

    /// <summary>The clouds over an object, including hidden ones.</summary>
    public IEnumerable<CloudData> GetCloudsAround(WorldMapObjectView view) => _clouds.Where(cloud => cloud.Covers(view));

    /// <summary>Fades out the clouds over an object.</summary>
    public void FadeCloudsAround(WorldMapObjectView view)
    {
        foreach (var cloud in GetCloudsAround(view))
        {
            if (IsLive)
                StartRoutine(cloud.FadeRoutine());
            else
                cloud.Hide();
        }
    }

    protected override void OnUpdate()
    {
        _animationProgress = (_animationProgress + _timing.GetDeltaTime(DeltaTimeType.Animation)) % AnimationDuration;
        foreach (var cloud in _clouds)
        {
            if (cloud.IsVisible)
                cloud.SetScale(GetScale((_animationProgress / AnimationDuration) + cloud.AnimationOffset));
        }
    }

    // The clouds alternate between wide and flat, and narrow and high.
    private static Vector2 GetScale(float phase)
    {
        var growth = Ease.InOut(1 - MathF.Abs((2 * (phase % 1)) - 1)) * (MaximumCloudScale - MinimumCloudScale);
        return new Vector2(MinimumCloudScale + growth, MaximumCloudScale - growth);
    }

    private void CreateClouds(SceneObject sky, Rect bounds)
    {
        var (clouds, shadows) = (new SceneObject("Clouds", sky), new SceneObject("Shadows", sky));
        var columns = (int)MathF.Ceiling(bounds.Width / Distance.X) + 1;
        var rows = (int)MathF.Ceiling(bounds.Height / Distance.Y) + 1;
        for (var column = 0; column < columns; column++)
        {
            for (var row = rows - 1; row >= 0; row--)
            {
                var place = bounds.Min + (new Vector2(column + (row % 2 / 2f), row) * Distance);
                _clouds.Add(CreateCloud(clouds, shadows, (column * rows) + row, place));
            }
        }
    }

    private static CloudData CreateCloud(SceneObject clouds, SceneObject shadows, int number, Vector2 place)
    {
        var random = Random.Shared;
        var (sizeFactor, height) = (float.Lerp(0.9f, 1.1f, random.NextSingle()), float.Lerp(MinZ, MaxZ, random.NextSingle()));
        var picture = Resources.Pictures[$"map-cloud-{"abc"[random.Next(3)]}"];
        return new CloudData(
            Create($"Cloud_{number}", clouds, new Vector3(place, -height), 1),
            Create($"CloudShadow_{number}", shadows, new Vector3(place + ShadowOffset, 0), 0),
            random.NextSingle());

        SpriteRenderer Create(string name, SceneObject parent, Vector3 position, int order)
        {
            var sized = new SceneObject(name, parent);
            sized.Transform.Position = position;
            sized.Transform.Scale = new Vector2(sizeFactor);
            return new SceneObject("Picture", sized).Add(
                new SpriteRenderer { Sprite = picture, SortingLayer = SortingLayer.BuildingPreview, SortingOrder = order });
        }
    }
}
