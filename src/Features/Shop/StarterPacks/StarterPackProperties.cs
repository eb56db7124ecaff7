using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of all starter packs, in the order in which they are offered.</summary>
public sealed record StarterPacksProperties(IReadOnlyList<StarterPackProperties> All) : IPropertyGroup<StarterPacksProperties>
{
    public static StarterPacksProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionariesWithType("starterPack", node => new StarterPackProperties(node)));
}

/// <summary>Game data of a starter pack. Its waiting time is shorter than usual for its content.</summary>
[BalancePropertyClass("starterPack")]
public sealed class StarterPackProperties(IPropertyDictionary group)
{
    [BalanceProperty("enabled")]
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    /// <summary>The key of the pack in saves.</summary>
    [BalanceProperty("id")]
    public string Id { get; } = group.GetProperty<string>("id");

    /// <summary>Name of the store product.</summary>
    [BalanceProperty("iap")]
    public string Iap { get; } = group.GetProperty<string>("iap");

    /// <summary>Name of a product with the same content and the usual waiting time, for comparison; empty if there is none.</summary>
    [BalanceProperty("iapFullPrice")]
    public string IapFullPrice { get; } = group.GetProperty<string>("iapFullPrice");

    [BalanceProperty("durationHours")]
    public double DurationHours { get; } = group.GetProperty<double>("durationHours");

    [BalanceProperty("unlockLevel")]
    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");
}
