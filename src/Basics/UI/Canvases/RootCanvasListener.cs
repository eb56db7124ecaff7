using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.UI;

/// <summary>The base class of components that depend on the size of the root canvas.</summary>
public abstract class RootCanvasListener : Component
{
    /// <summary>The root canvas, or null while the component is disabled.</summary>
    public RootCanvas? RootCanvas { get; private set; }

    [MemberNotNullWhen(true, nameof(RootCanvas))]
    public bool HasRootCanvas => RootCanvas != null;

    /// <summary>Looks for the nearest root canvas among the parents, and returns whether there is one.</summary>
    public bool FindRootCanvas()
    {
        RootCanvas = Object.GetInParents<RootCanvas>();
        return HasRootCanvas;
    }

    protected override void OnEnabled() => FindRootCanvas();

    protected override void OnDisabled() => RootCanvas = null;
}
