using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>Loads pictures on worker threads, and keeps them until they are uploaded.</summary>
internal sealed class PictureLoader
{
    // Limits the memory of decoded pictures. Enough for a full town, whose pictures are loaded while its views are created.
    private const int MaxPixelsLoading = 1 << 24;

    private readonly HashSet<Texture> _expected = [];
    private readonly List<Texture> _ordered = [];
    private readonly ConcurrentQueue<LoadedPicture> _arrived = new();
    private readonly SemaphoreSlim _threads = new(Math.Max(2, Environment.ProcessorCount - 1));
    private int _pixelsLoading;

    /// <summary>Whether pictures are being loaded, or are loaded but not handled yet.</summary>
    public bool IsBusy => _pixelsLoading > 0;

    /// <summary>Whether pictures were ordered whose loading hasn't started yet.</summary>
    public bool HasOrders => _ordered.Count > 0;

    /// <summary>The number of loaded pictures that wait for their upload.</summary>
    public int LoadedCount => _arrived.Count;

    /// <summary>Orders a picture at the mip level that is needed now, unless it is expected already.</summary>
    public void Order(Texture texture)
    {
        if (_expected.Add(texture))
            _ordered.Add(texture);
    }

    public bool IsExpected(Texture texture) => _expected.Contains(texture);

    /// <summary>The number of pixels of all ordered pictures that haven't been uploaded yet.</summary>
    public int CountExpectedPixels() => _expected.Sum(static texture => texture.CountPixels(texture.WantedMipLevel));

    /// <summary>Removes a picture that was uploaded, or isn't needed any more. It can then be ordered again.</summary>
    public void Finish(Texture texture) => _expected.Remove(texture);

    /// <summary>Starts to load the ordered pictures, as far as the memory limit allows.</summary>
    public void StartLoading()
    {
        HashSet<PictureSource> sources = [];

        // Small pictures come first, so that a button doesn't wait for a whole island.
        var ordered = _ordered.GroupBy(texture => texture.Origin!.Source).OrderBy(CountPixels);
        foreach (var source in ordered.TakeWhile(_ => _pixelsLoading < MaxPixelsLoading))
        {
            sources.Add(source.Key);
            _pixelsLoading += CountPixels(source);
            _ = Load(source.Key, [.. source], source.Min(texture => texture.WantedMipLevel));
        }
        _ordered.RemoveAll(texture => sources.Contains(texture.Origin!.Source));
    }

    public LoadedPicture? Take()
    {
        if (!_arrived.TryDequeue(out var picture))
            return null;
        if (!picture.HasBeenPostponed)
            _pixelsLoading -= CountPixels(picture.Texture, picture.MipLevel);
        return picture;
    }

    /// <summary>Puts back a picture for which the texture atlas has no room yet.</summary>
    public void PutBack(LoadedPicture picture)
    {
        picture.HasBeenPostponed = true;
        _arrived.Enqueue(picture);
    }

    private static int CountPixels(IGrouping<PictureSource, Texture> textures)
    {
        var mipLevel = textures.Min(texture => texture.WantedMipLevel);
        return textures.Sum(texture => CountPixels(texture, mipLevel));
    }

    // The number of pixels that are decoded for a texture.
    private static int CountPixels(Texture texture, int mipLevel) =>
        texture.CountPixels(texture.Origin!.Source.GetStoredMipLevel(mipLevel));

    private async Task Load(PictureSource source, Texture[] textures, int mipLevel)
    {
        await _threads.WaitAsync().ConfigureAwait(false);
        try
        {
            await Task.Run(() => Read(source, textures, mipLevel)).ConfigureAwait(false);
        }
        finally
        {
            _threads.Release();
        }
    }

    private void Read(PictureSource source, Texture[] textures, int mipLevel)
    {
        var fileMipLevel = source.GetStoredMipLevel(mipLevel);
        try
        {
            using var bitmap = source.Decode(isSmall: fileMipLevel > 0)
                ?? throw new InvalidDataException("It is no PNG, JPEG or WebP picture.");
            var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
            foreach (var texture in textures)
            {
                var area = fileMipLevel > 0 ? new PixelArea(0, 0, bitmap.Width, bitmap.Height) : texture.Origin!.Area;
                _arrived.Enqueue(new LoadedPicture(texture, pixels, bitmap.Width, area, mipLevel - fileMipLevel, fileMipLevel));
            }
        }
        catch (Exception exception)
        {
            Log.Error($"[Pictures] {source.File} can't be shown: {exception.Message}");
            foreach (var texture in textures)
            {
                var area = new PixelArea(0, 0, texture.Width, texture.Height);
                var pixels = Placeholder.Paint(texture.Width, texture.Height);
                _arrived.Enqueue(new LoadedPicture(texture, pixels, texture.Width, area, mipLevel));
            }
        }
    }
}
