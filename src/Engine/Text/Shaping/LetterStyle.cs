namespace Harborside.Engine;

/// <summary>The style that markup gives to some letters.</summary>
/// <param name="Size">0 keeps the size of the text.</param>
internal readonly record struct LetterStyle(bool IsBold, bool IsItalic, float Size, Colour? Colour);
