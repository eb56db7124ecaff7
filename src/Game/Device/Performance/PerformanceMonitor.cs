namespace Harborside.Game.Device;

/// <summary>Watches the frame rate and gives up features where it is too low.</summary>
public sealed class PerformanceMonitor
{
    private readonly List<PerformanceListener> _listeners = [];

    public void RegisterPerformanceListener(PerformanceListener listener) => _listeners.Add(listener);
}
