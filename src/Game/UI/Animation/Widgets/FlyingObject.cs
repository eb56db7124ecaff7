using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Flies from one view to another and is gone: a star on its way to its place.</summary>
public sealed class FlyingObject : Component
{
    private Action? _onComplete;

    public required Tweener Tweener { get; init; }

    /// <summary>One of the tweener's tracks.</summary>
    public required FlightTrack Flight { get; init; }

    /// <param name="onComplete">Called on arrival; never when the object ends on its way.</param>
    public void PlayAnimation(Vector3 startPosition, Transform target, Action? onComplete)
    {
        _onComplete = onComplete;
        Transform.WorldPosition = startPosition;
        Flight.Destination = target;
        Tweener.Play();
    }

    protected override void OnCreated() => Tweener.FinishedPlaying += OnFinishedPlaying;

    private void OnFinishedPlaying(Tweener tweener)
    {
        _onComplete?.Invoke();
        Object.Destroy();
    }
}
