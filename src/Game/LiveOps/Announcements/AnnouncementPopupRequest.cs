using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>An event speaks, with the pictures and texts of its pack.</summary>
/// <param name="closeCallback">Called when the player has seen it.</param>
public abstract class AnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback) : PopupRequest
{
    public const string BackgroundImageKey = "Background";

    public LoadedAsset LoadedAsset => loadedAsset;

    public Action? CloseCallback => closeCallback;

    public override bool IsValid => loadedAsset.IsValid && loadedAsset.HasImage(BackgroundImageKey);
}

/// <summary>Says what there is to say, and no more.</summary>
public sealed class BasicAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback);
