using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Controls without their words, to be stretched by the game.</summary>
public sealed class ControlCatalogue : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"button-{Name(tone)}", 76, 34, (c, box) => c.Button(box, tone, 18))),
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"progress-{Name(tone)}", 28, 20, (c, box) => c.Progress(box, 1, tone))),
        .. Enum.GetValues<Tone>().Select(tone => Stretched($"card-{Name(tone)}", 140, 66, (c, box) => c.Card(box, tone, ""))),
        Stretched("panel", 120, 56, (c, box) => c.Panel(box, 40), margin: 40),
        Stretched("field", 60, 26, (c, box) => c.Field(box)),
    ];

    private static string Name(Tone tone) => tone.ToString().ToLowerInvariant();

    /// <summary>A square control whose middle may be stretched. Drawn at twice its size on the screen.</summary>
    private static FlatPicture Stretched(string key, int size, int edge, Action<SKCanvas, SKRect> paint, int margin = 16) =>
        new(Category.Interface, $"ui-{key}", (size + margin * 2) * 2, (size + margin * 2) * 2, canvas =>
        {
            canvas.Scale(2);
            paint(canvas, SKRect.Create(margin, margin, size, size));
        })
        {
            Border = new((edge + margin) * 2),
        };
}
