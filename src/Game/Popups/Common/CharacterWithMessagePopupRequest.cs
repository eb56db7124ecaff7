using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Somebody has something to say.</summary>
/// <param name="buttonText">A general text when there is none.</param>
/// <param name="onAnswered">What the button leads to, if it does more than to close the popup.</param>
public sealed class CharacterWithMessagePopupRequest(
    ILocalizedString titleText,
    ILocalizedString bodyText,
    CharacterType characterType,
    ILocalizedString? buttonText = null,
    bool mirrorCharacter = false,
    Action? onAnswered = null)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public ILocalizedString TitleText => titleText;

    public ILocalizedString BodyText => bodyText;

    public CharacterType CharacterType => characterType;

    public ILocalizedString? ButtonText => buttonText;

    public bool MirrorCharacter => mirrorCharacter;

    public Action? OnAnswered => onAnswered;
}
