using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

[BalancePropertyClass("photoMode", IsBaseKey = true)]
public sealed class PhotoModeProperties(IPropertyDictionary group) : IPropertyGroup<PhotoModeProperties>
{
    [BalanceProperty("isEnabled")]
    public PersistentProperty<bool> IsEnabled { get; } = group.GetPersistentProperty<bool>("isEnabled");

    /// <summary>The text below each photo.</summary>
    [BalanceProperty("shareText")]
    public ILocalizedString ShareText { get; } = group.GetProperty<ILocalizedString>("shareText");

    public static PhotoModeProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("photoMode"));
}
