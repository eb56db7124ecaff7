using Google.Protobuf;

namespace Harborside.Protocol;

/// <summary>An analytics event, with the properties of player, device, program and advertising campaign at that time.</summary>
/// <param name="Timestamp">Microseconds since 1970.</param>
public sealed record TXAnalyticsEvent(
    string Name,
    long Timestamp,
    IReadOnlyDictionary<string, object> Parameters,
    IReadOnlyDictionary<string, object> User,
    IReadOnlyDictionary<string, object> Device,
    IReadOnlyDictionary<string, object> App,
    IReadOnlyDictionary<string, object> Campaign);

/// <summary>
/// Reads and writes batches of analytics events as protocol buffers. Values are texts, whole numbers, fractions and booleans.
/// </summary>
public static class TXAnalyticsContainer
{
    /// <summary>The maximum number of events in a batch.</summary>
    public const int MaxEvents = 1001;

    // The game sends about forty values with each event.
    private const int MaxValues = 50 * MaxEvents;

    private const int EventsField = 16;
    private const int TablePrefixField = 17;
    private const int TimestampField = 6;
    private const int NameField = 10;
    private const int VersionField = 11;
    private const int ParametersField = 12;
    private const int UserField = 13;
    private const int DeviceField = 14;
    private const int AppField = 15;
    private const int IdField = 16;
    private const int CampaignField = 18;
    private const string Version = "1.2.2";

    public static byte[] Write(string tablePrefix, IEnumerable<TXAnalyticsEvent> events) => Message(batch =>
    {
        foreach (var entry in events)
            WriteMessage(batch, EventsField, output => WriteEvent(output, entry));
        WriteText(batch, TablePrefixField, tablePrefix);
    });

    /// <exception cref="InvalidProtocolBufferException">The bytes are no batch.</exception>
    /// <exception cref="InvalidDataException">The batch contains too many events or values.</exception>
    public static IReadOnlyList<TXAnalyticsEvent> Read(byte[] batch)
    {
        var (events, values) = (new List<TXAnalyticsEvent>(), 0);
        var input = new CodedInputStream(batch);
        for (var tag = input.ReadTag(); tag != 0; tag = input.ReadTag())
        {
            if (WireFormat.GetTagFieldNumber(tag) == EventsField && events.Count == MaxEvents)
                throw new InvalidDataException("There are too many events");
            if (WireFormat.GetTagFieldNumber(tag) == EventsField)
                events.Add(ReadEvent(input.ReadBytes().CreateCodedInput(), ref values));
            else
                input.SkipLastField();
        }
        return events;
    }

    private static void WriteEvent(CodedOutputStream output, TXAnalyticsEvent entry)
    {
        output.WriteTag(TimestampField, WireFormat.WireType.Varint);
        output.WriteInt64(entry.Timestamp);
        WriteText(output, NameField, entry.Name);
        WriteText(output, VersionField, Version);
        WriteValues(output, ParametersField, entry.Parameters);
        WriteValues(output, UserField, entry.User);
        WriteValues(output, DeviceField, entry.Device);
        WriteValues(output, AppField, entry.App);
        WriteValues(output, CampaignField, entry.Campaign);
        output.WriteTag(IdField, WireFormat.WireType.Varint);
        output.WriteInt64(Random.Shared.Next());
    }

    private static TXAnalyticsEvent ReadEvent(CodedInputStream input, ref int valuesOfAll)
    {
        var (name, time) = ("", 0L);
        Dictionary<string, object>[] values = [[], [], [], [], []];
        for (var tag = input.ReadTag(); tag != 0; tag = input.ReadTag())
        {
            switch (WireFormat.GetTagFieldNumber(tag))
            {
                case TimestampField:
                    time = input.ReadInt64();
                    break;
                case NameField:
                    name = input.ReadString();
                    break;
                case (>= ParametersField and <= AppField or CampaignField) and var field:
                    if (++valuesOfAll > MaxValues)
                        throw new InvalidDataException("The events have too many values");
                    var (key, value) = ReadValue(input.ReadBytes().CreateCodedInput());
                    values[field == CampaignField ? 4 : field - ParametersField][key] = value;
                    break;
                default:
                    input.SkipLastField();
                    break;
            }
        }
        return new TXAnalyticsEvent(name, time, values[0], values[1], values[2], values[3], values[4]);
    }

    private static void WriteValues(CodedOutputStream output, int field, IReadOnlyDictionary<string, object> values)
    {
        foreach (var (key, value) in values)
        {
            WriteMessage(output, field, item =>
            {
                WriteText(item, 1, key);
                switch (value)
                {
                    case long number:
                        item.WriteTag(3, WireFormat.WireType.Varint);
                        item.WriteInt64(number);
                        break;
                    case double number:
                        item.WriteTag(4, WireFormat.WireType.Fixed64);
                        item.WriteDouble(number);
                        break;
                    case bool truth:
                        item.WriteTag(5, WireFormat.WireType.Varint);
                        item.WriteBool(truth);
                        break;
                    default:
                        WriteText(item, 2, (string)value);
                        break;
                }
            });
        }
    }

    private static (string Key, object Value) ReadValue(CodedInputStream input)
    {
        var (key, value) = ("", (object)"");
        for (var tag = input.ReadTag(); tag != 0; tag = input.ReadTag())
        {
            switch (WireFormat.GetTagFieldNumber(tag))
            {
                case 1:
                    key = input.ReadString();
                    break;
                case 2:
                    value = input.ReadString();
                    break;
                case 3:
                    value = input.ReadInt64();
                    break;
                case 4:
                    value = input.ReadDouble();
                    break;
                case 5:
                    value = input.ReadBool();
                    break;
                default:
                    input.SkipLastField();
                    break;
            }
        }
        return (key, value);
    }

    private static void WriteText(CodedOutputStream output, int field, string text)
    {
        output.WriteTag(field, WireFormat.WireType.LengthDelimited);
        output.WriteString(text);
    }

    private static void WriteMessage(CodedOutputStream output, int field, Action<CodedOutputStream> write)
    {
        output.WriteTag(field, WireFormat.WireType.LengthDelimited);
        output.WriteBytes(ByteString.CopyFrom(Message(write)));
    }

    private static byte[] Message(Action<CodedOutputStream> write)
    {
        using var bytes = new MemoryStream();
        using (var output = new CodedOutputStream(bytes, leaveOpen: true))
            write(output);
        return bytes.ToArray();
    }
}
