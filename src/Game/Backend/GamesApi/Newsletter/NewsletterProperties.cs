using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

[BalancePropertyClass("newsletter", IsBaseKey = true)]
public sealed record NewsletterProperties([property: BalanceProperty("reward")] Currencies SubscribeReward) : IPropertyGroup<NewsletterProperties>
{
    public static NewsletterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("newsletter").GetProperty<Currencies>("reward"));
}
