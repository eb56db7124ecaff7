using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

public enum DialogType
{
    None = 0,
}

public enum DialogVisualisationType
{
    /// <summary>All who are there stand on the screen.</summary>
    Full = 0,

    /// <summary>Only who talks.</summary>
    Compact = 1,
}

public enum DialogPositionType
{
    Right = 0,
    Left = 1,
    Center = 2,
    BottomCenter = 3,
}

/// <summary>What several people say to each other.</summary>
/// <param name="BannerLocalizedKey">What it is about, shown before the first line.</param>
public sealed record DialogSettingsAsset(string? BannerLocalizedKey, params IReadOnlyList<DialogLineSettingsAsset> DialogLines)
{
    public bool ShowCharacterName { get; init; } = true;
}

/// <summary>One line, and who is there meanwhile.</summary>
public sealed record DialogLineSettingsAsset(string DialogLocalizationKey, params IReadOnlyList<DialogCharacterData> Characters)
{
    public DialogVisualisationType VisualisationType { get; init; }

    public string ButtonLocalizationKey { get; init; } = "continue_message_simple";

    /// <summary>The first one when nobody was said to talk.</summary>
    public DialogCharacterData? TalkingCharacter => Characters.FirstOrDefault(character => character.IsTalking) ?? Characters.FirstOrDefault();

    public DialogCharacterData? GetCharacter(DialogPositionType position) => VisualisationType is DialogVisualisationType.Compact
        ? TalkingCharacter is { } alone && alone.PositionType == position ? alone : null
        : Characters.FirstOrDefault(character => character.PositionType == position);
}

public sealed record DialogCharacterData(DialogCharacterSettingsAsset Character, DialogPositionType PositionType, bool IsTalking = false);

/// <param name="Picture">Drawn by the studio.</param>
public sealed record DialogCharacterSettingsAsset(string Picture, string LocalizationKey)
{
    public Sprite Sprite => Resources.Pictures[Picture];

    public ILocalizedString LocalizedName { get; } = Localization.Key(LocalizationKey);
}
