using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

public enum AvatarPortraitType
{
    Avatar01 = 1, Avatar02, Avatar03, Avatar04, Avatar05, Avatar06, Avatar07, Avatar08, Avatar09, Avatar10, Avatar11, Avatar12,
    Avatar13, Avatar14, Avatar15, Avatar16, Avatar17, Avatar18, Avatar19, Avatar20, Avatar21, Avatar22, Avatar23, Avatar24,
    Avatar25, Avatar26, Avatar27, Avatar28, Avatar29, Avatar30, Avatar31, Avatar32, Avatar33, Avatar34, Avatar35, Avatar36,
    PremiumAvatar01 = 100,
    DummyAvatar = 999,
}

public enum AvatarBackgroundType
{
    Default = 0,
    Background1 = 1,
    Background2 = 2,
    Background3 = 3,
    Background4 = 4,
}

/// <summary>Game data of a portrait or background. Without a price it is unlocked from the start.</summary>
public abstract class AvatarElementProperties(IPropertyDictionary group)
{
    /// <summary>Key in the save.</summary>
    [BalanceProperty("identifier")]
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    [BalanceProperty("currencyCost", RequiredKey = false)]
    public Currency CurrencyCost { get; } = group.GetOptionalProperty("currencyCost", Currency.Invalid);

    public bool IsUnlockedByDefault => !CurrencyCost.IsValid;
}

[BalancePropertyClass("avatarPortrait")]
public sealed class AvatarPortraitProperties(IPropertyDictionary group) : AvatarElementProperties(group)
{
    /// <summary>Selects the picture, see <see cref="AvatarView"/>.</summary>
    [BalanceProperty("portraitType")]
    public AvatarPortraitType PortraitType { get; } = group.GetProperty<AvatarPortraitType>("portraitType");
}

[BalancePropertyClass("avatarBackground")]
public sealed class AvatarBackgroundProperties(IPropertyDictionary group) : AvatarElementProperties(group)
{
    [BalanceProperty("backgroundType")]
    public AvatarBackgroundType BackgroundType { get; } = group.GetProperty<AvatarBackgroundType>("backgroundType");
}

[BalancePropertyClass("avatars", IsBaseKey = true)]
public sealed record AvatarsProperties(IReadOnlyList<AvatarPortraitProperties> Portraits, IReadOnlyList<AvatarBackgroundProperties> Backgrounds)
    : IPropertyGroup<AvatarsProperties>
{
    public static AvatarsProperties Create(IPropertyDictionaryRoot root, Properties properties)
    {
        var group = root.GetPropertyDictionary("avatars");
        return new AvatarsProperties(
            group.GetAllNestedPropertyDictionariesWithType("avatarPortrait", node => new AvatarPortraitProperties(node)),
            group.GetAllNestedPropertyDictionariesWithType("avatarBackground", node => new AvatarBackgroundProperties(node)));
    }
}
