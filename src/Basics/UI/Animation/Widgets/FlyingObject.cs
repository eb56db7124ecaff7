using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Moves an object from one view to another, for example a star to its counter, and then destroys it.</summary>
public sealed class FlyingObject : Component
{
    private readonly FlightTrack _flight = new();
    private readonly Tweener _tweener;
    private Action? _onComplete;

    /// <param name="picture">The object to move. It grows to its full size at the start.</param>
    /// <param name="seconds">The duration.</param>
    public FlyingObject(SceneObject picture, float seconds)
    {
        _tweener = picture.Add(new Tweener(_flight.Over(seconds, Ease.InOut), Tween.Scale(0.4f, 1).Over(0.15f, Ease.BackOut)));
        _tweener.FinishedPlaying += OnFinishedPlaying;
        picture.Add(this);
    }

    public Vector2 Size => Object.Rect.Size;

    /// <summary>Starts the flight.</summary>
    /// <param name="startPosition">The start in world coordinates.</param>
    /// <param name="target">The target, which may move.</param>
    /// <param name="onComplete">Called on arrival, but not if the object is destroyed earlier.</param>
    public void PlayAnimation(Vector3 startPosition, Transform target, Action? onComplete)
    {
        _onComplete = onComplete;
        Transform.WorldPosition = startPosition;
        _flight.Destination = target;
        _tweener.Play();
    }

    private void OnFinishedPlaying(Tweener tweener)
    {
        Object.Destroy();
        _onComplete?.Invoke();
    }
}
