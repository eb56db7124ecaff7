using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>All packs for beginners, in the order in which they are offered.</summary>
public sealed record StarterPacksProperties(IReadOnlyList<StarterPackProperties> All) : IPropertyGroup<StarterPacksProperties>
{
    public static StarterPacksProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionariesWithType("starterPack", node => new StarterPackProperties(node)));
}

/// <summary>A pack that a beginner can have sooner than its content is worth, once and for a while.</summary>
[BalancePropertyClass("starterPack")]
[BalanceMinimumProperties(1, "durationHours")]
public sealed class StarterPackProperties(IPropertyDictionary group)
{
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    /// <summary>Saves remember it.</summary>
    public string Id { get; } = group.GetProperty<string>("id");

    /// <summary>By which name the store knows it.</summary>
    public string Iap { get; } = group.GetProperty<string>("iap");

    /// <summary>The same content at its full price; empty when there is none to compare with.</summary>
    public string IapFullPrice { get; } = group.GetProperty<string>("iapFullPrice");

    public double DurationHours { get; } = group.GetProperty<double>("durationHours");

    public int UnlockLevel { get; } = group.GetProperty<int>("unlockLevel");
}
