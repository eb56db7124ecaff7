using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>An event says goodbye.</summary>
/// <param name="titleTextOverride">Replaces the words that fit every event.</param>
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
