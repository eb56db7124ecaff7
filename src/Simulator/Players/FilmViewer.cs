using Harborside.Game.Ads;

namespace Harborside.Simulator;

/// <summary>Sees every film to its end, and counts what for.</summary>
public sealed class FilmViewer : IAdProvider
{
    private readonly List<string> _films = [];

    public void Play(VideoSource source, Action<bool> onEnded)
    {
        _films.Add($"{source}");
        onEnded(true);
    }

    /// <summary>All since the last call.</summary>
    public string Describe()
    {
        var text = DayTable.Count(_films);
        _films.Clear();
        return text;
    }
}
