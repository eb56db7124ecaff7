using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>Reads pictures on other cores, and keeps them until the card takes them.</summary>
internal sealed class PictureFetcher
{
    // Decoded pictures that wait for the card take memory. These are all of a full town: they are read while its views are made.
    private const int MostPixelsUnderway = 1 << 24;

    private readonly HashSet<Texture> _expected = [];
    private readonly List<Texture> _wanted = [];
    private readonly ConcurrentQueue<LoadedPicture> _arrived = new();
    private readonly SemaphoreSlim _turns = new(Math.Max(2, Environment.ProcessorCount - 1));
    private int _pixelsUnderway;

    /// <summary>Whether something is being read, or has come and wasn't looked at yet.</summary>
    public bool IsBusy => _pixelsUnderway > 0;

    /// <summary>Whether something was ordered that nobody reads yet.</summary>
    public bool HasOrders => _wanted.Count > 0;

    /// <summary>How many pictures wait for the card.</summary>
    public int Arrived => _arrived.Count;

    /// <summary>Orders a picture as sharp as it is wanted now, unless it is on its way.</summary>
    public void Order(Texture texture)
    {
        if (_expected.Add(texture))
            _wanted.Add(texture);
    }

    public bool IsExpected(Texture texture) => _expected.Contains(texture);

    /// <summary>How many pixels all have together that are on their way.</summary>
    public int CountExpectedPixels() => _expected.Sum(static texture => texture.CountPixels(texture.WantedHalvings));

    /// <summary>Says that a picture is on the card or no longer wanted. Whoever lacks it orders it again.</summary>
    public void Finish(Texture texture) => _expected.Remove(texture);

    /// <summary>Begins to read what was ordered, as much as there is memory for.</summary>
    public void Send()
    {
        HashSet<PictureSource> sources = [];

        // Small ones first: a button is there at once, also while a whole island comes.
        foreach (var source in _wanted.GroupBy(texture => texture.Origin!.Source).OrderBy(CountPixels).TakeWhile(_ => _pixelsUnderway < MostPixelsUnderway))
        {
            sources.Add(source.Key);
            _pixelsUnderway += CountPixels(source);
            _ = Load(source.Key, [.. source], source.Min(texture => texture.WantedHalvings));
        }
        _wanted.RemoveAll(texture => sources.Contains(texture.Origin!.Source));
    }

    public LoadedPicture? Take()
    {
        if (!_arrived.TryDequeue(out var picture))
            return null;
        if (!picture.HasWaited)
            _pixelsUnderway -= CountPixels(picture.Texture, picture.Halvings);
        return picture;
    }

    /// <summary>Takes a picture back for which there is no room yet.</summary>
    public void Keep(LoadedPicture picture)
    {
        picture.HasWaited = true;
        _arrived.Enqueue(picture);
    }

    private static int CountPixels(IGrouping<PictureSource, Texture> textures)
    {
        var halvings = textures.Min(texture => texture.WantedHalvings);
        return textures.Sum(texture => CountPixels(texture, halvings));
    }

    // As many as are decoded for it.
    private static int CountPixels(Texture texture, int halvings) =>
        texture.CountPixels(texture.Origin!.Source.FindHalvings(halvings));

    private async Task Load(PictureSource source, Texture[] textures, int halvings)
    {
        await _turns.WaitAsync().ConfigureAwait(false);
        try
        {
            await Task.Run(() => Read(source, textures, halvings)).ConfigureAwait(false);
        }
        finally
        {
            _turns.Release();
        }
    }

    private void Read(PictureSource source, Texture[] textures, int halvings)
    {
        var before = source.FindHalvings(halvings);
        try
        {
            using var bitmap = source.Decode(isSmall: before > 0)
                ?? throw new InvalidDataException("It is no PNG, JPEG or WebP picture.");
            var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
            foreach (var texture in textures)
            {
                var area = before > 0 ? new PixelArea(0, 0, bitmap.Width, bitmap.Height) : texture.Origin!.Area;
                _arrived.Enqueue(new LoadedPicture(texture, pixels, bitmap.Width, area, halvings - before, before));
            }
        }
        catch (Exception exception)
        {
            Log.Error($"[Pictures] {source.File} can't be shown: {exception.Message}");
            foreach (var texture in textures)
            {
                var area = new PixelArea(0, 0, texture.Width, texture.Height);
                _arrived.Enqueue(new LoadedPicture(texture, Placeholder.Paint(texture.Width, texture.Height), texture.Width, area, halvings));
            }
        }
    }
}
