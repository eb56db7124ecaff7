using System.Collections;
using Harborside.Game.Analytics;
using Harborside.Game.Persistence;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Backend;

/// <summary>
/// Synchronizes the open town with the player's cloud save. After a player has signed in, the cloud save is read, and it is decided which town is opened.
/// Until then, nothing is pushed, so the cloud save stays as it is. <see cref="TownHistory"/> tells which save is newer, <see cref="TownOwner"/> whose town it
/// is, and <see cref="CloudView"/> how far the synchronization is.
/// </summary>
public sealed partial class CloudStorage
{
    internal const string SaveGuidKey = "SaveGuid";
    internal const string SaveStateGuidKey = "SaveStateGuid";
    private const string SaveTimeKey = "SaveTimeTicks";

    private static readonly TimeSpan StartPullTimeout = TimeSpan.FromSeconds(10);

    private readonly StorageController _storageController;
    private readonly TavrinServer _server;
    private readonly string _deviceId;
    private CloudView _cloud = new();
    private string _session = "";
    private bool _pullsOnAuthenticationChange;

    public CloudStorage(StorageController storageController, TavrinServer server, string deviceId)
    {
        (_storageController, _server, _deviceId) = (storageController, server, deviceId);
        Archive = new CloudSaveArchive(server.API.CloudSavingAPI, storageController, deviceId);
        server.CachedMasterAccountDataChangedEvent += OnAccountChanged;
        OnTownLoaded();

        // Older versions let others play on in the town of a player who had signed out.
        if (HasOwnerSignedOut && TownHistory.HasUnsentChanges(Town))
            Owner = Owner with { HasStrangerPlayed = true };
    }

    /// <summary>Raised after the two saves were compared. <see cref="LastResolutionResult"/> keeps the result until it was handled.</summary>
    public event Action<ConflictSolution>? ConflictResolutionCompleteEvent;

    public CloudSaveArchive Archive { get; }

    /// <summary>The id of the town. It is the same in all its saves.</summary>
    public string SaveGuid => Town.Get(SaveGuidKey, "");

    /// <summary>When the town was last saved with changes of the player. The player sees it when choosing between two towns.</summary>
    public DateTime UTCSaveTime => Town.GetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);

    /// <summary>The cloud save, as it was last read.</summary>
    public TavrinCloudSaveData? LastCloudGameState => _cloud.Save;

    public ConflictSolution LastResolutionResult => _cloud.Solution;

    /// <summary>Whether the cloud save of the signed-in player was read. Before that, nothing is pushed.</summary>
    public bool HasRead => _server.IsAuthenticated && _cloud.UserId == UserId;

    /// <summary>The folder with another town that the player can open without an account; null if there is none.</summary>
    public string? OtherGuestTown => IsSignedOut ? WaitingTowns.FindGuest(History).LastOrDefault() : null;

    /// <summary>Whether the open town belongs to a player with an account, but nobody is signed in.</summary>
    public bool HasOwnerSignedOut => IsSignedOut && !Owner.IsGuest;

    private bool IsNew => TavrinCloudGameState.GetLevel(Town) <= 1;

    private StorageDictionary Town => _storageController.CloudStorageRoot;

    private TownHistory History => TownHistory.Read(Town);

    private TownOwner Owner
    {
        get => TownOwner.Read(Town);
        set => value.Write(Town);
    }

    private TownOwner Player =>
        new(UserId, _server.AuthenticationController.Username, _server.CachedMasterAccountUserData?.DisplayName ?? "");

    // Whether the town belongs to another player: nobody is signed in, or the next player's town couldn't be opened yet.
    private bool IsPlayedByStranger => HasOwnerSignedOut || (Owner.Login != "" && Owner.UserId != UserId && !Owner.HasLogin(Player.Login));

    private string UserId => _server.CachedMasterAccountUserData?.UserId ?? "";

    // The embedded server has only one player, who is always signed in.
    private bool IsSignedOut => !_server.IsAuthenticated && !_server.AuthenticationController.AuthenticationAllowed && !ServerAddresses.Current.HasOwnBackend;

    public void Release() => _server.CachedMasterAccountDataChangedEvent -= OnAccountChanged;

    /// <summary>Reads the cloud save before the game starts, if the player is signed in by then, and makes this device the one that plays the town.</summary>
    public IEnumerator SyncWithServer()
    {
        if (!_server.IsAuthenticated)
            yield break;
        var deadline = AntiCheatDateTime.UtcNow + StartPullTimeout;
        yield return new WaitUntil(() => !_cloud.IsBusy || AntiCheatDateTime.UtcNow >= deadline);
        Pull(takesOver: true);
        yield return new WaitUntil(() => !_cloud.IsBusy || AntiCheatDateTime.UtcNow >= deadline);
    }

    /// <summary>From now on, the cloud save is also read whenever a player signs in.</summary>
    public void EnablePullOnAuthenticationChange()
    {
        _pullsOnAuthenticationChange = true;

        // The game has ended before the guest's town was opened.
        if (HasOwnerSignedOut && Owner.HasLeft)
            OpenGuestTown();

        // The account of the open town was deleted or refused, and somebody else has played here without an account.
        if (LastResolutionResult is ConflictSolution.None && OtherGuestTown is { } other && TavrinCloudGameState.GetLevel(WaitingTowns.Get(other)) > 1)
            _cloud = _cloud with { Solution = ConflictSolution.AskPlayer };
    }

    /// <summary>Adds ids, time, history and owner to the save that is being written.</summary>
    public void Serialize()
    {
        if (IsPlayedElsewhere && _lostTurnChanges is LostTurnChanges.None)
        {
            History.BackTo(_cloud.Newest).Write(Town);
        }
        else if (History.State == "" || (HasPlayed && LastResolutionResult is not ConflictSolution.PickCloud))
        {
            // What happens by itself, such as a finished construction, happens on every device. So it doesn't count.
            if (IsPlayedByStranger)
                Owner = Owner with { HasStrangerPlayed = true };
            History.Continue(_session).Write(Town);
            Town.SetDateTime(SaveTimeKey, AntiCheatDateTime.UtcNow);
        }
        if (LastResolutionResult is ConflictSolution.None && HasRead)
            Owner = Player;
        _savedAt = Application.Current.Clock.RealTime;
    }

    /// <summary>Ends a conflict: the current town counts, and replaces the newest cloud save.</summary>
    public void ConflictResolved()
    {
        _cloud = _cloud with { Solution = ConflictSolution.None };

        // The town has changes from before this start, which may take a while to upload.
        if (History.State != _cloud.Newest)
            _unsentSince = double.NegativeInfinity;
    }

    /// <summary>
    /// Call it when the player has chosen the local town instead of this cloud save, which is in the archive now. If the server has a newer one since the
    /// question, it refuses the next push, and both are compared again.
    /// </summary>
    public void KeepInsteadOf(TavrinCloudSaveData save)
    {
        OnSeen(save);
        History.Including(ReadHistory(save) ?? TownHistory.Of(save.SaveStateGuid)).Continue(_session).Write(Town);
    }

    /// <summary>Replaces the local town by this save, from another device or from the archive, when the next game starts.</summary>
    public void PickCloud(TavrinCloudSaveData save, bool isFromArchive)
    {
        if (!isFromArchive)
            OnSeen(save);
        var history = isFromArchive ? null : ReadHistory(save);
        _cloud = _cloud with { Save = save, History = history, IsFromArchive = isFromArchive, Solution = ConflictSolution.PickCloud };
    }

    // If the server has a newer save than the one that the player has seen, it refuses the next push. Then both are compared again.
    private void OnSeen(TavrinCloudSaveData save)
    {
        if (save != _cloud.Save)
            _cloud = _cloud with { Newest = save.SaveStateGuid };
    }

    private void OnTownLoaded()
    {
        // What was clicked until now belongs to another town.
        ForgetInput();
        _session = TownHistory.CreateSession();
        if (SaveGuid == "")
            Town.Set(SaveGuidKey, $"{Guid.NewGuid()}");
        UserProperties.SetSaveGuid(SaveGuid);
    }
}
