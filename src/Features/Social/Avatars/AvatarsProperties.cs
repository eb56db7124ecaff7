using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

public enum AvatarPortraitType
{
    /// <summary>The first of 36 portraits. Those between the first and the last have no names here, only numbers.</summary>
    Avatar01 = 1,
    Avatar36 = 36,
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
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    public Currency CurrencyCost { get; } = group.GetOptionalProperty("currencyCost", Currency.Invalid);

    public bool IsUnlockedByDefault => !CurrencyCost.IsValid;
}

[BalancePropertyClass("avatarPortrait")]
public sealed class AvatarPortraitProperties(IPropertyDictionary group) : AvatarElementProperties(group)
{
    /// <summary>Selects the picture, see <see cref="AvatarView"/>.</summary>
    public AvatarPortraitType PortraitType { get; } = (AvatarPortraitType)group.GetProperty<int>("portraitType");
}

[BalancePropertyClass("avatarBackground")]
public sealed class AvatarBackgroundProperties(IPropertyDictionary group) : AvatarElementProperties(group)
{
    public AvatarBackgroundType BackgroundType { get; } = group.GetProperty<AvatarBackgroundType>("backgroundType");
}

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
