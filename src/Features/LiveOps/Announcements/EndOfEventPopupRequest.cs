using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>An event says goodbye.</summary>
/// <param name="titleTextOverride">Replaces the words that fit every event.</param>
/// <param name="getResult">Says what became of it, once the popup opens. Until then it may still be counted.</param>
public sealed class EndOfEventPopupRequest(
    LiveOpsEvent liveOpsEvent,
    Action? closeCallback,
    ILocalizedString? titleTextOverride = null,
    ILocalizedString? bodyTextOverride = null,
    Sprite? optionalLargeImage = null,
    Func<ILocalizedString?>? getResult = null) : PopupRequest
{
    public LiveOpsEvent LiveOpsEvent => liveOpsEvent;

    public Action? CloseCallback => closeCallback;

    public ILocalizedString? TitleTextOverride => titleTextOverride;

    public ILocalizedString? BodyTextOverride => bodyTextOverride ?? getResult?.Invoke();

    public Sprite? OptionalLargeImage => optionalLargeImage;
}
