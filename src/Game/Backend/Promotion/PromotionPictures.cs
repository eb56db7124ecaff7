using System.Collections;

namespace Harborside.Game.Backend;

/// <summary>Downloads the pictures of ads, and stores them on the disk as long as an ad needs them.</summary>
internal sealed class PromotionPictures(string folder)
{
    public Sprite? Load(Ad ad)
    {
        if (!Has(ad))
            return null;
        if (Texture.FromEncoded(File.ReadAllBytes(GetPath(ad))) is { } texture)
            return new Sprite(texture);

        // The file is damaged. The picture is downloaded again with the next rules.
        File.Delete(GetPath(ad));
        return null;
    }

    public bool Has(Ad ad) => File.Exists(GetPath(ad));

    /// <summary>Deletes pictures that no ad needs any more, then downloads missing ones, in turns for each type of ad.</summary>
    public IEnumerator Update(IReadOnlyList<Ad> ads)
    {
        Directory.CreateDirectory(folder);
        foreach (var file in Directory.GetFiles(folder))
        {
            if (!ads.Any(ad => ad.File == Path.GetFileName(file)))
                File.Delete(file);
        }
        var missing = ads.Where(ad => !Has(ad)).GroupBy(ad => ad.Type)
            .SelectMany(kind => kind.ToList().Shuffle().Select((ad, index) => (ad, index))).OrderBy(entry => entry.index);
        foreach (var (ad, _) in missing.ToList())
        {
            if (!Has(ad))
                yield return Download(ad);
        }
    }

    private string GetPath(Ad ad) => Path.Combine(folder, ad.File);

    private IEnumerator Download(Ad ad)
    {
        using var request = WebRequest.Get(ad.Asset);
        yield return request.Send();
        var error = request.Error;
        try
        {
            if (request.Result is WebResult.Success)
                SafeFile.Write(GetPath(ad), request.Bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            error = exception.Message;
        }
        if (error != null)
            CrossPromo.Debug.LogWarning(error);
    }
}
