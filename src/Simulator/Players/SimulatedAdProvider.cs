using Harborside.Game.Ads;

namespace Harborside.Simulator;

/// <summary>Watches every video to its end, and counts them by their purpose.</summary>
public sealed class SimulatedAdProvider : IVideoPlayer
{
    private readonly List<string> _videos = [];

    public void Play(VideoSource source, Action<bool> onEnded)
    {
        _videos.Add($"{source}");
        onEnded(true);
    }

    /// <summary>Returns the numbers of videos since the last call.</summary>
    public string Describe()
    {
        var text = DayTable.Count(_videos);
        _videos.Clear();
        return text;
    }
}
