using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The first minutes of a newcomer, with nothing but the mouse.</summary>
public sealed class BeginningTests : IDisposable
{
    private readonly Town _town = new(1920, 1080, isBeginning: true);
    private readonly Pupil _player;

    public BeginningTests() => _player = new Pupil(_town, "beginning");

    private TutorialManager Tutorials => _player.Tutorials;

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Whoever_follows_the_hand_gets_a_town()
    {
        while (!Tutorials.InitialTutorialFinished)
            _player.FollowHand();
        AssertTown("cornerCafe", "cottage", "postOffice");
        Assert.True(_town.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!.HasRoad);

        // The last thing that he was shown there is sold out, so the shop opens elsewhere.
        _town.Click(_town.Find<HUDShopButton>());
        Assert.Contains(_town.FindAll<BuildingShopItemView>(), card => card.Price.Object.IsActive);
        Assert.All(_town.Find<ShopPopup>().Contents.OfType<ShopPopupBuildingContent>(), content => Assert.True(content.Items.TakesPointers));
    }

    [Fact]
    public void The_hand_hides_no_word_of_what_is_being_placed()
    {
        while (_town.Game.PopupManager.TopPopupRequest is not BuildConfirmPopupRequest)
            _player.FollowHand();
        var popup = _town.Find<BuildConfirmPopup>();
        var hand = _town.Find<TutorialHand>().Picture.Object.Rect.GetWorldRect();
        Assert.All(
            popup.Object.GetInChildren<QVBText>().Append(_town.Find<TutorialCaption>().Text).Where(word => word.Object.IsActiveInScene),
            word => Assert.False(word.Object.Rect.GetWorldRect().Overlaps(hand), word.Text));
    }

    [Fact]
    public void No_word_hides_the_house_that_is_being_placed()
    {
        while (_town.Game.PopupManager.TopPopupRequest is not BuildConfirmPopupRequest)
            _player.FollowHand();
        var words = FindWords();
        _town.Click(new Vector2(words.Centre.X, words.Y));
        Assert.False(FindWords().Overlaps(FindHouse()));
        Assert.True(words.Overlaps(FindHouse()), "The house isn't where he clicked");

        Rect FindWords() => OnScreen(_town.Find<TutorialCaption>().UICamera, _town.Find<TutorialCaption>().Ground.Object.Rect.GetWorldRect());
        Rect FindHouse() => OnScreen(_town.Camera.CameraToOperate, _town.Find<BuildingPreviewView>().RendererGroup!.MainRenderer.Bounds);
        static Rect OnScreen(Camera camera, Rect area) =>
            Rect.Between(camera.WorldToScreen(new Vector3(area.Min, 0)), camera.WorldToScreen(new Vector3(area.Max, 0)));
    }

    [Fact]
    public void Where_the_house_cannot_stand_the_hand_leads_to_a_place_and_no_word_hides_the_way()
    {
        while (_town.Game.PopupManager.TopPopupRequest is not BuildConfirmPopupRequest)
            _player.FollowHand();
        var popup = _town.Find<BuildConfirmPopup>();
        var taken = _town.Island.GridObjectCollection.GridObjects.OfType<ExpansionChest>().First();
        _town.Find<BuildingPreviewView>().Preview.MoveTo(taken.Area.Index);
        _town.Frames(30);
        Assert.False(popup.ConfirmButton.IsInteractable);
        _town.Picture("beginning-refused");
        Assert.False(_town.Find<TutorialCaption>().Ground.Object.Rect.GetWorldRect().Overlaps(popup.PlaceButton.Object.Rect.GetWorldRect()));

        _player.FollowHand();
        Assert.True(popup.ConfirmButton.IsInteractable);
        _player.FollowHand();
        Assert.Single(_town.Island.GridObjectCollection.Buildings.OfType<ResidentialBuilding>());
    }

    [Fact]
    public void It_goes_on_wherever_the_player_closes_the_game()
    {
        var seen = new HashSet<string>();
        while (!Tutorials.InitialTutorialFinished)
        {
            if (seen.Add(_player.Step))
                _town.Restart(TimeSpan.FromMinutes(1));
            _player.FollowHand();
        }
        Assert.InRange(seen.Count, 20, 40);
        AssertTown("cornerCafe", "cottage", "postOffice");
    }

    [Fact]
    public void Who_ignores_the_hand_and_wastes_his_money_gets_one_too()
    {
        while (Tutorials.ActiveTutorial is StartTutorial)
            _player.FollowHand();

        // He looks at everything, and closes it again.
        _town.Click(_town.Find<HUDShopButton>());
        foreach (var tab in (ShopMenuTabs[])[ShopMenuTabs.Decorations, ShopMenuTabs.Commercial, ShopMenuTabs.Residential])
            _town.Click(_town.Find<ShopPopup>().TabController.GetTab(tab)!);
        _town.Click(_town.Find<BuildingShopItemView>());
        Close();
        Close();

        // A café comes first, because he is hungry himself.
        _town.Click(_town.Find<HUDShopButton>());
        _town.Click(_town.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Commercial)!);
        _town.Click(_town.FindCard("cornerCafe"));
        _town.Click(_town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        _town.Click(_town.Find<BuildConfirmPopup>().ConfirmButton);
        Assert.IsType<BuildResidentialTutorial>(Tutorials.ActiveTutorial);
        _town.Game.Balance.SpendCurrencies(_town.Game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);

        // Whoever only looks into the shop finds no money there.
        _town.Click(_town.Find<HUDShopButton>());
        _town.Click(_town.Find<ShopPopup>().TabController.GetTab(ShopMenuTabs.Residential)!);
        _town.Frames(30);
        Assert.Equal(0, _town.Game.Balance.GetValue(CurrencyType.Cash));

        while (!Tutorials.InitialTutorialFinished)
            _player.FollowHand();
        AssertTown("cornerCafe", "cottage", "postOffice");
    }

    [Fact]
    public void Who_skips_it_keeps_the_cranes()
    {
        _town.Click(_town.Find<TutorialQuitButton>());
        _town.Picture("beginning-skip");
        _town.Click(_town.Find<GenericPopup>().GenericPopupBody.LeftButton);
        _player.FollowHand();
        Assert.True(Tutorials.InitialTutorialFinished);
        _player.FollowHand();
        Assert.Equal(3, _town.Game.CraneManager.TotalCraneCount);
        Assert.Null(Tutorials.ActiveTutorial);
    }

    private void Close() => _town.Click(_town.FindAll<WindowView>().Last().CloseButton!);

    private void AssertTown(params string[] buildings) => Assert.Equal(
        buildings,
        _town.Island.GridObjectCollection.Buildings.Select(building => building.Properties.BaseKey).Where(key => key != "actingChair").Order());
}
