namespace Harborside.Studio.Sound;

/// <summary>Tables of measurements of finished sounds, to judge them without listening.</summary>
public static class Measurements
{
    /// <summary>The track that plays most of the time, over which all effects must be audible.</summary>
    private const string EverydayMusic = "music-game-1";

    public static string Of(IReadOnlyList<SoundWork> works, Func<IStudioWork, string> fileOf)
    {
        var backdrop = new Backdrop(Ogg.Read(fileOf(MusicTrack.All.Single(track => track.Name == EverydayMusic))));
        var measured = works.AsParallel().AsOrdered().Select(work =>
        {
            var sound = Ogg.Read(fileOf(work));
            var score = work is MusicTrack track ? new ScoreReport(track.Score).Row(track.Name, sound) : null;
            return (Sound: SoundReport.Row(work, sound, backdrop), Score: score);
        }).ToList();
        return string.Join('\n',
        [
            SoundReport.Heading, .. measured.Select(rows => rows.Sound), "",
            ScoreReport.Heading, .. measured.Select(rows => rows.Score).OfType<string>(), "",
            InstrumentReport.Heading, .. InstrumentReport.Rows,
        ]);
    }
}
