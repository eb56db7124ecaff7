namespace Harborside.Engine;

/// <summary>Lets pointers reach what the camera on its object sees: canvases first, then colliders. Switched off, they pass by.</summary>
public sealed class Raycaster(Camera camera) : Component
{
    public Camera Camera { get; } = camera;

    /// <summary>Layers of scene objects whose colliders are passed over.</summary>
    public HashSet<string> HiddenLayers { get; } = [];

    protected internal override void OnCreated() => Application.Current.Events.Raycasters.Add(this);

    protected internal override void OnDestroyed() => Application.Current.Events.Raycasters.Remove(this);
}
