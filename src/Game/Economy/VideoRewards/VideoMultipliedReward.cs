using Harborside.Game.Ads;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// A reward of one currency that a video increases to its full amount. It isn't paid by this class: the owner pays <see cref="Currency"/>.
/// </summary>
public sealed class VideoMultipliedReward : IStorable
{
    private const string MultipliedCurrencyKey = "MultipliedCurrency";
    private const string DividedCurrencyKey = "DividedCurrency";
    private const string MultiplierKey = "Multiplier";
    private const string IsMultipliedKey = "IsMultiplied";

    /// <param name="multipliedCurrency">The full amount. Percentages of a level are converted into experience.</param>
    public VideoMultipliedReward(
        BaseVideoAdsManager videoAdsManager, Currency multipliedCurrency, decimal multiplier, VideoSource videoSource, XPLevel level,
        bool isMultiplied = false)
    {
        VideoAdsManager = videoAdsManager;
        VideoSource = videoSource;
        Multiplier = multiplier;
        IsMultiplied = isMultiplied;
        MultipliedCurrency = multipliedCurrency.IsMatchingName(CurrencyType.LevelPercentage)
            ? Currency.XPCurrency(level.ConvertLevelsUpToXP(multipliedCurrency.Value / 100m))
            : multipliedCurrency;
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

    /// <summary>The amount with the video.</summary>
    public Currency MultipliedCurrency { get; }

    /// <summary>The amount without the video.</summary>
    public Currency DividedCurrency { get; }

    /// <summary>Says how much the player gets with the video.</summary>
    public ILocalizedString OfferText => Localization.Format(Localization.Key("film_makes_it"), Localization.Integer(MultipliedCurrency.Value));

    /// <summary>The amount that the player gets at the moment.</summary>
    public Currency Currency => IsMultiplied ? MultipliedCurrency : DividedCurrency;

    /// <summary>Shows the video, and returns whether it has started. One of the two events is raised at its end.</summary>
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

    /// <summary>Increases the reward to its full amount, once.</summary>
    public void MultiplyWithoutVideo()
    {
        if (IsMultiplied)
            return;
        IsMultiplied = true;
        RewardMultipliedEvent?.Invoke();
    }

    /// <inheritdoc cref="MultiplyWithoutVideo"/>
    public void Multiply() => MultiplyWithoutVideo();

    /// <summary>
    /// Called by an owner that pays the reward while the player may be watching the video, for example at midnight. If the video is watched
    /// to its end, the difference to the full amount is paid as well.
    /// </summary>
    public void PayVideoBonusLater(Action<Currency> pay)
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
