using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>How one currency is shown.</summary>
/// <param name="picture">The name of its icon.</param>
/// <param name="nameKey">The key of its name, which has a form for one and a form for several.</param>
public sealed class CurrencyAssetSettings(
    string picture, string nameKey, FrameStyleType frame, ButtonStyleType largeButton, ButtonStyleType smallButton)
{
    public Sprite DefaultSprite { get; private init; } = Build.GetIcon(picture, isLarge: false);

    public Sprite SpecialSprite { get; private init; } = Build.GetIcon(picture, isLarge: true);

    public ILocalizedString SingularName { get; private init; } = Localization.PluralKey(nameKey, 1);

    public ILocalizedString PluralName { get; private init; } = Localization.PluralKey(nameKey, 2);

    /// <summary>What it is good for, in one sentence. Only what the player gathers has one.</summary>
    public ILocalizedString Use => Localization.Key($"{nameKey}_use");

    /// <summary>Where to get it, and how many of how many the player has. Only keys have one.</summary>
    public ILocalizedString Source => Localization.Key($"{nameKey}_source");

    public FrameStyleSettings FrameSettings => FrameStyleSettingsAssetCollection.GetAsset(frame);

    public ButtonStyleSettings LargeButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(largeButton);

    public ButtonStyleSettings SmallButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(smallButton);

    public ILocalizedString GetLocalization(long amount) => GetLocalization(amount >= 2);

    public ILocalizedString GetLocalization(bool isPlural) => isPlural ? PluralName : SingularName;

    /// <summary>The same currency with the pictures and names of an event.</summary>
    public CurrencyAssetSettings With(RemoteCurrencySprites sprites) => new(picture, nameKey, frame, largeButton, smallButton)
    {
        DefaultSprite = sprites.DefaultSprite,
        SpecialSprite = sprites.SpecialSprite,
        SingularName = sprites.NameSingular ?? SingularName,
        PluralName = sprites.NamePlural ?? PluralName,
    };
}
