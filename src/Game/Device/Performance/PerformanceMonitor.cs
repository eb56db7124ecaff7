namespace Harborside.Game.Device;

/// <summary>
/// Monitors the average frame rate of the last seconds. While it is too low, features are disabled one after the other. When it is high
/// enough again and their cooldown is over, they are enabled in the same order.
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

    /// <param name="frames">The number of frames drawn during the given time.</param>
    public void CreateFrameRateSample(int frames, float seconds, PerformanceMonitorProperties properties, double gameTime)
    {
        _samples.Enqueue((frames, seconds));
        _samplesToWait = Math.Max(0, _samplesToWait - 1);
        if (_samples.Count <= properties.RollingAverageFrameRateSeconds)
            return;
        _samples.Dequeue();
        if (_samplesToWait > 0)
            return;

        // An average over 0 seconds is no number, so it isn't too low either.
        if (FrameRate < properties.MinimumAcceptableFrameRate)
        {
            _listeners.Find(static listener => listener.IsFeatureActive)?.DisableFeature(gameTime + properties.FeatureDisabledCooldownSeconds);
            _samplesToWait = 2 * properties.RollingAverageFrameRateSeconds;
        }
        else
        {
            EnableNext(gameTime);
        }
    }

    /// <summary>Ignores the next seconds as well. To be called after loading, when the frame rate is low on every machine.</summary>
    public void ClearSamples(PerformanceMonitorProperties properties)
    {
        _samples.Clear();
        _samplesToWait = 2 * properties.RollingAverageFrameRateSeconds;
    }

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
