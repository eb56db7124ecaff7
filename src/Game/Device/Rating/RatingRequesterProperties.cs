using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

public sealed class RatingRequesterProperties(IPropertyDictionary group) : IPropertyGroup<RatingRequesterProperties>
{
    public int MinimumLevel { get; } = group.GetProperty<int>("minimumLevel");

    public int MinimumSessionLengthSeconds { get; } = group.GetProperty<int>("minimumSessionLengthSeconds");

    public int DelayAfterRatingDays { get; } = group.GetProperty<int>("delayAfterRatingDays");

    public static RatingRequesterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("ratingRequester"));
}
