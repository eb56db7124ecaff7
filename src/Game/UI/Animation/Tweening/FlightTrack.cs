using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Leads an object in an arc from where it is to another one, which may move meanwhile.</summary>
public sealed class FlightTrack : TweenerTrack
{
    private Vector2 _start;

    public Transform? Destination { get; set; }

    /// <summary>How far the way bends to the left, as a share of its length.</summary>
    public float Bend { get; set; } = 0.2f;

    protected override void ReadStart(SceneObject node) => _start = Find(node.Transform);

    protected override void Show(SceneObject node, float way)
    {
        if (Destination is not { Object.IsDestroyed: false })
            return;
        var straight = Find(Destination) - _start;
        var aside = new Vector2(-straight.Y, straight.X) * Bend * (4 * way * (1 - way));
        node.Transform.WorldPosition = new Vector3(_start + (straight * way) + aside, node.Transform.WorldDepth);
    }

    private static Vector2 Find(Transform place) => new(place.WorldPosition.X, place.WorldPosition.Y);
}
