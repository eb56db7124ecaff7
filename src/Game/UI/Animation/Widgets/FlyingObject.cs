using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Flies from one view to another and is gone: a star on its way to its place.</summary>
public sealed class FlyingObject : Component
{
    private readonly FlightTrack _flight = new();
    private readonly Tweener _tweener;
    private Action? _onComplete;

    /// <param name="picture">What flies. It grows to its size as it takes off.</param>
    public FlyingObject(SceneObject picture, float seconds)
    {
        _tweener = picture.Add(new Tweener(_flight.Over(seconds, Ease.InOut), Tween.Scale(0.4f, 1).Over(0.15f, Ease.BackOut)));
        _tweener.FinishedPlaying += OnFinishedPlaying;
        picture.Add(this);
    }

    /// <param name="onComplete">Called on arrival; never when the object ends on its way.</param>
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
