using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Creates the lines of a building that friends visit.</summary>
public static partial class BuildingPropertyLines
{
    private static IReadOnlyList<BuildingPropertyLine> CreateFriendLines(IFriendBuildingProperties properties, IBuilding? building)
    {
        var level = building?.CurrentLevel ?? 0;
        var (now, next) = (GetCooldown(level), GetCooldown(level + 1));
        return
        [
            new BuildingPropertyLine(
                Localization.Key("cooldown"), BuildingPropertyAssetCollection.GetAsset(BuildingProperty.TimeUntilProfit).DefaultIcon)
            {
                AmountText = ToText(now),
                UpgradeAmountText = building != null && next != now ? ToText(next) : null,
            },
            CreatePoints("owner_profit", properties.OwnerRewardPerLevel),
            CreatePoints("visitor_reward", properties.VisitorRewardPerLevel),
        ];

        long GetCooldown(int level) => properties.InteractionCooldownPerLevel.GetElementClamped(level);

        BuildingPropertyLine CreatePoints(string name, IReadOnlyList<int> perLevel)
        {
            var amount = perLevel.GetElementClamped(level);
            var icon = CurrencySpriteAssetCollection.GetCurrencySprite(CurrencyType.FriendPoint, CurrencySpriteType.Default);
            return new BuildingPropertyLine(Localization.Key(name), icon)
            {
                AmountText = Localization.Integer(amount),
                UpgradeAmountText = building == null ? null : ToGain(perLevel.GetElementClamped(level + 1) - amount),
            };
        }

        static ILocalizedString ToText(long seconds) => Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);
    }
}
