using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The picture of a <see cref="GenericPopup"/>: a building on its lawn or anything else, and a small sign on its corner.</summary>
public sealed class GenericPopupImage : Component
{
    public required House House { get; init; }

    public required Card BuildingRoot { get; init; }

    public required Image ImageWithBackground { get; init; }

    public required Component ImageWithBackgroundRoot { get; init; }

    public required Image ImageWithoutBackground { get; init; }

    public required Image SmallImage { get; init; }

    public static GenericPopupImage Create()
    {
        var house = Build.House();
        var building = Build.Card(default, Tone.Blue, house).Wide(300).High(290);
        var (framed, free, small) = (Build.Icon("", 150), Build.Icon("", 150), Build.Icon("", 84));
        var well = Build.Well(framed, Build.Far);
        var root = Build.Column(0, building.Centred(), well.Centred(), free);
        return root.With(small, 0.5f, 0.9f, 145).Object.Add(new GenericPopupImage
        {
            House = house,
            BuildingRoot = building,
            ImageWithBackground = framed,
            ImageWithBackgroundRoot = well,
            ImageWithoutBackground = free,
            SmallImage = small,
        });
    }

    public void ApplySettings(IIconSettings? settings)
    {
        var image = settings as ImageIconSettings;
        Object.IsActive = settings != null;
        BuildingRoot.Object.IsActive = settings is BuildingIconSettings;
        ImageWithBackgroundRoot.Object.IsActive = image is { ShowBackground: true };
        ImageWithoutBackground.Object.IsActive = image is { ShowBackground: false };
        SmallImage.Object.IsActive = settings?.SmallIcon != null;
        if (settings?.SmallIcon is { } small)
            SmallImage.Sprite = small;
        if (image != null)
            ImageWithBackground.Sprite = ImageWithoutBackground.Sprite = image.LargeIcon;
        else if (settings is BuildingIconSettings building)
            Show(building);
    }

    private void Show(BuildingIconSettings settings)
    {
        BuildingRoot.Name.LocalizedString = (settings.Properties as IBuildingProperties)?.LocalizedName;
        House.Show(settings.Properties, settings.ImageData);
        BuildingRoot.ApplyStyle(settings.Properties, isLocked: false);
    }
}
