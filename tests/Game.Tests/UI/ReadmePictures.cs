using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.World;
using SkiaSharp;

namespace Harborside.Game.Tests.UI;

/// <summary>Takes the pictures of the README. <c>docs/pictures/make</c> runs this.</summary>
public sealed class ReadmePictures
{
    private const int Quality = 80;

    [Fact(Explicit = true)]
    public void Town_of_a_friend()
    {
        using var driver = new GameDriver();
        driver.Visit(Friend.DummyProfile.UserId);
        driver.Frames(600);
        foreach (var cover in driver.FindAll<OverlayManager>().Select(view => view.Object).Append(driver.Find<HUDView>().Object).ToList())
            (cover.Get<CanvasGroup>() ?? cover.Add(new CanvasGroup())).Alpha = 0;

        // The quarter round the mayor's seat, with the sea behind it.
        driver.Camera.Zoom = 290;
        driver.Camera.CameraPosition = new Vector2(-290, -1540);
        driver.Frames(60);
        driver.Picture("grown");
        Shrink("town-grown", "town");
    }

    [Fact(Explicit = true)]
    public void Treasure_chest_while_it_is_opened()
    {
        using var stage = new PopupStage(1280, 720);
        stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.GoldTreasureChest, 1), CurrenciesEarnedReason.UnitTest);
        var chest = ((TreasureChestPopup)stage.View.TopPopup!).Opening.ChestView;
        stage.Window.Frames(80);
        while (!chest.IsOpen)
            stage.Window.Press(chest.Picture);

        // The first reward is in the air, and the sparks are still visible.
        stage.Window.Frames(16);
        stage.Window.Picture("chest");
        Shrink("look-chest", "chest");
    }

    private static void Shrink(string picture, string name)
    {
        var folder = Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES")!;
        var file = Path.Combine(folder, $"{picture}.png");
        using (var bitmap = SKBitmap.Decode(file))
        using (var small = bitmap.Encode(SKEncodedImageFormat.Webp, Quality))
            File.WriteAllBytes(Path.Combine(folder, $"{name}.webp"), small.ToArray());
        File.Delete(file);
    }
}
