using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>
/// Owns all state of the running program: the save, and an object for each of its roots. It exists until the player quits; a restart of the
/// session only replaces the <see cref="Game"/>.
/// </summary>
public sealed class Model
{
    private readonly IReadOnlyList<IslandSetup> _islandSetups;

    /// <param name="skippedSaves">How many saves to skip, because no game could be created from them.</param>
    /// <param name="islandSetups">Islands to use instead of those in the content folder.</param>
    public Model(int skippedSaves = 0, IReadOnlyList<IslandSetup>? islandSetups = null)
    {
        LichenAnalytics.Initialize();

        // Must be created before the maps are read. If a map is faulty, the start tries one save after the other, and only ends because this
        // constructor throws an exception when no save is left.
        StorageController = new StorageController(skippedSaves);
        _islandSetups = islandSetups ?? IslandSetupReader.LoadAll();
        StorageController.Migrate();
        Device = new Device.Device(StorageController.DeviceRoot);
        Forever = new Forever(StorageController.ForeverRoot, Device, StorageController);

        // The model handles these events instead of the scenes, so that leaving the game saves it exactly once, even during a change of
        // scenes.
        Application.Current.PauseChanged += OnPauseChanged;
        Application.Current.Quitting += OnQuitting;
    }

    public StorageController StorageController { get; }

    public Device.Device Device { get; }

    public Forever Forever { get; }

    public GameQuitter GameQuitter { get; } = new();

    /// <summary>The running game; null before the first start and after a stop.</summary>
    public Game? Game { get; private set; }

    /// <summary>Creates a new game from the town on this device. It replaces a running one.</summary>
    public Game StartGame()
    {
        StopGame();
        return BuildGame();
    }

    /// <summary>
    /// Replaces the town and the running game with the cloud save that was read last. If that one can't be used, the town stays, and the player is told.
    /// </summary>
    public void StartCloudSave()
    {
        StorageController.Save();
        StopGame();
        if (!Forever.GameServer.TavrinServer.CloudStorage.LoadLastCloudSaveGame(() => BuildGame()))
        {
            BuildGame().PopupManager.RequestSinglePopup(new GenericPopupRequest("cloudstorage_conflict_error")
                .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
                .SetDismissable(PopupDismissableType.None)
                .SetTexts(Localization.Key("oops_something_went_wrong"), Localization.Key("ACCOUNT_ERROR"))
                .SetLeftOkButton());
        }
    }

    /// <summary>Ends the game without saving it.</summary>
    public void StopGame()
    {
        // Without a game nothing may write into its root.
        StorageController.SerializeEvent -= Serialize;
        StorageController.SerializedEvent -= OnSerialized;
        var game = Game;
        Game = null;
        game?.Release();
    }

    /// <summary>Ends everything without saving.</summary>
    public void Release()
    {
        StopGame();
        Forever.Release();
        LichenAnalytics.Release();
        Application.Current.PauseChanged -= OnPauseChanged;
        Application.Current.Quitting -= OnQuitting;
    }

    private Game BuildGame()
    {
        var routineRunner = new RoutineRunner("GameRoutineRunner");
        try
        {
            Game = new Game(StorageController, Device, Forever, _islandSetups, routineRunner);
            Game.Start();
        }
        catch
        {
            // A game that was only partly created must neither be played nor saved. If there is none yet, it can't end its routines itself.
            if (Game == null)
                routineRunner.Release();
            StopGame();
            throw;
        }
        StorageController.SerializeEvent += Serialize;
        StorageController.SerializedEvent += OnSerialized;
        ConsentAPI.Current.SetIds(
            new ConsentIds(Device.User.InstallId, Forever.GameServer.TavrinServer.CloudStorage.SaveGuid, Device.User.FriendCode));
        return Game;
    }

    private void OnPauseChanged(bool isPaused) =>
        Application.Current.GetSingleton<PluginBreadcrumbs>().Follow(isPaused ? "app_to_background" : "app_from_background", () => Pause(isPaused));

    // An exception in any feature must not prevent the save.
    private void Pause(bool isPaused)
    {
        Application.Guard(() => Game?.ApplicationPaused(isPaused));
        Device.User.ApplicationPaused(isPaused);
        if (isPaused)
            SaveBeforeLeaving();
    }

    private void OnQuitting()
    {
        Application.Guard(() => Game?.ApplicationQuit());
        SaveBeforeLeaving();
        Release();
        ServerAddresses.Current.StopEmbeddedServer();
    }

    // Sends the town at once, because there are no more frames in which the usual push could run. The player may want to continue on another
    // computer, and visitors see everything that was built.
    private void SaveBeforeLeaving()
    {
        StorageController.SerializedEvent -= OnSerialized;
        StorageController.Save();
        if (Game == null)
            return;
        if (Forever.GameServer.TavrinServer.CloudStorage.PushBeforeLeaving())
            Application.Guard(() => Game.OnSaved(isLeaving: true));
        StorageController.SerializedEvent += OnSerialized;
    }

    private void OnSerialized()
    {
        Forever.GameServer.TavrinServer.CloudStorage.TryPush();
        Game!.OnSaved(isLeaving: false);
    }

    private void Serialize()
    {
        Forever.Serialize();
        Device.Serialize();
        Game!.Serialize();
    }
}
