namespace Harborside.Game.UI;

/// <summary>The base class of components that stay inside the safe area: the part of the screen that the device doesn't cover.</summary>
public abstract class SafeAreaListener : RootCanvasListener
{
    private bool _isActive = true;

    /// <summary>Sets whether the safe area is respected.</summary>
    public void Toggle(bool isActive)
    {
        _isActive = isActive;
        ApplySafeArea();
    }

    protected abstract void ApplySafeArea(Insets covered);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SafeAreaManager.SafeAreaChangedEvent += ApplySafeArea;
        if (RootCanvas != null)
            RootCanvas.SizeChangedEvent += ApplySafeArea;
        else
            _isActive = false;
        ApplySafeArea();
    }

    protected override void OnDisabled()
    {
        SafeAreaManager.SafeAreaChangedEvent -= ApplySafeArea;
        if (RootCanvas != null)
            RootCanvas.SizeChangedEvent -= ApplySafeArea;
        base.OnDisabled();
    }

    private void ApplySafeArea()
    {
        if (RootCanvas == null)
            Log.Error($"The parents of SafeAreaListener do not have a RootCanvas component: {Object.Path}");
        else
            ApplySafeArea(_isActive ? SafeAreaManager.GetAdjustedSafeAreaOffsets(RootCanvas.CanvasSize) : default);
    }
}
