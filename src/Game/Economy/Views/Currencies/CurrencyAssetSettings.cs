using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The pictures, names and styles of one currency.</summary>
/// <param name="picture">The name of the currency's icon.</param>
/// <param name="nameKey">The text key of the currency's name, which has a singular and a plural form.</param>
public sealed class CurrencyAssetSettings(
    string picture, string nameKey, FrameStyleType frame, ButtonStyleType largeButton, ButtonStyleType smallButton)
{
    public const float AnimatedFramesPerSecond = 20;

    // Their titles are in the texts.
    private const int PackCount = 4;

    public Sprite DefaultSprite { get; private init; } = Build.GetIcon(picture, isLarge: false);

    public Sprite SpecialSprite { get; private init; } = Build.GetIcon(picture, isLarge: true);

    /// <summary>The frames of its animation, for example while it flies to its counter. Empty if the picture doesn't move.</summary>
    public IReadOnlyList<Sprite> AnimatedSprites { get; private init; } = FindFrames(picture);

    public ILocalizedString SingularName { get; private init; } = Localization.PluralKey(nameKey, 1);

    public ILocalizedString PluralName { get; private init; } = Localization.PluralKey(nameKey, 2);

    /// <summary>Whether the pictures come from the asset pack of an event.</summary>
    public bool IsRemoteCurrency { get; private init; }

    /// <summary>
    /// A sentence that says what the currency is for. Exists only for <see cref="CurrencySpriteAssetCollection.CollectedCurrencies"/>.
    /// </summary>
    public ILocalizedString Use => Localization.Key($"{nameKey}_use");

    /// <summary>Where to get the currency, with the player's amount and the required one. Exists only for keys.</summary>
    public ILocalizedString Source => Localization.Key($"{nameKey}_source");

    public FrameStyleSettings FrameSettings => FrameStyleSettingsAssetCollection.GetAsset(frame);

    public ButtonStyleSettings LargeButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(largeButton);

    public ButtonStyleSettings SmallButtonStyleSettings => ButtonStyleAssetCollection.GetAsset(smallButton);

    public ILocalizedString GetLocalization(long amount) => GetLocalization(amount >= 2);

    public ILocalizedString GetLocalization(bool isPlural) => isPlural ? PluralName : SingularName;

    /// <summary>Returns the picture and title of a pack in the shop. The index is limited to the existing packs.</summary>
    public CurrencyPackSprite GetPackSpriteData(int index) =>
        new(DefaultSprite, $"currency_pack_{Math.Clamp(index, 0, PackCount - 1) + 1}");

    public Sprite GetPackSprite(int index) => GetPackSpriteData(index).Sprite;

    public string GetPackTitleLocalizationKey(int index) => GetPackSpriteData(index).TitleLocalizationKey;

    /// <summary>Returns the same currency with the pictures and names of an event.</summary>
    public CurrencyAssetSettings With(RemoteCurrencySprites sprites) => new(picture, nameKey, frame, largeButton, smallButton)
    {
        DefaultSprite = sprites.DefaultSprite,
        SpecialSprite = sprites.SpecialSprite,
        AnimatedSprites = sprites.AnimatedSprites,
        IsRemoteCurrency = true,
        SingularName = sprites.NameSingular ?? SingularName,
        PluralName = sprites.NamePlural ?? PluralName,
    };

    // Temporary cranes turn like the permanent ones. Their hours would be unreadable anyway.
    private static IReadOnlyList<Sprite> FindFrames(string picture)
    {
        var name = $"icon-{(picture.StartsWith("crane", StringComparison.Ordinal) ? "crane" : picture)}-turning";
        return Resources.Pictures.Contains(name) ? Resources.Pictures.GetFrames(name) : [];
    }
}

/// <summary>The picture of a pack of a currency, and the text key of its title.</summary>
public sealed record CurrencyPackSprite(Sprite Sprite, string TitleLocalizationKey);
