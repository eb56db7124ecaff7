using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tests.UI;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

/// <summary>A game with its HUD and its popups, but without the view of a town.</summary>
internal sealed class PopupStage : IDisposable
{
    /// <param name="hasServer">Whether the server inside the game answers, for example with the asset packs of events.</param>
    /// <param name="server">Address of the only server, which answers all requests.</param>
    /// <param name="changes">Overrides of the game data, as a server sends them.</param>
    public PopupStage(int width = 1920, int height = 1080, string language = "English", bool hasServer = false, string? server = null, string changes = "")
    {
        Window = new UITestWindow(width, height, language, ScreenCanvas.MinSize);
        if (hasServer)
            ServerAddresses.Current.UseEmbeddedServer();
        if (server != null)
            ServerAddresses.Current.UseOnly(server);
        var culture = Localization.CurrentCulture;
        Model = new Model();
        Model.Device.Settings.SwitchLanguage(culture, logAnalytics: false);
        if (changes != "")
            Model.Forever.GameServer.WebService.OnReply($"property.{changes}");
        Model.StartGame();

        TestTutorials.SkipBeginning(Game);
        Popups.CloseAllPopups(instant: true);
        Game.WorldMap.ToggleWorldMap(visible: false);
        Window.Root.Add(new RootCanvas(Window.Root.Get<Canvas>()!));
        Window.Root.Add(new Surface((in brush, area) => brush.Fill(area, 0, Colour.Hex(0xA6DC6C), Colour.Hex(0x63B23C))));
        Stage = new GameStage(Model, Window.Root, Window.Root, hasTown: false);
        Window.Frames(1);
    }

    public UITestWindow Window { get; }

    public Model Model { get; }

    public Game Game => Model.Game!;

    public PopupManager Popups => Game.PopupManager;

    public GameStage Stage { get; }

    public HUDView HUD => Stage.HUD;

    public PopupManagerView View => Stage.PopupManagerView;

    /// <summary>A part of the HUD.</summary>
    public T FindHUDPart<T>()
        where T : Component =>
        HUD.Object.GetInChildren<T>().First();

    /// <summary>A building on the home island, still under construction or in use.</summary>
    public IBuilding Place(string key, bool isFinished = true) => Game.Place(key, isFinished);

    /// <summary>A bank at a road, of a player who may exchange currencies there.</summary>
    public CommercialBuilding PlaceBank()
    {
        var level = Game.Properties.CurrencyConversionsProperties.UnlockLevel;
        Game.Balance.EarnCurrencies(Currency.XPCurrency(Game.XPLevel.GetXpRequiredForLevel(level)), CurrenciesEarnedReason.Unknown);
        Game.XPLevel.EarnLevelUpReward(level, () => { });
        Popups.CloseAllPopups(instant: true);
        var bank = (CommercialBuilding)Place("piggyBank");
        Game.ConnectToRoad(bank);
        return bank;
    }

    /// <param name="building">Key of the building that keeps all cranes busy.</param>
    public CraneHireBuyPopupRequest CreateCraneRequest(string building, Action<Currency> onAvailable)
    {
        while (Game.CraneManager.AvailableCraneCount > 0)
            Place(building, isFinished: false);
        return Game.CraneManager.GetHireCraneRequest(onAvailable, onCancel: null);
    }

    /// <summary>The player refuses to hire cranes until they are offered one.</summary>
    public void OfferCrane()
    {
        while (Game.CraneOfferManager.CraneOffer == null)
            Game.CraneManager.GetHireCraneRequest(_ => { }, onCancel: null).End();
        Popups.CloseAllPopups(instant: true);
    }

    /// <summary>Plays until a server has answered.</summary>
    public void Await(Func<bool> condition) => Polling.Until(condition, () => Window.Frames(1, seconds: 0.25));

    /// <summary>Signs in to the server inside the game.</summary>
    public void SignIn()
    {
        var server = Game.GameServer.TavrinServer;
        server.CloudStorage.EnablePullOnAuthenticationChange();
        server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        Await(() => server.IsAuthenticated);
    }

    /// <summary>Checks that all texts fit and that all buttons of the open popup can be clicked.</summary>
    public void AssertFits()
    {
        Window.AssertTextsFit();
        if (View.TopPopup is { } popup)
            Window.AssertButtonsInReach(popup);
    }

    public void Dispose()
    {
        Model.Release();
        ServerAddresses.Current.StopEmbeddedServer();
        Window.Dispose();
    }
}
