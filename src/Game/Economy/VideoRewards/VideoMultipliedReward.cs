using Harborside.Game.Ads;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// A reward of one currency that a video raises to its full amount. It pays nothing itself: its owner pays <see cref="Currency"/>.
/// </summary>
public sealed class VideoMultipliedReward : IStorable
{
    private const string MultipliedCurrencyKey = "MultipliedCurrency";
    private const string DividedCurrencyKey = "DividedCurrency";
    private const string MultiplierKey = "Multiplier";
    private const string IsMultipliedKey = "IsMultiplied";

    /// <param name="multipliedCurrency">The full amount. Hundredths of a level become what they are worth now: experience, or keys at the last one.</param>
    public VideoMultipliedReward(
        BaseVideoAdsManager videoAdsManager, Currency multipliedCurrency, decimal multiplier, VideoSource videoSource, XPLevel level,
        bool isMultiplied = false)
    {
        VideoAdsManager = videoAdsManager;
        VideoSource = videoSource;
        Multiplier = multiplier;
        IsMultiplied = isMultiplied;
        var prize = level.GetPrize(multipliedCurrency);
        MultipliedCurrency = prize.IsMatchingName(CurrencyType.LevelPercentage) ? Currency.XPCurrency(level.ConvertLevelsUpToXP(prize.Value / 100m)) : prize;
        DividedCurrency = MultipliedCurrency / multiplier;
    }

    public VideoMultipliedReward(StorageDictionary storage, BaseVideoAdsManager videoAdsManager, VideoSource videoSource)
    {
        VideoAdsManager = videoAdsManager;
        VideoSource = videoSource;
        MultipliedCurrency = storage.GetCurrency(MultipliedCurrencyKey);
        DividedCurrency = storage.GetCurrency(DividedCurrencyKey);
        Multiplier = storage.Get(MultiplierKey, 2m);
        IsMultiplied = storage.Get(IsMultipliedKey, false);
    }

    public event Action? RewardMultipliedEvent;

    public event Action? AdFailedEvent;

    public BaseVideoAdsManager VideoAdsManager { get; }

    public VideoSource VideoSource { get; }

    public decimal Multiplier { get; }

    public bool IsMultiplied { get; private set; }

    /// <summary>With the video.</summary>
    public Currency MultipliedCurrency { get; }

    /// <summary>Without the video.</summary>
    public Currency DividedCurrency { get; }

    /// <summary>Says how much it is after the film.</summary>
    public ILocalizedString OfferText => Localization.Format(Localization.Key("film_makes_it"), Localization.Integer(MultipliedCurrency.Value));

    /// <summary>What the player gets as things stand.</summary>
    public Currency Currency => IsMultiplied ? MultipliedCurrency : DividedCurrency;

    /// <summary>Whether a video started. Its end brings one of the two events.</summary>
    public bool MultiplyWithVideo()
    {
        if (IsMultiplied)
        {
            Log.Error("Cannot multiply reward with video, as it is already multiplied!");
            return false;
        }
        return VideoAdsManager.ShowAd(
            success =>
            {
                if (success)
                    MultiplyWithoutVideo();
                else
                    AdFailedEvent?.Invoke();
            },
            VideoSource);
    }

    public void MultiplyWithoutVideo()
    {
        if (IsMultiplied)
            return;
        IsMultiplied = true;
        RewardMultipliedEvent?.Invoke();
    }

    /// <summary>
    /// For whoever pays the reward now, whether or not the player is watching a film for it, as midnight does: the film still brings its share.
    /// </summary>
    public void PayFilmLater(Action<Currency> pay)
    {
        if (!IsMultiplied)
            RewardMultipliedEvent += () => pay(MultipliedCurrency - DividedCurrency.Value);
    }

    public override string ToString() => $"Reward:{Currency}, {nameof(IsMultiplied)}:{IsMultiplied}, {nameof(Multiplier)}:{Multiplier}";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(MultipliedCurrencyKey, MultipliedCurrency);
        storage.Set(DividedCurrencyKey, DividedCurrency);
        storage.Set(MultiplierKey, Multiplier);
        storage.Set(IsMultipliedKey, IsMultiplied);
        return storage;
    }
}
