using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>What a level brings into the shop, what is quite new first.</summary>
public sealed class LevelUpUnlockList : Component
{
    private const int CardsInSight = 4;

    private const float CardWidth = 270, CardHeight = 330, Pitch = CardWidth + Build.Near;

    private static Vector2 First => new(Reading.IsRightToLeft ? 1 : 0, 0);

    private PopupManager _popupManager = null!;
    private AccessoryIndexRegistrar _accessoryIndexRegistrar = null!;
    private RoadsManager _roadsManager = null!;

    public required ScrollView ScrollView { get; init; }

    /// <summary>Goes on to the next cards, and from the last ones back to the first.</summary>
    public required QVBButton MoreButton { get; init; }

    public static LevelUpUnlockList Create()
    {
        var view = new ScrollView { IsHorizontal = true, IsVertical = false, Alignment = TextAnchor.MiddleCenter };
        var scroll = Build.Scrolled(view).Wide((CardsInSight * Pitch) - Build.Near).High(CardHeight + Build.Near);
        scroll.Content.Object.Add(new Stack(Axis.Horizontal, Build.Near));
        scroll.Content.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        var more = Build.Tool("arrow", size: 72);
        more.Icons[0].Transform.SetFlipped(Reading.IsRightToLeft);
        scroll.With(more, 1, 0.5f);
        var list = scroll.Object.Add(new LevelUpUnlockList { ScrollView = scroll, MoreButton = more });
        more.Clicked += list.ShowMore;
        return list;
    }

    public void Initialize(Core.Game game) =>
        (_popupManager, _accessoryIndexRegistrar, _roadsManager) = (game.PopupManager, game.AccessoryIndexRegistrar, game.RoadsManager);

    public void Show(XPLevelProperties level)
    {
        var cards = ScrollView.Content.Object;
        cards.DestroyChildren();
        foreach (var road in _roadsManager.GetRoadTypesUnlockedAtLevel(level.Level))
            Add(CreateRoad(road), isNew: true);
        foreach (var building in level.Buildings.OrderByDescending(IsNew))
            Add(CreateBuilding(building), IsNew(building));
        Object.IsActive = cards.Children.Count > 0;
        MoreButton.Object.IsActive = cards.Children.Count > CardsInSight;
        Application.Current.Canvases.UpdateNow();
        ScrollView.Position = First;

        bool IsNew(BuildingProperties building) => building.UnlockLevels[0] == level.Level;
    }

    private void ShowMore()
    {
        var pages = (float)CardsInSight / Math.Max(1, ScrollView.Content.Object.Children.Count - CardsInSight);
        var next = ScrollView.Position + new Vector2(Reading.IsRightToLeft ? -pages : pages, 0);
        var isAtEnd = ScrollView.Position.X == 1 - First.X;
        ScrollView.Position = isAtEnd ? First : Vector2.Clamp(next, Vector2.Zero, Vector2.One);
    }

    private void Add(Card card, bool isNew)
    {
        if (isNew)
            card.With(Build.Flag("new"), 0.17f, 0.19f);
        card.Wide(CardWidth).High(CardHeight).Object.SetParent(ScrollView.Content.Object);
    }

    private Card CreateBuilding(BuildingProperties building)
    {
        var image = BuildingImage.Create(action: null, showsRarity: false);
        var imageData = new ManualBuildingImageData(_accessoryIndexRegistrar.GetNextAccessoryIndex(building), Level: 0);
        image.Initialize(building, imageData);
        var info = Build.Tool("info", size: 52);
        info.Clicked += () => _popupManager.RequestInActiveSequence(
            new InfoBuildingPopupRequest(building, imageData, building.GetShopObtainSource()));
        return image.Card.With(info, 0.88f, 0.90f);
    }

    private static Card CreateRoad(RoadType road)
    {
        var settings = RoadTileAssetCollection.GetAsset(road);
        var picture = Build.Picture(Resources.Pictures[settings.IconPicture], 150, 150);
        return Build.Card(new UIText(settings.LocalizedName), Tone.Blue, picture);
    }
}
