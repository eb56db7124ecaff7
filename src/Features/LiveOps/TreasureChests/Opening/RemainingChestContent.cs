using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>What is still in a chest. Landmarks are separate, because they are shown at the end on a screen of their own.</summary>
internal sealed class RemainingChestContent
{
    private readonly Queue<RewardItemData> _rewards = [];
    private readonly List<BuildingReward> _landmarks = [];

    public RemainingChestContent(Reward reward, RewardDistributorView distributorView)
    {
        foreach (var building in reward.Buildings)
        {
            if (building.BuildingProperties is LandmarkBuildingProperties)
                _landmarks.Add(building);
            else
                _rewards.Enqueue(distributorView.GetRewardItemData(building));
        }
        foreach (var currency in reward.Currencies.Where(distributorView.CanShowCurrency).SelectMany(Split))
        {
            if (distributorView.GetRewardItemData(currency) is { } item)
                _rewards.Enqueue(item);
        }
    }

    public int Count => _rewards.Count + _landmarks.Count;

    public bool HasLandmark => _landmarks.Count > 0;

    public IEnumerable<Sprite> Pictures => _rewards.Select(reward => reward.Sprite).OfType<Sprite>();

    public bool TryTake([NotNullWhen(true)] out RewardItemData? reward) => _rewards.TryDequeue(out reward);

    public IReadOnlyList<BuildingReward> TakeLandmarks()
    {
        BuildingReward[] landmarks = [.. _landmarks];
        _landmarks.Clear();
        return landmarks;
    }

    // Cranes and levels come out one by one, unless there are too many.
    private static IEnumerable<Currency> Split(Currency currency) =>
        currency.ToCurrencyType() is CurrencyType.Crane or CurrencyType.LevelUp && currency.Value is > 0 and < 20
            ? Enumerable.Repeat(currency with { Value = 1 }, (int)currency.Value)
            : [currency];
}
