using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

public sealed record NewsletterProperties(Currencies SubscribeReward) : IPropertyGroup<NewsletterProperties>
{
    public static NewsletterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("newsletter").GetProperty<Currencies>("reward"));
}
