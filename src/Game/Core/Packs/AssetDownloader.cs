using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// Downloads packs from the content server, one after the other. Before that, it reads the server's list of pack versions.
/// </summary>
internal sealed class AssetDownloader(Func<string> getServer, string path, List<RequestableAsset> assets, PackFolder packs)
{
    private const double IndexRetrySeconds = 60;

    private static readonly TimeSpan MaxSilence = TimeSpan.FromSeconds(30);

    private string _address = "";

    public IEnumerator Run()
    {
        yield return new WaitUntil(() => assets.Count > 0);
        if (getServer() == "")
            yield break;
        RequestableAssetManifest? index = null;
        while (index == null)
        {
            _address = $"{getServer()}/{path}";
            using var request = Get("manifest.json");
            yield return request.Send();
            index = ReadIndex(request);
            if (index == null)
                yield return new WaitForUnscaledTimeSeconds(IndexRetrySeconds);
        }
        foreach (var asset in assets)
            asset.DeleteOutdatedAssets(index.GetVersion(asset.Key));
        while (true)
        {
            var isoCode = Localization.CurrentCulture.ISOCode;
            yield return FindNext(isoCode) is { } next ? Download(next, isoCode, index.GetVersion(next.Key)) : null;
        }
    }

    private static RequestableAssetManifest? ReadIndex(WebRequest request)
    {
        try
        {
            if (request.Result is WebResult.Success)
                return RequestableAssetManifest.ParseFromJson(request.Text);
            RequestableAssets.Debug.LogWarning($"Error pulling asset manifest: {request.Error}");
        }
        catch (InvalidDataException exception)
        {
            RequestableAssets.Debug.LogWarning(exception.Message);
        }
        return null;
    }

    private WebRequest Get(string file)
    {
        var request = WebRequest.Get($"{_address}/{file}");
        (request.Timeout, request.TimeoutRestartsWithProgress) = (MaxSilence, true);
        return request;
    }

    /// <summary>The missing pack that will be needed first.</summary>
    private RequestableAsset? FindNext(string isoCode)
    {
        RequestableAsset? next = null;
        foreach (var asset in assets)
        {
            if (asset.NeedsDownload(isoCode) && !(next?.LoadFromDate <= asset.LoadFromDate))
                next = asset;
        }
        return next;
    }

    private IEnumerator Download(RequestableAsset asset, string isoCode, int version)
    {
        using var request = Get($"{Uri.EscapeDataString(asset.Key)}/{isoCode}.zip").Send();
        yield return new WaitUntil(() => request.IsDone || !asset.NeedsDownload(isoCode));
        if (!request.IsDone)
            yield break;
        var error = request.Error;
        if (request.Result is WebResult.Success)
        {
            var archive = request.Bytes;
            var extraction = Task.Run(() => DownloadedAssetLanguage.ExtractZip(archive, asset.Key, isoCode, version, packs));
            yield return new WaitForAsyncTask(extraction);
            if (extraction.IsCompletedSuccessfully)
            {
                asset.AddLanguage(extraction.Result);
                yield break;
            }
            error = $"Failed to extract zip for '{asset.Key} v{version}' with iso code '{isoCode}': {extraction.Exception!.InnerException!.Message}";
        }
        asset.Postpone();
        RequestableAssets.Debug.LogWarning($"Error downloading asset '{asset.Key} v{version}': {error}");
    }
}
