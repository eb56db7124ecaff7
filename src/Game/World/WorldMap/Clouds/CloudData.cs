using System.Collections;
using System.Numerics;

namespace Harborside.Game.World;

/// <summary>A cloud over the map, with what it throws on the sea.</summary>
/// <param name="animationOffset">How far it is ahead of others in its breathing, as a share of a breath.</param>
public sealed class CloudData(SpriteRenderer cloud, SpriteRenderer shadow, float animationOffset)
{
    public static readonly Colour CloudColor = Colour.White;
    public static readonly Colour ShadowColor = Colour.Black.WithAlpha(0.15f);

    private const float FadeDuration = 1;

    // How much larger it gets while it fades, and how far it gives way.
    private const float Swelling = 0.2f;
    private const float GivingWay = 90;

    // Clouds are wide: also those beside an island hang over it.
    private const float Reach = 110;

    private readonly List<WorldMapObjectView> _registeredObjects = [];

    public float AnimationOffset => animationOffset;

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

    public bool Covers(WorldMapObjectView view) =>
        (view is WorldMapIslandView ? view.CloudArea.Grow(Reach) : view.CloudArea).Contains(Position);

    public void RegisterObject(WorldMapObjectView view)
    {
        if (!Covers(view))
            return;
        _registeredObjects.Add(view);
        UpdateVisibility();
    }

    /// <summary>It gives way to whatever may be seen below it.</summary>
    public void UpdateVisibility()
    {
        IsVisible = !_registeredObjects.Exists(view => view.IsVisible);
        Fade(1);
    }

    public void SetScale(Vector2 scale) => cloud.Transform.Scale = shadow.Transform.Scale = scale;

    /// <summary>Leaves what lies below a point, away from it.</summary>
    public IEnumerator FadeRoutine(Vector2 from)
    {
        var (scale, away) = (cloud.Transform.Scale, Position - from);
        away *= GivingWay / MathF.Max(away.Length(), 1);
        for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / FadeDuration)
        {
            SetScale(scale * (1 + (Swelling * time)));
            cloud.Transform.Shift = shadow.Transform.Shift = away * Ease.In(time);
            Fade(1 - time);
            yield return null;
        }
        Hide();
    }

    public void Hide() => IsVisible = false;

    private void Fade(float strength)
    {
        cloud.Colour = CloudColor.WithAlpha(CloudColor.A * strength);
        shadow.Colour = ShadowColor.WithAlpha(ShadowColor.A * strength);
    }
}
