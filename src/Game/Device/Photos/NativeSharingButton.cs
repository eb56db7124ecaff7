using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The button in the corner of a popup that saves a picture of the popup. Buttons aren't visible in the picture.</summary>
public sealed class NativeSharingButton(Popup popup) : Component
{
    private const float Size = 72, ResultSeconds = 4;

    private readonly QVBText _result = Build.Strong();
    private readonly ShutterFlash _flash = ShutterFlash.AddTo(popup.Object);
    private HUDHint? _hint;
    private Routine? _sharing;

    /// <summary>Adds the button to a popup. Returns null if the game data disables it.</summary>
    /// <param name="isBesideClose">Whether the popup already has a close button in this corner.</param>
    public static NativeSharingButton? AddTo(Popup popup, GameStage stage, NativeSharingButtonType type, bool isBesideClose = false)
    {
        if (!stage.Game.Properties.NativeSharingButtonProperties.IsButtonEnabled(type))
            return null;
        var button = HoverTooltip.On(Build.RoundButton("camera", size: Size), "share_picture");
        popup.Over(button, 1, 0, isBesideClose ? -120 : -28, 24);
        var sharing = button.Object.Add(new NativeSharingButton(popup));
        button.Clicked += sharing.Share;

        // The name and the address of the game, which are visible only in the saved picture.
        var origin = Build.Strong(new UIText(
            Localization.Concat(QVBUtilities.GameTitleLocalization, Localization.Literal($" {QVBGameConstants.UpdateUrl}")))).White();
        origin.Object.Add(new NativeSharingScreenshotToggle(activeInScreenshot: true));
        popup.Over(origin, 0, 0, Build.Far, Build.Far);
        return sharing;
    }

    // The routine runs on the application, so that the picture is saved even if the player closes the popup at once.
    private void Share()
    {
        if (_sharing is { IsRunning: true })
            return;
        Object.Get<HoverTooltip>()!.HideInstant();
        _hint?.HideInstant();
        var hidden = popup.Object.GetInChildren<Component>()
            .Where(part => part is QVBButton or NativeSharingScreenshotToggle { ActiveInScreenshot: false });
        var shown = popup.Object.GetInChildren<NativeSharingScreenshotToggle>().Where(part => part.ActiveInScreenshot);
        _sharing = Application.Current.StartRoutine(NativeSharing.CreateAndShareScreenshotFromScreenRoutine(
            [.. hidden.Select(part => part.Object)], _flash.Play, ShowResult, [.. shown.Select(part => part.Object)]));
    }

    private void ShowResult(bool isSaved)
    {
        if (!this.Exists() || !Object.IsActiveInScene)
            return;
        _result.LocalizedString = Localization.Key(isSaved ? "picture_shared" : "photo_not_kept");
        _hint ??= new HUDHint(this, _result, ResultSeconds);

        // Without isPassing, so that the button's tooltip doesn't replace the hint while the mouse is still over the button.
        _hint.Open();
    }
}
