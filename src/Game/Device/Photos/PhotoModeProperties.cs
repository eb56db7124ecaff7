using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

[BalancePropertyClass("photoMode", IsBaseKey = true)]
public sealed class PhotoModeProperties(IPropertyDictionary group) : IPropertyGroup<PhotoModeProperties>
{
    [BalanceProperty("isEnabled")]
    public PersistentProperty<bool> IsEnabled { get; } = group.GetPersistentProperty<bool>("isEnabled");

    public static PhotoModeProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("photoMode"));
}
