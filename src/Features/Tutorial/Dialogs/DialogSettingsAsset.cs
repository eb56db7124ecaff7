using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

public enum DialogType
{
    None = 0,
}

public enum DialogVisualisationType
{
    /// <summary>All characters are visible.</summary>
    Full = 0,

    /// <summary>Only the talking character is visible.</summary>
    Compact = 1,
}

public enum DialogPositionType
{
    Right = 0,
    Left = 1,
    Center = 2,
    BottomCenter = 3,
}

/// <summary>The content of a dialog between several characters.</summary>
/// <param name="BannerLocalizedKey">The text key of the title that is shown before the first line, or null.</param>
/// <param name="DialogLines">The lines in order.</param>
public sealed record DialogSettingsAsset(string? BannerLocalizedKey, params IReadOnlyList<DialogLineSettingsAsset> DialogLines)
{
    public bool ShowCharacterName { get; init; } = true;

    public TextStyleType BannerTextStyle { get; init; } = TextStyleType.None;

    public TextStyleType CharacterNameTextStyle { get; init; } = TextStyleType.None;

    /// <summary>The colour behind the character's name; transparent by default.</summary>
    public Colour CharacterNameBackgroundColour { get; init; } = Colour.Clear;

    public bool IsValid => DialogLines.Count > 0;
}

/// <summary>A line of a dialog, and the characters who are present.</summary>
public sealed record DialogLineSettingsAsset(string DialogLocalizationKey, params IReadOnlyList<DialogLineSettingsAsset.CharacterData> Characters)
{
    public DialogVisualisationType VisualisationType { get; init; }

    public string ButtonLocalizationKey { get; init; } = "continue_message_simple";

    /// <summary>An animation that is shown beside the talking character, if only that one is visible.</summary>
    public DialogAnimationData? AnimationData { get; init; }

    public ILocalizedString LocalizedDialog => Localization.Key(DialogLocalizationKey);

    public ILocalizedString LocalizedButton => Localization.Key(ButtonLocalizationKey);

    /// <summary>The character who says the line: the one marked as talking, or else the first.</summary>
    public CharacterData? TalkingCharacter => Characters.FirstOrDefault(character => character.IsTalking) ?? Characters.FirstOrDefault();

    public CharacterData? GetCharacter(DialogPositionType position) => Characters.FirstOrDefault(character => character.PositionType == position);

    public sealed record CharacterData(DialogCharacterSettingsAsset Character, DialogPositionType PositionType, bool IsTalking = false);
}

/// <param name="Create">Creates the animation.</param>
public sealed record DialogAnimationData(Func<Component> Create, DialogPositionType PositionType);

/// <param name="Picture">The name of the picture.</param>
/// <param name="LocalizationKey">The text key of the name.</param>
public sealed record DialogCharacterSettingsAsset(string Picture, string LocalizationKey)
{
    public Sprite Sprite => Resources.Pictures[Picture];

    public ILocalizedString LocalizedName { get; } = Localization.Key(LocalizationKey);
}
