namespace Harborside.Game.Device;

/// <summary>
/// Judges the frame rate over the last seconds. While it is too low, features are given up one by one; when it is good again and their time
/// has come, they return in the same order.
/// </summary>
public sealed class PerformanceMonitor
{
    private readonly List<PerformanceListener> _listeners = [];
    private readonly Queue<(int Frames, float Seconds)> _samples = new();
    private int _samplesToWait;

    private float FrameRate
    {
        get
        {
            var (frames, seconds) = (0, 0f);
            foreach (var sample in _samples)
                (frames, seconds) = (frames + sample.Frames, seconds + sample.Seconds);
            return frames / seconds;
        }
    }

    public void RegisterPerformanceListener(PerformanceListener listener) => _listeners.Add(listener);

    /// <param name="frames">How many were drawn in that time.</param>
    public void CreateFrameRateSample(int frames, float seconds, PerformanceMonitorProperties properties, double gameTime)
    {
        _samples.Enqueue((frames, seconds));
        _samplesToWait = Math.Max(0, _samplesToWait - 1);
        if (_samples.Count <= properties.RollingAverageFrameRateSeconds)
            return;
        _samples.Dequeue();
        if (_samplesToWait > 0)
            return;
        if (FrameRate >= properties.MinimumAcceptableFrameRate)
        {
            EnableNext(gameTime);
            return;
        }
        _listeners.Find(static listener => listener.IsFeatureActive)?.DisableFeature(gameTime + properties.FeatureDisabledCooldownSeconds);
        _samplesToWait = 2 * properties.RollingAverageFrameRateSeconds;
    }

    public void ClearSamples() => _samples.Clear();

    private void EnableNext(double gameTime)
    {
        foreach (var listener in _listeners)
        {
            if (listener.IsFeatureActive || listener.IsOnCooldown(gameTime))
                continue;
            listener.EnableFeature();
            return;
        }
    }
}
