using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Pictures from the asset pack of an event replace the usual ones until the event ends.</summary>
public sealed class EventPackPictureTests
{
    [Fact]
    public void Presents_have_the_picture_of_their_event_until_it_ends()
    {
        using var stage = new PopupStage(1280, 720);
        using var packs = new AssetPackServer(
            "parcels", "Present_Default = Icons/icon-shell", "Ticket_Default = Icons/icon-stopwatch", "TutorialCharacter = Icons/icon-present");
        var picture = CurrencyPicture.On(Build.Icon(), CurrencyType.Present);
        var usual = picture.Sprite;
        var usualCharacter = CharacterSpriteAssetCollection.GetAsset(CharacterType.PresentsEvent);
        var presents = EventStarter.StartPresents(stage, days: 1);
        stage.Popups.CloseAllPopups(instant: true);
        Assert.Same(presents.Assets!.PresentCurrencySprites.DefaultSprite, picture.Sprite);
        Assert.Same(presents.Assets.TutorialCharacterImage, CharacterSpriteAssetCollection.GetAsset(CharacterType.PresentsEvent));
        Assert.NotSame(usualCharacter, presents.Assets.TutorialCharacterImage);
        presents.OpenEventPopup();
        stage.Window.Show("pack-presents");

        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(2, seconds: 86400);
        presents.IgnoreLastChanceReward();
        stage.Window.Frames(2);
        Assert.Null(stage.Game.PresentsEventManager.CurrentEvent);
        Assert.Same(usual, picture.Sprite);
        Assert.Same(usualCharacter, CharacterSpriteAssetCollection.GetAsset(CharacterType.PresentsEvent));
    }

    [Fact]
    public void Doors_of_the_calendar_come_from_its_asset_pack()
    {
        using var stage = new PopupStage(1280, 720);
        using var packs = new AssetPackServer("doors");
        var calendar = EventStarter.StartCalendar(stage);
        stage.Popups.CloseAllPopups(instant: true);
        calendar.OpenEventPopup();
        stage.Window.Show("pack-calendar");
        stage.Window.AssertTextsFit();
        var present = calendar.GetPresentSpriteForItemIndex(4);
        stage.Window.Press(stage.View.Object.GetInChildren<Image>().First(image => image.IsLive && image.Sprite == present.Present));
        var popup = Assert.IsType<AdventCalendarEventClaimRewardPopup>(stage.View.TopPopup);
        stage.Window.Show("pack-calendar-present");
        stage.Window.Press(popup.OpenButton);
        stage.Window.Frames(24);
        Assert.Contains(popup.Object.GetInChildren<Image>(), image => image.Sprite == popup.Request!.AdventCalendarEvent.GetPresentSpriteForItemIndex(4).Top);
        stage.Window.Picture("pack-calendar-open");
        stage.Window.Frames(60);
        Assert.False(calendar.CanClaimReward);
    }

    [Fact]
    public void Images_and_the_tab_of_the_shop_show_the_picture_of_a_sale_as_soon_as_it_is_loaded()
    {
        using var stage = new PopupStage(1280, 720);
        using var packs = new AssetPackServer("tailwind");
        EventStarter.Start(stage.Game, "MultiCurrencyIAPSaleEvent", new DateTime(2027, 2, 26), days: 1);
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(CurrencyType.Gold);
        stage.Await(() => query.RunningEvent?.StartAssetRequest != null);
        var icon = Build.Icon();
        var image = new LiveOpsEventImage(icon);
        icon.Object.Add(image);
        image.Initialize(query.RunningEvent!.StartAssetRequest, "ShopTab");
        stage.Await(() => image.IsShowing);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Gold));
        stage.Window.Show("pack-tab");
        Assert.Contains(
            Assert.IsType<ShopPopup>(stage.View.TopPopup).TabController.GetTab(ShopMenuTabs.Gold)!.Button.Object.GetInChildren<Image>(),
            picture => picture.Sprite == icon.Sprite);
        image.Deinitialize();
        Assert.False(icon.Object.IsActive);
    }

    [Fact]
    public void Signs_of_a_land_sale_come_from_its_asset_pack()
    {
        using var driver = new GameDriver();
        using var packs = new AssetPackServer("towels");
        var signs = driver.View.CurrentIslandView!.Object.GetInChildren<ExpansionSignView>().ToList();
        EventStarter.Start(driver.Game, "ExpansionSaleEvent", new DateTime(2027, 2, 19), days: 1);
        var sales = driver.Game.Sales;
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                driver.Frames(2);
                return sales.FindExpansionSigns(isAfloat: false) != null;
            },
            TimeSpan.FromSeconds(20)));
        Assert.All(signs, sign => Assert.Contains(GetSprite(sign), sales.FindExpansionSigns(sign.IsOnWater)!));
        driver.Camera.CameraPosition = new(signs[0].Transform.WorldPosition.X, signs[0].Transform.WorldPosition.Y);
        driver.Frames(30);
        driver.Picture("pack-signs");

        driver.Pass(2 * 86400);
        driver.Frames(30);
        Assert.All(signs, sign => Assert.Contains(GetSprite(sign), Resources.Pictures.GetFrames(sign.RendererGroup!.Picture)));

        static Sprite? GetSprite(ExpansionSignView sign) => sign.RendererGroup!.MainRenderer.Sprite;
    }
}
