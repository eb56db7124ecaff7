using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Device;

/// <summary>Lets the player view the town without HUD and overlays, and take pictures of it.</summary>
public sealed class PhotoModeView(PopupManager popupManager, PhotoModeProperties properties, SceneObject screen) : Component, IGameView
{
    private PhotoModePopupRequest? _request;

    public event Action<bool>? IsActiveChangedEvent;

    public static int Order => 20;

    public bool IsActive => _request != null;

    public static void Add(GameStage stage)
    {
        var view = stage.Screen.Add(new PhotoModeView(stage.Game.PopupManager, stage.Game.Properties.PhotoModeProperties, stage.Screen));
        foreach (var toggle in stage.HUD.Object.GetInChildren<HUDPhotoModeToggle>())
            toggle.Initialize(view);
    }

    public void ToggleScreenshotTool()
    {
        if (_request is { } request)
        {
            popupManager.RemovePopupRequest(request);
            return;
        }
        if (!properties.IsEnabled)
            return;
        _request = new PhotoModePopupRequest(this);
        popupManager.RequestSinglePopup(_request);
        IsActiveChangedEvent?.Invoke(true);
    }

    /// <summary>Takes a picture of the town without the interface and without overlays, such as the balloons above buildings.</summary>
    public IEnumerator CreateScreenshotPreview(Action<Texture> onTaken) =>
        NativeSharing.Take([screen, .. Application.Current.Scenes.FindAll<OverlayManager>().Select(overlays => overlays.Object)], onTaken);

    protected override void OnCreated() =>
        Listen(OnPopupEnded, on => popupManager.PopupEndedEvent += on, on => popupManager.PopupEndedEvent -= on);

    private void OnPopupEnded(PopupRequest request)
    {
        if (request != _request)
            return;
        _request = null;
        IsActiveChangedEvent?.Invoke(false);
    }
}
