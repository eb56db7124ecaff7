using Harborside.Game.Persistence;

namespace Harborside.Game.Popups;

/// <param name="Rest">Minimum time between two popups or tutorials that open without being asked for.</param>
public sealed record InterruptionQueueProperties(TimeSpan Rest) : IPropertyGroup<InterruptionQueueProperties>
{
    private const string Key = "interruptions";

    public static InterruptionQueueProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(TimeSpan.FromSeconds(
        root.HasPropertyDictionary(Key) ? root.GetPropertyDictionary(Key).GetOptionalProperty("restSeconds", 0) : 0));
}
