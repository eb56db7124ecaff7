using Harborside.Engine;
using SkiaSharp;

namespace Harborside.Packer;

/// <summary>Packs the finished pictures and their metadata into the one file that the game reads.</summary>
public static class Packing
{
    // Width × height. Only large pictures, such as ground and buildings, get a small copy, with which the game can show a whole town
    // sooner.
    private const int MinPixelsForSmallCopy = 1 << 17;

    // Lossless, because lossy compression takes the colour out of flowers that are a pixel or two wide. The number is the compression
    // effort.
    private static readonly SKWebpEncoderOptions SmallCopy = new(SKWebpEncoderCompression.Lossless, 75);

    private const string Shadow = "-shadow";

    public static void Save(string assets, string file) => PicturePack.Write(file, Pack(assets));

    /// <summary>Packs the pictures of all categories. Each category is a folder with a manifest.</summary>
    public static IEnumerable<(PackedPicture Picture, byte[] Bytes)> Pack(string assets) =>
        Directory.EnumerateDirectories(assets).Order(StringComparer.Ordinal).SelectMany(folder => Pack(folder, new Manifest(folder)));

    private static ParallelQuery<(PackedPicture, byte[])> Pack(string folder, Manifest manifest)
    {
        return manifest.Assets.Where(a => File.Exists(FileOf(a))).AsParallel().AsOrdered().Select(Pack);

        string FileOf(AssetMetadata asset) => Path.Combine(folder, asset.Name + ".webp");

        (PackedPicture, byte[]) Pack(AssetMetadata asset)
        {
            var bytes = File.ReadAllBytes(FileOf(asset));
            using var codec = SKCodec.Create(new MemoryStream(bytes));
            var (frames, seen) = (Math.Max(1, asset.Frames), PixelMask.FindSeen(asset, codec));
            var small = MakeSmallCopy(codec, frames);
            return (new()
            {
                Name = asset.Name,
                Width = codec.Info.Width / frames,
                Height = codec.Info.Height,
                Frames = frames,
                PixelsPerUnit = asset.PixelsPerUnit,
                PivotX = asset.Pivot![0],
                PivotY = asset.Pivot[1],
                ClickableArea = asset.Outline ?? [],
                Marks = asset.Marks ?? [],
                VisibleStrips = StripCutter.Cut(seen.Pixels, seen.Width, asset.PixelsPerUnit),
                VisibleStripsBesideCaster = FindOpenPartsOfCaster(asset) is { } open
                    ? StripCutter.Cut(seen.FindSeenBehind(open), seen.Width, asset.PixelsPerUnit)
                    : [],
                SmallLength = small.Length,
            }, [.. bytes, .. small]);
        }

        PixelMask? FindOpenPartsOfCaster(AssetMetadata shadow)
        {
            if (!shadow.Name.EndsWith(Shadow) || manifest.Find(shadow.Name[..^Shadow.Length]) is not { } caster) return null;
            using var codec = SKCodec.Create(FileOf(caster));
            return PixelMask.FindOpen(caster, codec);
        }
    }

    // The size is rounded up to whole squares of pixels, so that the small copy covers exactly the same area.
    private static byte[] MakeSmallCopy(SKCodec codec, int frames)
    {
        const int square = 1 << PicturePack.SmallMipLevel;
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (frames > 1 || width * height < MinPixelsForSmallCopy)
            return [];
        var (columns, rows) = ((width + square - 1) / square, (height + square - 1) / square);
        using var whole = new SKBitmap(new SKImageInfo(columns * square, rows * square, SKColorType.Rgba8888, SKAlphaType.Premul));
        whole.Erase(SKColors.Transparent);
        codec.GetPixels(whole.Info.WithSize(width, height), whole.GetPixels(), whole.RowBytes, SKCodecOptions.Default);
        using var small = whole.Resize(whole.Info.WithSize(columns, rows), new SKSamplingOptions(SKFilterMode.Nearest, SKMipmapMode.Nearest));
        using var data = small.PeekPixels().Encode(SmallCopy);
        return data!.ToArray();
    }
}
