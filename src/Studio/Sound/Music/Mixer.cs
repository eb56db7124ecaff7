namespace Harborside.Studio.Sound;

/// <summary>
/// Plays and mixes a score. Each part is measured and then brought to the loudness that its "level" in the score asks for, so levels don't
/// depend on how loud an instrument is.
/// </summary>
public static class Mixer
{
    private const double LeadLoudness = -23;
    /// <summary>In decibels: how far peaks may exceed the loudness. The rest is reserved for effects.</summary>
    private const double Headroom = 14;

    public static Stereo Mix(Score score)
    {
        Stereo mix = new(Ogg.LoopLength(score.Seconds)), send = new(mix.Length);
        foreach (var part in score.Parts)
        {
            var stem = Perform(score, part);
            var gain = Decibel.ToGain(LeadLoudness + part.Level - Loudness.Integrated(stem));
            mix.Add(stem, gain);
            send.Add(stem, gain * part.Room / 100);
        }
        mix.Add(Reverb.Answer(send), 1);
        foreach (var side in mix.Sides)
            Biquad.HighPass(38).RunRound(side);
        Balance.Correct(mix);
        Mastering.Glue(mix);
        Mastering.Finish(mix, score.Loudness - Loudness.Integrated(mix), score.Loudness + Headroom);
        return mix;
    }

    /// <summary>Plays a single part without reverb, at the natural loudness of its instrument.</summary>
    private static Stereo Perform(Score score, Part part)
    {
        var stem = new Stereo(Ogg.LoopLength(score.Seconds));
        var instrument = Orchestra.Get(part.Instrument);
        double[] places = part.Width > 0 ? [part.Pan - part.Width, part.Pan + part.Width] : [part.Pan];
        for (var take = 0; take < places.Length; take++)
        {
            var seed = part.Name.Sum(letter => letter) * 31 + take;
            PlayedNote[] notes = [.. new Performer(score, part, new Random(seed)).Play()];
            var sounds = notes.AsParallel().AsOrdered().Select((note, index) => instrument.Play(
                new Tone(Pitch.ToFrequency(note.Pitch), note.Seconds, note.Strength, note.Slurred, new Random(seed + index * 97))));
            foreach (var (note, sound) in notes.Zip(sounds))
                stem.Add(sound, Stereo.Samples(note.Start), 1, Math.Clamp(places[take], -1, 1));
        }
        return stem;
    }
}
