using SkiaSharp;

namespace Harborside.Engine;

/// <summary>A font family in several weights. Letters that it lacks come from the system's fonts.</summary>
public sealed class Font
{
    /// <summary>Must be locked while letters are read, because all threads share the fonts.</summary>
    internal static readonly Lock Gate = new();

    private readonly string _path;
    private readonly Dictionary<int, FontFace> _faces = [];

    /// <param name="path">Folder and name of the family: the files of "fonts/Roboto" are "fonts/Roboto-Bold.ttf" and so on.</param>
    public Font(string path)
    {
        _path = path;
        var regular = GetFace(FontWeight.Regular, false);
        (Ascent, Descent) = (regular.Ascent, regular.Descent);
    }

    public static Font Default { get; } = new(Path.Combine(AppContext.BaseDirectory, "fonts", "Roboto"));

    /// <summary>The height above the baseline, as a fraction of the font size.</summary>
    public float Ascent { get; }

    /// <summary>The depth below the baseline, as a fraction of the font size.</summary>
    public float Descent { get; }

    /// <summary>Whether this font and the system's fonts together have every letter of the text.</summary>
    public bool CanDraw(string text)
    {
        lock (Gate)
        {
            var face = GetFace(FontWeight.Regular, false);
            foreach (var letter in text.EnumerateRunes())
            {
                if (!FontFace.IsInvisible(letter) && !face.GetFaceFor(letter).Contains(letter))
                    return false;
            }
            return true;
        }
    }

    internal FontFace GetFace(FontWeight weight, bool isItalic)
    {
        lock (Gate)
        {
            var style = (int)weight + (isItalic ? 1 : 0);
            if (!_faces.TryGetValue(style, out var face))
                _faces[style] = face = new FontFace(Load(weight, isItalic), (int)weight);
            return face;
        }
    }

    private SKTypeface Load(FontWeight weight, bool isItalic)
    {
        var style = (weight, isItalic) switch
        {
            (FontWeight.Regular, true) => "Italic",
            (_, true) => $"{weight}Italic",
            _ => $"{weight}",
        };
        var file = $"{_path}-{style}.ttf";
        if (SKTypeface.FromFile(file) is { } typeface)
            return typeface;
        Log.Error($"[Font] \"{file}\" is missing or is no font. The default font is drawn instead.");
        return Default is { } substitute && substitute != this ? substitute.GetFace(weight, isItalic).Typeface : SKTypeface.Default;
    }
}
