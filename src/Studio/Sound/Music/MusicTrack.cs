namespace Harborside.Studio.Sound;

/// <summary>A music track. Its score is a text file in the folder Scores.</summary>
public sealed class MusicTrack(string score) : SoundWork
{
    private readonly Lazy<Score> _score = new(() => ScoreReader.Read(score));

    public static IReadOnlyList<MusicTrack> All { get; } = [.. ScoreReader.Names.Select(score => new MusicTrack(score))];

    public Score Score => _score.Value;
    public override string Name => "music-" + score;
    public override double TargetLoudness => Score.Loudness;

    public override Stereo Mix() => Mixer.Mix(Score);

    public override double Measure(Stereo sound) => Loudness.Integrated(sound);

    protected override void Store(string file, Stereo sound, float quality) => Ogg.WriteLoop(file, sound, quality, Score.Title);

    protected override object Describe() => new { Score, Players = Score.Parts.Select(part => Orchestra.Get(part.Instrument)) };
}
