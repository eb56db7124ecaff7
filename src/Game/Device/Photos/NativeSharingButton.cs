using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Takes a picture of the popup in whose corner it lies. No button is seen in it.</summary>
public sealed class NativeSharingButton(Popup popup) : Component
{
    private const float Size = 72, NewsSeconds = 4;

    private readonly QVBText _news = Build.Strong();
    private readonly ShutterFlash _flash = ShutterFlash.AddTo(popup.Object);
    private HUDHint? _hint;
    private Routine? _sharing;

    /// <summary>Null where the game data wants none.</summary>
    /// <param name="isBesideClose">Whether the corner has a red button already.</param>
    public static NativeSharingButton? AddTo(Popup popup, GameStage stage, NativeSharingButtonType type, bool isBesideClose = false)
    {
        if (!stage.Game.Properties.Get<NativeSharingButtonProperties>().IsButtonEnabled(type))
            return null;
        var button = HoverNote.On(Build.Round("camera", size: Size), "share_picture");
        popup.Over(button, 1, 0, isBesideClose ? -120 : -28, 24);
        var sharing = button.Object.Add(new NativeSharingButton(popup));
        button.Clicked += sharing.Share;
        return sharing;
    }

    // The picture arrives even if the player leaves at once.
    private void Share()
    {
        if (_sharing is { IsRunning: true })
            return;
        Object.Get<HoverNote>()!.HideInstant();
        _hint?.HideInstant();
        var hidden = popup.Object.GetInChildren<Component>().Where(part => part is QVBButton or NativeSharingScreenshotToggle);
        _sharing = Application.Current.StartRoutine(
            NativeSharing.CreateAndShareScreenshot([.. hidden.Select(part => part.Object)], _flash.Play, Tell));
    }

    private void Tell(bool isKept)
    {
        if (!this.Exists() || !Object.IsActiveInScene)
            return;
        _news.LocalizedString = Localization.Key(isKept ? "picture_shared" : "photo_not_kept");
        _hint ??= new HUDHint(this, _news, NewsSeconds);

        // The mouse still lies on the button, whose own note would take its place.
        _hint.Open();
    }
}
