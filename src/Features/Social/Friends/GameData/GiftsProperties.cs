using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("gift")]
public sealed class GiftProperties(IPropertyDictionary group)
{
    [BalanceProperty("giftType")]
    public FriendGiftType GiftType { get; } = group.GetProperty<FriendGiftType>("giftType");

    [BalanceProperty("maxGiftsSentPerDay")]
    public int MaxGiftsSentPerDay { get; } = group.GetProperty<int>("maxGiftsSentPerDay");

    /// <summary>What the recipient gets.</summary>
    [BalanceProperty("reward")]
    public Currencies Reward { get; } = group.GetProperty<Currencies>("reward");

    [BalanceProperty("giftExpirationTimeSeconds")]
    public long GiftExpirationTimeSeconds { get; } = group.GetProperty<long>("giftExpirationTimeSeconds");
}

/// <summary>Gift types that share a daily limit.</summary>
[BalancePropertyClass("giftsGroup")]
public sealed class GiftsGroupProperties(IPropertyDictionary group)
{
    [BalanceProperty("giftTypes")]
    public IReadOnlyList<FriendGiftType> GiftTypes { get; } = group.GetPropertyList<FriendGiftType>("giftTypes");

    [BalanceProperty("maxGiftsSentPerDay")]
    public int MaxGiftsSentPerDay { get; } = group.GetProperty<int>("maxGiftsSentPerDay");
}

[BalancePropertyClass("gifts", IsBaseKey = true)]
public sealed record GiftsProperties(IReadOnlyList<GiftProperties> Gifts, IReadOnlyList<GiftsGroupProperties> GiftsGroup)
    : IPropertyGroup<GiftsProperties>
{
    public static GiftsProperties Create(IPropertyDictionaryRoot root, Properties properties)
    {
        var group = root.GetPropertyDictionary("gifts");
        return new GiftsProperties(
            [.. group.GetAllNestedPropertyDictionariesWithType("gift", node => new GiftProperties(node))],
            [.. group.GetAllNestedPropertyDictionariesWithType("giftsGroup", node => new GiftsGroupProperties(node))]);
    }

    public GiftProperties? GetGiftProperties(FriendGiftType type) => Gifts.FirstOrDefault(gift => gift.GiftType == type);

    public GiftsGroupProperties? GetGiftsGroupProperties(FriendGiftType type) => GiftsGroup.FirstOrDefault(group => group.GiftTypes.Contains(type));
}
