using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The picture, texts, effect and sound of one item of a reward.</summary>
/// <param name="BuildingCost">What one more copy of a building costs without a sale; invalid for everything else.</param>
public sealed record RewardItemData(
    Sprite? Sprite,
    ILocalizedString Text,
    ParticleType? Particles = null,
    Clip? ParticleClip = null,
    float MaxImageWidth = RewardItemData.BuildingMaxImageWidth,
    BuildingReward? BuildingReward = null,
    Currency BuildingCost = default)
{
    public const float BuildingMaxImageWidth = 400;

    /// <inheritdoc cref="CurrencySpriteAssetCollection.GetPurpose"/>
    public ILocalizedString? Purpose { get; private init; }

    /// <summary>The amount of a currency, short enough to fit on its picture.</summary>
    public ILocalizedString? Amount { get; private init; }

    public RewardItemData(BuildingReward reward, BuildingsManager buildings)
        : this(
            BuildingPicture.GetPicture(reward.BuildingProperties, reward.BuildingImageData),
            reward.BuildingProperties.LocalizedName,
            BuildingReward: reward,
            BuildingCost: buildings.GetConstructionCost(reward.BuildingProperties))
    {
    }

    public RewardItemData(RoadType road)
        : this(RoadTileAssetCollection.GetAsset(road).IconSprite, RoadTileAssetCollection.GetAsset(road).LocalizedName)
    {
    }

    /// <summary>Returns null for an amount of 0.</summary>
    public static RewardItemData? GetRewardItemData(Currency currency)
    {
        if (currency.Value == 0)
        {
            Log.Warning($"Cannot show currency with a value of 0: {currency}");
            return null;
        }
        var type = currency.ToCurrencyType();
        var particles = GetParticles(type);
        return new RewardItemData(
            CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special),
            GetText(type, currency.Value),
            particles,
            particles == null ? null : Clip.CurrencyFountain,
            type switch { CurrencyType.Cash => 152, CurrencyType.Gold => 168, _ => 112 })
        {
            Purpose = CurrencySpriteAssetCollection.GetPurpose(type),
            Amount = CurrencyAmountView.GetText(type, currency.Value),
        };
    }

    // Cranes and levels are shown by their names, because the number doesn't say enough.
    private static ILocalizedString GetText(CurrencyType type, long amount) => type switch
    {
        _ when type.IsCrane() || type is CurrencyType.LevelUp => CurrencySpriteAssetCollection.GetAsset(type).SingularName,
        _ => Localization.Integer(amount),
    };

    private static ParticleType? GetParticles(CurrencyType type) => type switch
    {
        CurrencyType.Cash => ParticleType.TreasureChestCashFountain,
        CurrencyType.Gold => ParticleType.TreasureChestGoldFountain,
        CurrencyType.SilverKey => ParticleType.TreasureChestSilverKeyFountain,
        CurrencyType.GoldKey => ParticleType.TreasureChestGoldKeyFountain,
        CurrencyType.DiamondKey => ParticleType.TreasureChestDiamondKeyFountain,
        CurrencyType.Token => ParticleType.TreasureChestTokenFountain,
        CurrencyType.Present => ParticleType.TreasureChestPresentFountain,
        CurrencyType.Ticket => ParticleType.TreasureChestTicketFountain,
        _ => null,
    };
}
