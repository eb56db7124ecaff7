namespace Harborside.Game.Economy;

/// <summary>The pictures and names of currencies that exist only by name, without a <see cref="CurrencyType"/>.</summary>
public static class RemoteCurrencySpriteAssetCollection
{
    private static Dictionary<string, CurrencyAssetSettings> Assets => Application.Current.GetSingleton<RemoteAssets>().ByName;

    public static void AddRemoteCurrency(string name, RemoteCurrencySprites sprites) =>
        Assets[name] = CurrencySpriteAssetCollection.GetAsset(CurrencyType.Unknown).With(sprites);

    public static void RemoveRemoteCurrency(string name) => Assets.Remove(name);

    internal static CurrencyAssetSettings? Find(string name) => Assets.GetValueOrDefault(name);

    private sealed class RemoteAssets
    {
        public Dictionary<string, CurrencyAssetSettings> ByName { get; } = [];
    }
}
