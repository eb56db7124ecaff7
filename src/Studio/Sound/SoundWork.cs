using System.Text.Json;
using System.Text.Json.Serialization;

namespace Harborside.Studio.Sound;

/// <summary>A sound effect or a music track that becomes a file.</summary>
public abstract class SoundWork : IStudioWork
{
    /// <summary>
    /// Part of the fingerprint of all sounds. Increase it when a change of instruments, reverb or mix should be audible in all files.
    /// </summary>
    private const int Tools = 1;

    /// <summary>Quality of the Vorbis encoding from 0 to 1: about 120 kilobits per second.</summary>
    private const float Quality = 0.4f;

    private static readonly JsonSerializerOptions Format = new() { Converters = { new InstrumentWriter() } };

    public abstract string Name { get; }
    public Category Category => Category.Sounds;
    public string FileType => ".ogg";

    /// <summary>Loudness of the finished file in LUFS: of the whole track for music, of the loudest moment for an effect.</summary>
    public abstract double TargetLoudness { get; }

    public abstract Stereo Mix();

    /// <summary>Returns the loudness of a sound, measured as <see cref="TargetLoudness"/> defines it.</summary>
    public abstract double Measure(Stereo sound);

    public string Fingerprint() =>
        new Fingerprint().Add(Tools).Add(Quality).Add(TargetLoudness).Add(JsonSerializer.Serialize(Describe(), Format)).ToString();

    public AssetMetadata Make(string file)
    {
        Store(file, Mix(), Quality);
        return new AssetMetadata();
    }

    protected abstract void Store(string file, Stereo sound, float quality);

    /// <summary>Returns an object that is serialised for the fingerprint: all notes and instruments.</summary>
    protected abstract object Describe();

    /// <summary>Serialises instruments with their type and all settings.</summary>
    private sealed class InstrumentWriter : JsonConverter<IInstrument>
    {
        public override IInstrument Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            throw new NotSupportedException("Instruments are only serialised for fingerprints, and can't be read.");

        public override void Write(Utf8JsonWriter writer, IInstrument instrument, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WritePropertyName(instrument.GetType().Name);
            JsonSerializer.Serialize(writer, instrument, instrument.GetType(), options);
            writer.WriteEndObject();
        }
    }
}
