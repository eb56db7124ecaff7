namespace Harborside.Engine;

/// <summary>Lets pointers hit what a camera shows: canvases first, then colliders. Does nothing while it is disabled.</summary>
public sealed class Raycaster(Camera camera) : Component
{
    public Camera Camera { get; } = camera;

    /// <summary>Colliders on these layers are ignored.</summary>
    public HashSet<string> HiddenLayers { get; } = [];

    protected internal override void OnCreated() => Application.Current.Events.HitTester.Add(this);

    protected internal override void OnDestroyed() => Application.Current.Events.HitTester.Remove(this);
}
