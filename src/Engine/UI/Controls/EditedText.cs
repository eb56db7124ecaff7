namespace Harborside.Engine;

/// <summary>
/// An edited text with its caret and selection. Positions count characters of UTF-16, and are never inside a letter that has two of them.
/// </summary>
internal sealed class EditedText
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; the same as the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>The maximum length; 0 for no limit.</summary>
    public int MaxCharacters { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selection => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        Text = MaxCharacters > 0 && text.Length > MaxCharacters ? text[..Align(text, MaxCharacters)] : text;
        Caret = Anchor = Math.Min(Caret, Text.Length);
    }

    public void Insert(string text)
    {
        var room = MaxCharacters > 0 ? MaxCharacters - Text.Length + (SelectionEnd - SelectionStart) : int.MaxValue;
        if (text.Length > room)
            text = text[..Align(text, Math.Max(0, room))];
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + text.Length;
    }

    /// <summary>Deletes the selection, or the letter beside the caret.</summary>
    public void Delete(int direction)
    {
        if (Caret == Anchor)
            MoveTo(Next(direction), keepsAnchor: true);
        Insert("");
    }

    public void MoveTo(int position, bool keepsAnchor)
    {
        Caret = Math.Clamp(position, 0, Text.Length);
        if (!keepsAnchor)
            Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>Returns the position that is one letter further.</summary>
    public int Next(int direction)
    {
        var position = Math.Clamp(Caret + direction, 0, Text.Length);
        return IsInside(Text, position) ? position + direction : position;
    }

    private static int Align(string text, int position) => IsInside(text, position) ? position - 1 : position;

    private static bool IsInside(string text, int position) =>
        position > 0 && position < text.Length && char.IsSurrogatePair(text[position - 1], text[position]);
}
