namespace Harborside.Game.UI;

/// <summary>The base class of components that depend on the size of the root canvas.</summary>
public abstract class RootCanvasListener : Component
{
    /// <summary>The root canvas, or null while the component is disabled.</summary>
    public RootCanvas? RootCanvas { get; private set; }

    protected override void OnEnabled() => RootCanvas = Object.GetInParents<RootCanvas>();

    protected override void OnDisabled() => RootCanvas = null;
}
