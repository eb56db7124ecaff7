namespace Harborside.Engine;

/// <summary>A text with a caret and a selection, as keys change it. Places count characters; letters of two are never cut.</summary>
internal sealed class EditedText
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; the same as the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>0 has no limit.</summary>
    public int MostCharacters { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selection => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        Text = MostCharacters > 0 && text.Length > MostCharacters ? text[..Align(text, MostCharacters)] : text;
        Caret = Anchor = Math.Min(Caret, Text.Length);
    }

    public void Insert(string text)
    {
        var room = MostCharacters > 0 ? MostCharacters - Text.Length + (SelectionEnd - SelectionStart) : int.MaxValue;
        if (text.Length > room)
            text = text[..Align(text, Math.Max(0, room))];
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + text.Length;
    }

    /// <summary>Takes away the selection, or the letter beside the caret.</summary>
    public void Delete(int direction)
    {
        if (Caret == Anchor)
            MoveTo(Next(direction), keepsAnchor: true);
        Insert("");
    }

    public void MoveTo(int place, bool keepsAnchor)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!keepsAnchor)
            Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>The place one letter on.</summary>
    public int Next(int direction)
    {
        var place = Math.Clamp(Caret + direction, 0, Text.Length);
        return IsInside(Text, place) ? place + direction : place;
    }

    private static int Align(string text, int place) => IsInside(text, place) ? place - 1 : place;

    private static bool IsInside(string text, int place) => place > 0 && place < text.Length && char.IsSurrogatePair(text[place - 1], text[place]);
}
