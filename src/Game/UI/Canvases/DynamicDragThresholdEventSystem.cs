namespace Harborside.Game.UI;

/// <summary>Sets how far the pointer must move before a drag begins: further on screens with smaller pixels.</summary>
public sealed class DynamicDragThresholdEventSystem : Component
{
    private const float MinPixels = 5, Inches = 5 / 160f;

    public static float Of(float density) => MathF.Max(MinPixels, MathF.Truncate(density * Inches));

    protected override void OnEnabled()
    {
        Application.Current.Screen.Changed += Apply;
        Apply();
    }

    protected override void OnDisabled() => Application.Current.Screen.Changed -= Apply;

    private static void Apply() => Application.Current.Events.DragThreshold = Of(Application.Current.Screen.Density);
}
