using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Records the calls that draw a picture without drawing it, to compute its fingerprint.</summary>
public static class DrawingRecorder
{
    [ThreadStatic] private static bool _recording;

    public static void Describe(Action<SKCanvas> draw, Fingerprint fingerprint)
    {
        using var recorder = new SKPictureRecorder();
        _recording = true;
        try { draw(recorder.BeginRecording(new(0, 0, 4096, 4096))); }
        finally { _recording = false; }
        using var drawing = recorder.EndRecording();
        using var data = drawing.Serialize();
        foreach (var word in MemoryMarshal.Cast<byte, int>(data.AsSpan()))
        {
            var fraction = BitConverter.Int32BitsToSingle(word);
            if (MathF.Abs(fraction) is > 1e-3f and < 1e6f) fingerprint.Add(fraction * 10);
            else fingerprint.Add(word);
        }
    }

    /// <summary>
    /// Records the shape, colour and finish of a relief. Returns false if nothing is being recorded and the relief must be drawn.
    /// </summary>
    public static bool TryRecord(SKCanvas canvas, SKPath path, SKColor colour, float bevel, float gloss)
    {
        if (!_recording) return false;
        using var paint = new SKPaint { Color = colour, StrokeWidth = bevel, StrokeMiter = gloss };
        canvas.DrawPath(path, paint);
        return true;
    }
}
