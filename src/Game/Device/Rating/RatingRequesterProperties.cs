using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

[BalancePropertyClass("ratingRequester", IsBaseKey = true)]
public sealed class RatingRequesterProperties(IPropertyDictionary group) : IPropertyGroup<RatingRequesterProperties>
{
    [BalanceProperty("minimumLevel")]
    public int MinimumLevel { get; } = group.GetProperty<int>("minimumLevel");

    [BalanceProperty("minimumSessionLengthSeconds")]
    public int MinimumSessionLengthSeconds { get; } = group.GetProperty<int>("minimumSessionLengthSeconds");

    [BalanceProperty("delayAfterRatingDays")]
    public int DelayAfterRatingDays { get; } = group.GetProperty<int>("delayAfterRatingDays");

    public static RatingRequesterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("ratingRequester"));
}
