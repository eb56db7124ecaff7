using System.Text.Json;
using System.Text.Json.Serialization;

namespace Harborside.Studio.Sound;

/// <summary>An effect or a piece of music that becomes a file.</summary>
public abstract class SoundWork : IStudioWork
{
    /// <summary>Raise it when a change of the instruments' workings, the room or the mix shall be heard in every file.</summary>
    private const int Tools = 1;

    /// <summary>Quality of the files, between 0 and 1: about 120 kilobits a second.</summary>
    private const float Quality = 0.4f;

    private static readonly JsonSerializerOptions Format = new() { Converters = { new InstrumentWriter() } };

    public abstract string Name { get; }
    public Category Category => Category.Sounds;
    public string FileType => ".ogg";

    /// <summary>What the finished file shall measure, in LUFS: music on the whole, an effect in its loudest moment.</summary>
    public abstract double TargetLoudness { get; }

    public abstract Stereo Mix();

    /// <summary>How loud a sound is, measured in the way that suits this one.</summary>
    public abstract double Measure(Stereo sound);

    public string Fingerprint() =>
        new Fingerprint().Add(Tools).Add(Quality).Add(TargetLoudness).Add(JsonSerializer.Serialize(Describe(), Format)).ToString();

    public AssetFacts Make(string file)
    {
        Store(file, Mix(), Quality);
        return new AssetFacts();
    }

    protected abstract void Store(string file, Stereo sound, float quality);

    /// <summary>Everything that is written about the sound: notes and instruments.</summary>
    protected abstract object Describe();

    /// <summary>Writes instruments with their kind and all of their settings.</summary>
    private sealed class InstrumentWriter : JsonConverter<IInstrument>
    {
        public override IInstrument Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            throw new NotSupportedException("Instruments are written only, to see whether they have changed.");

        public override void Write(Utf8JsonWriter writer, IInstrument instrument, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WritePropertyName(instrument.GetType().Name);
            JsonSerializer.Serialize(writer, instrument, instrument.GetType(), options);
            writer.WriteEndObject();
        }
    }
}
