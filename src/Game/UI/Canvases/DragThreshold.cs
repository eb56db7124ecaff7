namespace Harborside.Game.UI;

/// <summary>Sets how far the pointer must move before a drag begins: the same physical distance on every screen.</summary>
public sealed class DragThreshold : Component
{
    private const float Inches = 7 / 72f;

    public static float Of(float density) => MathF.Round(density * Inches);

    protected override void OnEnabled()
    {
        Application.Current.Screen.Changed += Apply;
        Apply();
    }

    protected override void OnDisabled() => Application.Current.Screen.Changed -= Apply;

    private static void Apply() => Application.Current.Events.DragThreshold = Of(Application.Current.Screen.Density);
}
