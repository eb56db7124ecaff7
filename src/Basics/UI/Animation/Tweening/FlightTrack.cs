using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Moves an object in an arc from its present position to another object, even if that one moves.</summary>
public sealed class FlightTrack : TweenerTrackBase
{
    private Vector2 _start;

    public Transform? Destination { get; set; }

    /// <summary>How far the arc bends to the left, as a share of the distance.</summary>
    public float Bend { get; set; } = 0.2f;

    protected override void ReadStart(SceneObject node) => _start = GetPosition(node.Transform);

    protected override void Show(SceneObject node, float progress)
    {
        if (Destination is not { Object.IsDestroyed: false })
            return;
        var straight = GetPosition(Destination) - _start;
        var offset = new Vector2(-straight.Y, straight.X) * Bend * (4 * progress * (1 - progress));
        node.Transform.WorldPosition = new Vector3(_start + (straight * progress) + offset, node.Transform.WorldDepth);
    }

    private static Vector2 GetPosition(Transform place) => new(place.WorldPosition.X, place.WorldPosition.Y);
}
