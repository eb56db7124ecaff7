using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Tells the player that an event is over.</summary>
/// <param name="titleTextOverride">Replaces the general title.</param>
public sealed class EndOfEventPopupRequest(
    LiveOpsEvent liveOpsEvent,
    Action? closeCallback,
    ILocalizedString? titleTextOverride = null,
    ILocalizedString? bodyTextOverride = null,
    Sprite? optionalLargeImage = null) : PopupRequest
{
    public LiveOpsEvent LiveOpsEvent => liveOpsEvent;

    public Action? CloseCallback => closeCallback;

    public ILocalizedString? TitleTextOverride => titleTextOverride;

    public ILocalizedString? BodyTextOverride => bodyTextOverride;

    public Sprite? OptionalLargeImage => optionalLargeImage;
}
