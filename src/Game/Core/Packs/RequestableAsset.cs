using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// The state of a pack: who has requested it for which time, in which languages it has been downloaded, and what is in memory.
/// </summary>
internal sealed class RequestableAsset(StorageDictionary storage, string key, PackFolder packs) : IStorable
{
    private const string DownloadFromDateKey = "DownloadFromDate";
    private const string LoadFromDateKey = "LoadFromDate";
    private const string AvailableToDateKey = "AvailableToDate";
    private const string DownloadedLanguagesKey = "DownloadLanguages";

    private const double FirstRetrySeconds = 10;
    private const double LastRetrySeconds = 600;

    private static readonly TimeSpan DownloadBefore = TimeSpan.FromDays(3);

    private readonly List<AssetRequest> _requests = [];
    private readonly Dictionary<string, DownloadedAssetLanguage> _languages =
        storage.GetDictionaryModels(DownloadedLanguagesKey, node => new DownloadedAssetLanguage(node));

    private DownloadedAssetLanguage? _loadedLanguage;
    private DateTime _nextTry;
    private double _retrySeconds = FirstRetrySeconds;

    public string Key => key;

    /// <summary>Some days before the pack is needed.</summary>
    public DateTime DownloadFromDate { get; private set; } = storage.GetDateTime(DownloadFromDateKey, DateTime.MaxValue);

    public DateTime LoadFromDate { get; private set; } = storage.GetDateTime(LoadFromDateKey, DateTime.MinValue);

    public DateTime AvailableToDate { get; private set; } = storage.GetDateTime(AvailableToDateKey, DateTime.MinValue);

    public LoadedAsset? LoadedAsset { get; private set; }

    private bool IsWanted => _requests.Count > 0 && AvailableToDate >= AntiCheatDateTime.UtcNow;

    /// <summary>Whether the pack should be downloaded in this language now.</summary>
    public bool NeedsDownload(string isoCode) =>
        IsWanted && DownloadFromDate <= AntiCheatDateTime.UtcNow && isoCode == Localization.CurrentCulture.ISOCode
        && !_languages.ContainsKey(isoCode) && _nextTry <= AntiCheatDateTime.UtcNow;

    public void AddRequest(AssetRequest request)
    {
        _requests.Add(request);
        UpdateDates();
    }

    public void RemoveRequest(AssetRequest request)
    {
        _requests.Remove(request);
        UpdateDates();
    }

    /// <summary>Called when the requests or their dates have changed.</summary>
    public void UpdateDates()
    {
        if (_requests.Count == 0)
            return;
        LoadFromDate = _requests.Min(request => request.FromDate);
        DownloadFromDate = LoadFromDate.AddTicks(-Math.Min(DownloadBefore.Ticks, LoadFromDate.Ticks));
        AvailableToDate = _requests.Max(request => request.ToDate);
    }

    public void AddLanguage(DownloadedAssetLanguage language) => _languages[language.LanguageISOCode] = language;

    /// <summary>Called after a failure. The time until the next attempt doubles with each failure.</summary>
    public void Postpone()
    {
        _nextTry = AntiCheatDateTime.UtcNow.AddSeconds(_retrySeconds);
        _retrySeconds = Math.Min(_retrySeconds * 2, LastRetrySeconds);
    }

    /// <summary>Deletes the downloaded languages whose version isn't the server's current one.</summary>
    public void DeleteOutdatedAssets(int version)
    {
        foreach (var language in _languages.Values.Where(language => language.Version != version).ToList())
            DeleteLanguage(language);
    }

    /// <summary>
    /// Loads the pack when the requested time begins, and unloads it afterwards. Returns a routine if there is something to load.
    /// </summary>
    public IEnumerator? Update()
    {
        if (!IsWanted)
            Unload();
        else if (LoadFromDate <= AntiCheatDateTime.UtcNow
            && _languages.GetValueOrDefault(Localization.CurrentCulture.ISOCode) is { } language && language != _loadedLanguage)
            return Load(language);
        return null;
    }

    public StorageDictionary Serialize()
    {
        storage.Set("Key", key);
        storage.SetDateTime(DownloadFromDateKey, DownloadFromDate);
        storage.SetDateTime(LoadFromDateKey, LoadFromDate);
        storage.SetDateTime(AvailableToDateKey, AvailableToDate);
        storage.Set(DownloadedLanguagesKey, _languages);
        return storage;
    }

    private IEnumerator Load(DownloadedAssetLanguage language)
    {
        var loading = Task.Run(() => language.Load(packs));
        yield return new WaitForAsyncTask(loading);
        if (!_languages.ContainsValue(language))
        {
            // The pack was outdated and has been deleted while it was loaded.
            if (loading.IsCompletedSuccessfully)
                loading.Result.Dispose();
            yield break;
        }
        if (loading.IsFaulted)
        {
            RequestableAssets.Debug.LogWarning($"'{key}' is damaged and will be downloaded anew: {loading.Exception.InnerException!.Message}");
            DeleteLanguage(language);
            Postpone();
            yield break;
        }
        Unload();
        LoadedAsset = loading.Result;
        _loadedLanguage = language;
        _retrySeconds = FirstRetrySeconds;
        foreach (var request in _requests.ToList())
            request.Deliver(LoadedAsset);
    }

    private void DeleteLanguage(DownloadedAssetLanguage language)
    {
        if (language == _loadedLanguage)
            Unload();
        _languages.Remove(language.LanguageISOCode);
        packs.Delete(key, language.LanguageISOCode);
    }

    private void Unload()
    {
        LoadedAsset?.Dispose();
        (LoadedAsset, _loadedLanguage) = (null, null);
    }
}
