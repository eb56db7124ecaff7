namespace Harborside.Game.UI;

/// <summary>Something whose look depends on the canvas of its screen.</summary>
public abstract class RootCanvasListener : Component
{
    /// <summary>Known while the component is enabled.</summary>
    public RootCanvas? RootCanvas { get; private set; }

    protected override void OnEnabled() => RootCanvas = Object.GetInParents<RootCanvas>();

    protected override void OnDisabled() => RootCanvas = null;
}
