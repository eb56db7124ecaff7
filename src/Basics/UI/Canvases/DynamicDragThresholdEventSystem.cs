namespace Harborside.Game.UI;

/// <summary>Sets how far the pointer must move before a drag begins in a scene: further on screens with smaller pixels.</summary>
/// <param name="hasMap">Whether the scene has a map, which a click that slips a little must not move.</param>
public sealed class DynamicDragThresholdEventSystem(bool hasMap = false) : Component
{
    public static float Of(float density, bool hasMap) => hasMap ? MathF.Round(density * 7 / 72) : MathF.Max(5, MathF.Truncate(density * 5 / 160));

    protected override void OnEnabled()
    {
        Application.Current.Screen.Changed += Apply;
        Apply();
    }

    protected override void OnDisabled() => Application.Current.Screen.Changed -= Apply;

    private void Apply() => Application.Current.Events.DragThreshold = Of(Application.Current.Screen.Density, hasMap);
}
