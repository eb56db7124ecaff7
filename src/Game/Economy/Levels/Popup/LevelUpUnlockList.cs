using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Shows what a level unlocks in the shop: first roads, then buildings. Buildings that earlier levels have already unlocked aren't marked
/// as new.
/// </summary>
public sealed class LevelUpUnlockList : Component
{
    private const int VisibleCards = 4;

    private const float CardWidth = 270, CardHeight = 330, CardDistance = CardWidth + Build.Near;

    private readonly Game _game;
    private readonly ScrollView _cards;

    public LevelUpUnlockList(Game game)
    {
        _game = game;
        var list = new ScrollView { IsHorizontal = true, IsVertical = false, Alignment = TextAnchor.MiddleCenter };
        _cards = Build.Scrolled(list, Build.RowFade)
            .Wide((VisibleCards * CardDistance) - Build.Near).High(CardHeight + Build.Near);
        _cards.Content.Object.Add(new Stack(Axis.Horizontal, Build.Near));
        _cards.Content.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        _cards.WithArrows(VisibleCards * CardDistance).Object.Add(this);
    }

    public void Show(XPLevelProperties level)
    {
        var cards = _cards.Content.Object;
        cards.DestroyChildren();
        foreach (var road in _game.RoadsManager.GetRoadTypesUnlockedAtLevel(level.Level))
            Add(CreateRoad(road), isNew: true);
        foreach (var building in level.Buildings)
            Add(CreateBuilding(building), isNew: building.UnlockLevels[0] == level.Level);
        Object.IsActive = cards.Children.Count > 0;
        Application.Current.Canvases.UpdateNow();
        _cards.Position = new Vector2(TextDirection.IsRightToLeft ? 1 : 0, 0);
    }

    private void Add(FrameViewWithHeader card, bool isNew)
    {
        if (isNew)
            card.With(Build.Flag("new"), 0.17f, 0.19f);
        card.Wide(CardWidth).High(CardHeight).Object.SetParent(_cards.Content.Object);
    }

    private FrameViewWithHeader CreateBuilding(BuildingProperties building)
    {
        var image = BuildingImage.Create(action: null, showsRarity: false);
        var imageData = new ManualBuildingImageData(_game.AccessoryIndexRegistrar.GetNextAccessoryIndex(building), Level: 0);
        image.Initialize(building, imageData);
        var info = Build.IconButton("info", size: 52);
        info.Clicked += () => _game.PopupManager.RequestInActiveSequence(
            new InfoBuildingPopupRequest(building, imageData, building.GetShopObtainSource()));
        return image.Card.With(info, 0.88f, 0.90f);
    }

    private static FrameViewWithHeader CreateRoad(RoadType road)
    {
        var settings = RoadTileAssetCollection.GetAsset(road);
        var picture = Build.Picture(settings.IconSprite, 150, 150);
        var card = Build.Card(new UIText(settings.LocalizedName), Tone.Blue, picture);
        card.ApplyStyle(road);
        return card;
    }
}
