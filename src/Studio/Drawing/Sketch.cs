using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Records a drawing without painting it, for finding pictures that are out of date.</summary>
public static class Sketch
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

    /// <summary>While recording, notes the shape, colour and finish of a relief; true if that is all there is to do.</summary>
    public static bool Notes(SKCanvas canvas, SKPath path, SKColor colour, float bevel, float gloss)
    {
        if (!_recording) return false;
        using var paint = new SKPaint { Color = colour, StrokeWidth = bevel, StrokeMiter = gloss };
        canvas.DrawPath(path, paint);
        return true;
    }
}
