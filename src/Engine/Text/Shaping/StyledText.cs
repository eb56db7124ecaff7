using System.Globalization;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The visible letters of a text, each with its style and its index in the source. Applies the tags b, i, size=24 and color=#FF8000;
/// anything else in angle brackets is text.
/// </summary>
internal sealed class StyledText
{
    private const int MaxTagLength = 16;

    private readonly List<char> _letters = [];
    private readonly List<int> _sources = [];
    private readonly List<ushort> _letterStyles = [];
    private readonly List<LetterStyle> _styles = [];
    private readonly Stack<(char Tag, ushort StyleBefore)> _open = [];

    public ReadOnlySpan<char> Letters => CollectionsMarshal.AsSpan(_letters);

    /// <summary>The index of each letter in the source.</summary>
    public ReadOnlySpan<int> Sources => CollectionsMarshal.AsSpan(_sources);

    /// <summary>The index of each letter's style in <see cref="Styles"/>.</summary>
    public ReadOnlySpan<ushort> LetterStyles => CollectionsMarshal.AsSpan(_letterStyles);

    public ReadOnlySpan<LetterStyle> Styles => CollectionsMarshal.AsSpan(_styles);

    public void Read(ReadOnlySpan<char> source, bool hasMarkup)
    {
        _letters.Clear();
        _sources.Clear();
        _letterStyles.Clear();
        _styles.Clear();
        _open.Clear();
        _styles.Add(default);

        ushort style = 0;
        for (var index = 0; index < source.Length; index++)
        {
            var letter = source[index];
            if (hasMarkup && letter == '<' && ReadTag(source[(index + 1)..], ref style) is > 0 and var length)
            {
                index += length;
                continue;
            }
            if (char.IsControl(letter) && letter is not ('\n' or '\t'))
                continue;
            _letters.Add(letter == '\t' ? ' ' : letter);
            _sources.Add(index);
            _letterStyles.Add(style);
        }
    }

    /// <summary>Returns the length of a tag with its closing bracket, or 0 if there is no tag.</summary>
    private int ReadTag(ReadOnlySpan<char> source, ref ushort style)
    {
        var length = source[..Math.Min(source.Length, MaxTagLength)].IndexOf('>');
        if (length < 1)
            return 0;
        var tag = source[..length];
        if (tag is "/b" or "/i" or "/size" or "/color")
            return Close(tag[1], ref style) ? length + 1 : 0;

        var now = _styles[style];
        LetterStyle? next = tag switch
        {
            "b" => now with { IsBold = true },
            "i" => now with { IsItalic = true },
            _ when tag.StartsWith("size=") && int.TryParse(tag[5..], NumberStyles.None, CultureInfo.InvariantCulture, out var size)
                => now with { Size = size },
            _ when tag.StartsWith("color=#") && Colour.TryParse(tag[6..], out var colour) => now with { Colour = colour },
            _ => null,
        };
        if (next == null)
            return 0;
        _open.Push((tag[0], style));
        style = (ushort)_styles.Count;
        _styles.Add(next.Value);
        return length + 1;
    }

    private bool Close(char tag, ref ushort style)
    {
        if (!_open.TryPeek(out var last) || last.Tag != tag)
            return false;
        style = _open.Pop().StyleBefore;
        return true;
    }
}
