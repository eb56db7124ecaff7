using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// The picture of a <see cref="GenericPopup"/>: a building on its lawn or any other picture, with a small icon at the corner.
/// </summary>
public sealed class GenericPopupImage : Component
{
    private readonly BuildingPicture _picture = Build.Picture();
    private readonly Image _framed = Build.Icon("", 150), _free = Build.Icon("", 150), _small = Build.Icon("", 84);
    private readonly Component _frame;

    public GenericPopupImage()
    {
        BuildingRoot = Build.Card(default, Tone.Blue, _picture).Wide(300).High(290);
        _frame = Build.Well(_framed, Build.Far);
        Build.Column(0, BuildingRoot.Centred(), _frame.Centred(), _free).With(_small, 0.5f, 0.9f, 145).Object.Add(this);
    }

    public FrameViewWithHeader BuildingRoot { get; }

    public void ApplySettings(IIconSettings? settings)
    {
        var image = settings as ImageIconSettings;
        Object.IsActive = settings != null;
        BuildingRoot.Object.IsActive = settings is BuildingIconSettings;
        _frame.Object.IsActive = image is { ShowBackground: true };
        _free.Object.IsActive = image is { ShowBackground: false };
        _small.Object.IsActive = settings?.SmallIcon != null;
        if (settings?.SmallIcon is { } small)
            _small.Sprite = small;
        if (image != null)
            _framed.Sprite = _free.Sprite = image.LargeIcon;
        else if (settings is BuildingIconSettings building)
            Show(building);
        else if (settings != null)
            Log.Error($"Invalid {nameof(IIconSettings)} implementation: {settings.GetType().Name}");
    }

    private void Show(BuildingIconSettings settings)
    {
        BuildingRoot.Name.LocalizedString = settings.BuildingProperties.LocalizedName;
        _picture.Show(settings.BuildingProperties, settings.BuildingImageData);
        BuildingRoot.ApplyStyle(settings.BuildingProperties, isLocked: false);
    }
}
