using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>Card that shows several buildings in turn. Cards that share a list never show the same building at the same time.</summary>
public sealed class BuildingSlideshow : Component
{
    private readonly IslandsManager _islands;
    private readonly BuildingImage _image = BuildingImage.Create(null, showsRarity: true);
    private readonly SwappingContent _swapping;
    private List<BuildingProperties> _buildings = [];
    private BuildingProperties? _shown;

    public BuildingSlideshow(IslandsManager islands)
    {
        _islands = islands;
        _swapping = SwappingContent.On(_image.Picture.Picture);
        _image.Card.Object.Add(this);
    }

    /// <param name="buildings">Cards may share this list: each takes the first building and puts its previous one at the end.</param>
    /// <param name="delay">Seconds before the first change, so that not all cards change at the same time.</param>
    public void Initialize(List<BuildingProperties> buildings, float delay)
    {
        (_buildings, _shown) = (buildings, null);
        ShowNext();
        _swapping.Stop();
        this.Invoke(Begin, delay);
    }

    private void Begin() => _swapping.Play(ShowNext);

    private void ShowNext()
    {
        if (_buildings.Pop(0) is not { } next)
            return;
        _buildings.AddIfNotNull(_shown);
        _shown = next;
        _image.Initialize(next, new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(next), Level: 0));
        _image.WarnAboutSurface(next, _islands);
    }
}
