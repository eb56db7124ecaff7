using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Opens a popup in which a character says something.</summary>
/// <param name="buttonText">If null, a general text is shown.</param>
public sealed class CharacterWithMessagePopupRequest(
    ILocalizedString titleText,
    ILocalizedString bodyText,
    CharacterType characterType,
    ILocalizedString? buttonText = null,
    bool mirrorCharacter = false)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public ILocalizedString TitleText => titleText;

    public ILocalizedString BodyText => bodyText;

    public CharacterType CharacterType => characterType;

    public ILocalizedString? ButtonText => buttonText;

    public bool MirrorCharacter => mirrorCharacter;
}
