using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Controls without their words, to be stretched by the game.</summary>
public sealed class ControlCatalogue : ICatalogue
{
    private const int Margin = 16;   // room for rim and shadow

    public IEnumerable<IStudioWork> Works =>
    [
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"button-{Name(tone)}", 76, 34, (c, box) => c.Button(box, tone, 18))),
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"progress-{Name(tone)}", 28, 20, (c, box) => c.Progress(box, 1, tone))),
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"card-{Name(tone)}", 140, 66, (c, box) => c.Card(box, tone, ""))),
        Stretched("progress-empty", 28, 20, (c, box) => c.Progress(box, 0, Tone.Gray)),
        Stretched("panel", 120, 56, (c, box) => c.Panel(box, 40)),
        Stretched("field", 60, 26, (c, box) => c.Field(box)),
    ];

    private static string Name(Tone tone) => tone.ToString().ToLowerInvariant();

    /// <summary>A square control whose middle may be stretched. Drawn at twice its size on the screen.</summary>
    private static FlatPicture Stretched(string key, int size, int edge, Action<SKCanvas, SKRect> paint) =>
        new(Category.Interface, $"ui-{key}", (size + Margin * 2) * 2, (size + Margin * 2) * 2, canvas =>
        {
            canvas.Scale(2);
            paint(canvas, SKRect.Create(Margin, Margin, size, size));
        })
        {
            Border = new((edge + Margin) * 2),
        };
}
