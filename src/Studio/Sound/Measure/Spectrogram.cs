using SkiaSharp;

namespace Harborside.Studio.Sound;

/// <summary>
/// Draws the frequencies of a sound over time, with 100 dB between black and white. There is a line for every 2 kHz and for every second
/// (every ten seconds for long sounds).
/// </summary>
public static class Spectrogram
{
    private const int Size = 2048, Width = 740, Height = 420;

    public static SKBitmap Draw(Stereo sound)
    {
        var mark = sound.Seconds > 20 ? 10 : 1;
        var picture = new SKBitmap(Width, Height);
        for (var x = 0; x < Width; x++)
        {
            var power = Spectrum.Moment(sound, (int)((long)x * sound.Length / Width) - Size / 2, Size);
            var second = (int)(x * sound.Seconds / Width / mark) != (int)((x + 1) * sound.Seconds / Width / mark);
            for (var y = 0; y < Height; y++)
            {
                var hertz = (double)(Height - y) / Height * Stereo.Rate / 2;
                var decibels = Decibel.FromPower(power[Math.Min((int)(hertz * Size / Stereo.Rate), Size / 2 - 1)]);
                var line = second || (int)(hertz / 2000) != (int)((hertz + 35) / 2000);
                picture.SetPixel(x, y, line ? SKColors.DimGray : Heat(Math.Clamp((decibels + 125) / 100, 0, 1)));
            }
        }
        return picture;
    }

    private static SKColor Heat(double bright) => SKColor.FromHsl((float)(260 - 220 * bright), 85, (float)(75 * bright));
}
