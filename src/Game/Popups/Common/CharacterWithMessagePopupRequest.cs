using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Somebody has something to say.</summary>
/// <param name="buttonText">A general text when there is none.</param>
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
