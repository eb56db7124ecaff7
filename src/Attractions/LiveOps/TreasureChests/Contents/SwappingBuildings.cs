using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A card that shows one building after the other. Several that share their list never show the same.</summary>
public sealed class SwappingBuildings : Component
{
    private const float Seconds = 2.6f;

    private readonly BuildingImage _image = BuildingImage.Create(null, showsRarity: true);
    private readonly Tweener _swapTweener;
    private List<BuildingProperties> _buildings = [];
    private BuildingProperties? _shown;
    private float _left;

    public SwappingBuildings()
    {
        _swapTweener = _image.Card.Object.Add(new Tweener(Tween.Scale(0.7f, 1).On(_image.House.Picture).Over(0.2f, Ease.BackOut)));
        _image.Card.Object.Add(this);
    }

    /// <param name="buildings">Each card takes the first one and puts it back at the end.</param>
    /// <param name="delay">So that not all of them change at once.</param>
    public void Initialize(List<BuildingProperties> buildings, float delay)
    {
        (_buildings, _shown) = (buildings, null);
        ShowNext();
        _left = Seconds + delay;
    }

    protected override void OnUpdate()
    {
        _left -= (float)Application.Current.Clock.RealDelta;
        if (_left > 0 || _buildings.Count == 0)
            return;
        ShowNext();
        _swapTweener.PlayFromStart();
    }

    private void ShowNext()
    {
        _left = Seconds;
        if (_buildings.First() is not { } next)
            return;
        _buildings.RemoveAt(0);
        if (_shown != null)
            _buildings.Add(_shown);
        _shown = next;
        _image.Initialize(next, new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(next), Level: 0));
    }
}
