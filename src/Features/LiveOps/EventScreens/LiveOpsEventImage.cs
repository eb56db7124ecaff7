using Harborside.Game.Core;

namespace Harborside.Game.LiveOps;

/// <summary>Fills an image with a picture of an event's asset pack. Hides its object until the pack has been loaded.</summary>
/// <param name="useLocalImage">Whether to keep the picture that the image already has.</param>
public sealed class LiveOpsEventImage(Image image, bool useLocalImage = false) : Component
{
    private AssetRequest? _assetRequest;
    private string _imageKey = "";

    public event Action? IsShowingChangedEvent;

    public bool IsShowing { get; private set; }

    public void Initialize(AssetRequest? assetRequest, string imageKey)
    {
        Deinitialize();
        (_assetRequest, _imageKey) = (assetRequest, imageKey);
        Listen<Action<LoadedAsset>>(_ => UpdateImage(), on => assetRequest?.AssetLoadedEvent += on, on => assetRequest?.AssetLoadedEvent -= on);
        UpdateImage();
    }

    public void Deinitialize()
    {
        StopListening();
        _assetRequest = null;
        Show(isShowing: false);
    }

    public void UpdateImage()
    {
        if (!useLocalImage)
            image.Sprite = _assetRequest?.LoadedAsset is { } asset && asset.TryGetImage(_imageKey, out var picture, out _) ? picture : null;
        Show(useLocalImage || image.Sprite != null);
    }

    protected override void OnDestroyed() => Deinitialize();

    private void Show(bool isShowing)
    {
        IsShowing = Object.IsActive = isShowing;
        IsShowingChangedEvent?.Invoke();
    }
}
