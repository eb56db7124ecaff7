using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Tells the player that an event is over.</summary>
/// <param name="titleTextOverride">Replaces the general title.</param>
/// <param name="getResult">Gets the text about the result. Called when the popup opens, because the result may change until then.</param>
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
