using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

public sealed class PhotoModeProperties(IPropertyDictionary group) : IPropertyGroup<PhotoModeProperties>
{
    public PersistentProperty<bool> IsEnabled { get; } = group.GetPersistentProperty<bool>("isEnabled");

    public static PhotoModeProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("photoMode"));
}
