namespace Harborside.Game.UI;

/// <summary>How one currency is shown.</summary>
/// <param name="picture">The name of its icon.</param>
/// <param name="nameKey">The key of its name, which has a form for one and a form for several.</param>
public sealed class CurrencyAssetSettings(
    string picture, string nameKey, FrameStyleType frame, ButtonStyleType largeButton, ButtonStyleType smallButton)
{
    public Sprite DefaultSprite { get; } = Build.GetIcon(picture, isLarge: false);

    public Sprite SpecialSprite { get; } = Build.GetIcon(picture, isLarge: true);

    public ILocalizedString SingularName { get; } = Localization.PluralKey(nameKey, 1);

    public ILocalizedString PluralName { get; } = Localization.PluralKey(nameKey, 2);

    public FrameStyleSettings FrameSettings => FrameStyleSettingsAssetCollection.GetAsset(frame);

    public ButtonStyleSettings LargeButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(largeButton);

    public ButtonStyleSettings SmallButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(smallButton);

    public ILocalizedString GetLocalization(long amount) => GetLocalization(amount >= 2);

    public ILocalizedString GetLocalization(bool isPlural) => isPlural ? PluralName : SingularName;
}
