using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>An invisible area around a small control, so that a finger finds it: a third of an inch, if there is room.</summary>
public sealed class DPTarget : Graphic
{
    private const float Inches = 0.3f;

    public DPTarget() => CatchesPointer = true;

    public required UIRect Target { get; init; }

    public Vector2 MaxSize { get; init; } = new(80);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Object.GetInParents<Canvas>() is not { } canvas)
            return;
        var size = new Vector2(Application.Current.Screen.Density * Inches / canvas.ScaleFactor);
        Object.Rect.Size = Vector2.Max(Target.Size, Vector2.Min(size, MaxSize));
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
    }
}
