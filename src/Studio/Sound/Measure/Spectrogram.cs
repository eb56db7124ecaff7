using SkiaSharp;

namespace Harborside.Studio.Sound;

/// <summary>Draws time against frequency, 100 dB from black to white. A line every 2 kHz and every second (ten in long pieces).</summary>
public static class Spectrogram
{
    private const int Size = 2048, Width = 1400, Height = 700;

    public static void Draw(Stereo sound, string path)
    {
        double mark = sound.Seconds > 20 ? 10 : 1;
        using var picture = new SKBitmap(Width, Height);
        for (int x = 0; x < Width; x++)
        {
            double[] power = Spectrum.Moment(sound, (int)((long)x * sound.Length / Width) - Size / 2, Size);
            bool second = (int)(x * sound.Seconds / Width / mark) != (int)((x + 1) * sound.Seconds / Width / mark);
            for (int y = 0; y < Height; y++)
            {
                double hertz = (double)(Height - y) / Height * Stereo.Rate / 2;
                double decibels = Decibel.FromPower(power[Math.Min((int)(hertz * Size / Stereo.Rate), Size / 2 - 1)]);
                bool line = second || (int)(hertz / 2000) != (int)((hertz + 35) / 2000);
                picture.SetPixel(x, y, line ? SKColors.DimGray : Heat(Math.Clamp((decibels + 125) / 100, 0, 1)));
            }
        }
        using FileStream file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 90);
    }

    private static SKColor Heat(double bright) => SKColor.FromHsl((float)(260 - 220 * bright), 85, (float)(75 * bright));
}
