using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Server;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Loads the asset packs of events without a server.</summary>
internal static class TestAssetPacks
{
    public static IEnumerable<string> Keys => EventPack.All.Select(pack => pack.Key);

    /// <summary>Loads an asset pack in the current language.</summary>
    public static LoadedAsset Load(string key)
    {
        var (language, folder) = (Localization.CurrentCulture.ISOCode, new PackFolder(Path.Combine(Application.Current.DataFolder, "TestPacks")));
        var archive = EventPack.All.Single(pack => pack.Key == key).Zip(language);
        return DownloadedAssetLanguage.ExtractZip(archive, key, language, version: 1, folder).Load(folder);
    }
}
