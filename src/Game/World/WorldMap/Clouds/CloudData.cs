using System.Collections;
using System.Numerics;

namespace Harborside.Game.World;

/// <summary>A large cloud over the world map, with its shadow on the sea.</summary>
/// <param name="animationOffset">The offset of the size animation, as a fraction of a cycle, so that clouds aren't in step.</param>
public sealed class CloudData(SpriteRenderer cloud, SpriteRenderer shadow, float animationOffset)
{
    public static readonly Colour CloudColor = Colour.White;
    public static readonly Colour ShadowColor = Colour.Black.WithAlpha(0.15f);

    // Above all shadows, which have the same numbers.
    private const int CloudOrder = 10_000;
    private const float FadeDuration = 1;

    // How much the cloud grows while it fades out.
    private const float FadeGrowth = 0.2f;

    private readonly List<WorldMapObjectView> _registeredObjects = [];

    public float AnimationOffset => animationOffset;

    public Transform CloudTransform => cloud.Transform;

    public Transform ShadowTransform => shadow.Transform;

    public Vector2 Position { get; } = new(cloud.Transform.WorldPosition.X, cloud.Transform.WorldPosition.Y);

    public bool IsVisible
    {
        get;
        private set
        {
            field = value;
            cloud.IsEnabled = shadow.IsEnabled = value;
        }
    } = true;

    /// <summary>Whether the cloud is over an object, or just at the edge of its area.</summary>
    public bool Covers(WorldMapObjectView view) => Vector2.Clamp(Position, view.CloudArea.Min, view.CloudArea.Max) == Position;

    public void RegisterObject(WorldMapObjectView view)
    {
        if (!Covers(view))
            return;
        _registeredObjects.Add(view);
        UpdateVisibility();
    }

    public void UnregisterObject(WorldMapObjectView view)
    {
        if (_registeredObjects.Remove(view))
            UpdateVisibility();
    }

    /// <summary>Hides the cloud if anything below it is already visible to the player.</summary>
    public void UpdateVisibility()
    {
        if (_registeredObjects.Exists(view => view.IsVisible))
            Hide();
        else
            Show();
    }

    public void Show()
    {
        IsVisible = true;
        Fade(1);
    }

    public void Hide() => IsVisible = false;

    public void SetScale(Vector2 scale) => CloudTransform.Scale = ShadowTransform.Scale = scale;

    /// <summary>Sets which clouds are in front of this one: those with a higher index. The same applies to the shadows.</summary>
    public void SetIndex(int index) => (cloud.SortingOrder, shadow.SortingOrder) = (CloudOrder + index, index);

    public IEnumerator FadeRoutine()
    {
        var scale = CloudTransform.Scale;
        for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / FadeDuration)
        {
            SetScale(scale * (1 + (FadeGrowth * time)));
            Fade(1 - time);
            yield return null;
        }
        Hide();
    }

    private void Fade(float strength)
    {
        cloud.Colour = CloudColor.WithAlpha(CloudColor.A * strength);
        shadow.Colour = ShadowColor.WithAlpha(ShadowColor.A * strength);
    }
}
