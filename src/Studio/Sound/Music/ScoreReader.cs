using System.Globalization;
using System.Reflection;

namespace Harborside.Studio.Sound;

/// <summary>Parses the text files of scores in the folder Scores.</summary>
public sealed class ScoreReader
{
    private const string Ending = ".score";

    private readonly Dictionary<string, string> _heading = [];
    private readonly OrderedDictionary<string, Part> _parts = [];
    private readonly Dictionary<string, Dictionary<string, List<string>>> _sections = [];

    public static IEnumerable<string> Names => Assembly.GetExecutingAssembly().GetManifestResourceNames()
        .Where(resource => resource.EndsWith(Ending)).Select(resource => resource[..^Ending.Length]).Order();

    public static Score Read(string name)
    {
        var reader = new ScoreReader();
        reader.Add(name);
        return reader.Build();
    }

    private void Add(string name)
    {
        Dictionary<string, List<string>>? section = null;
        HashSet<string> begun = [];
        using var text = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(name + Ending)!);
        while (text.ReadLine() is { } line)
        {
            var words = line.Split(' ', 2, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2 || words[0] == "#") continue;
            if (words[0] == "section") (section, begun) = (Open(words[1]), []);
            else if (section is not null && begun.Add(words[0])) section[words[0]] = Bar.Split(words[1]);
            else if (section is not null) section[words[0]].AddRange(Bar.Split(words[1]));
            else if (words[0] == "like") Add(words[1]);
            else if (words[0] is "part" or "melody") AddPart(line);
            else _heading[words[0]] = words[1];
        }
    }

    /// <summary>Starts a section. "answer like theme" copies all lines of the section "theme"; lines that follow replace them.</summary>
    private Dictionary<string, List<string>> Open(string title)
    {
        var words = title.Split(' ');
        return _sections[words[0]] = words.Length == 3 ? new(_sections[words[2]]) : [];
    }

    private void AddPart(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var part = new Part(words[1], words[2], words[0] == "melody");
        for (var i = 3; i + 1 < words.Length; i += 2)
        {
            var number = Pitch.Read(words[i + 1]) ?? double.Parse(words[i + 1], CultureInfo.InvariantCulture);
            part = words[i] switch
            {
                "level" => part with { Level = number },
                "pan" => part with { Pan = number / 100 },
                "room" => part with { Room = number },
                "width" => part with { Width = number / 100 },
                "centre" => part with { Centre = (int)number },
                "strum" => part with { Strum = number },
                "late" => part with { Late = number },
                "octave" => part with { Octave = (int)number },
                _ => throw new FormatException($"Part {part.Name} has no setting '{words[i]}'."),
            };
        }
        _parts[part.Name] = part;
    }

    private Score Build()
    {
        double Number(string key) => double.Parse(_heading[key], CultureInfo.InvariantCulture);
        var score = new Score(
            _heading["title"], Number("tempo"), (int)Number("meter"), Number("swing"), Number("breath"), Number("loudness"));
        var absent = Words("without");
        foreach (var part in _parts.Values.Where(part => !absent.Contains(part.Name)))
        {
            score.Parts.Add(part);
            score.Notes[part.Name] = [];
        }
        foreach (var name in Words("form"))
            Append(score, name);
        return score;
    }

    private string[] Words(string key) => _heading.GetValueOrDefault(key, "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private void Append(Score score, string name)
    {
        var section = _sections[name];
        var chords = section["chords"];
        for (var bar = 0; bar < chords.Count; bar++)
        {
            foreach (var slot in Bar.Slots(chords[bar], (score.Bars + bar) * score.Meter, score.Meter))
                score.Harmonies.Add(new Harmony(slot.Start, Chord.Read(slot.Word)));
        }
        foreach (var unknown in section.Keys.Where(key => key != "chords" && !_parts.ContainsKey(key)))
            throw new FormatException($"Section {name} has a line for '{unknown}', but the score has no such part.");

        // Melodies come first, because the other parts avoid dissonances with them.
        foreach (var part in score.Parts.OrderByDescending(part => part.Melodic))
        {
            if (!section.TryGetValue(part.Name, out List<string>? bars) || bars[0] == "off") continue;
            if (part.Melodic && bars.Count != chords.Count)
                throw new FormatException($"Section {name}: {part.Name} has {bars.Count} bars, the chords have {chords.Count}.");
            new LineWriter(score, part).Write(bars, score.Bars, chords.Count);
        }
        score.Bars += chords.Count;
    }
}
