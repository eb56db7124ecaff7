using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Uploads the player's islands for visitors, and lets the player visit the islands of others.</summary>
public sealed class VisitingModule(IslandsManager islandsManager, TavrinServer server, PopupManager popupManager) : IProfileDataRequester
{
    // Lists the player's friend buildings, so that simulated neighbours can leave gifts there.
    private const string GuestBuildingsKey = "GuestBuildings";
    private const int MaxGuestBuildings = 20;

    private readonly Dictionary<string, IslandsVisitingData> _cache = [];
    private readonly List<IVisitingFlagsProvider> _flagsProviders = [];
    private bool _isPreparing;
    private bool _isPushing;

    /// <summary>Raised when the islands of the visited player are loaded. The player is on the world map and chooses one of them.</summary>
    public event Action<IslandsVisitingData>? VisitingStartedEvent;

    public event Action? VisitingStoppedEvent;

    /// <summary>The values of a profile that are loaded with the islands.</summary>
    public static IReadOnlyList<string> CustomDataKeys { get; } =
        [IslandsVisitingData.VisitingIslandFlagsKey, AvatarsModule.PortraitProfileKey, AvatarsModule.BackgroundProfileKey];

    public bool IsVisiting => islandsManager.IsVisiting;

    /// <summary>The player's own id; empty if they aren't signed in.</summary>
    public string UserId => server.CachedMasterAccountUserData?.UserId ?? "";

    /// <summary>Whether the islands can be uploaded now.</summary>
    public bool IsAllowedToPush => !_isPushing && server.CloudStorage.IsTownOfAccount;

    public void AddVisitingFlagsProvider(IVisitingFlagsProvider provider) => _flagsProviders.Add(provider);

    public void AddRequestedProfileDataKeys(List<string> keys) => keys.Add(IslandsVisitingData.VisitingIslandFlagsKey);

    /// <summary>Uploads the islands after a save, unless an upload is running. A worker thread compresses the data.</summary>
    /// <param name="isLeaving">Whether to wait for the response, because no frames may follow.</param>
    public void TryPush(StorageController storageController, bool isLeaving)
    {
        if (!isLeaving && !IsAllowedToPush)
            return;
        _isPushing = true;
        List<string> flags = [];
        foreach (var provider in _flagsProviders)
            provider.AddVisitingDataFlags(islandsManager, flags);
        server.API.VisitingAPI.PushVisitingData(
            Migrator.GetCurrentVisitingMigratorVersion(),
            server.CloudStorage.SaveGuid,
            GetIslandVisitingData(storageController),
            new StringDictionaryBuilder()
                .SetList(IslandsVisitingData.VisitingIslandFlagsKey, flags)
                .SetString(GuestBuildingsKey, string.Join(',', FindGuestBuildings())),
            _ => _isPushing = false,
            error =>
            {
                _isPushing = false;
                error.LogErrorResponse(nameof(VisitingModule), "Failed to push visiting data.");
            },
            isLeaving ? CloudStorage.LastPushTimeout : null);
    }

    /// <summary>Returns a function for a worker thread. It creates the text with the player's unlocked islands, as the last save contains them.</summary>
    public Func<string> GetIslandVisitingData(StorageController storageController)
    {
        var getSave = storageController.GetSavedCloudStorage();
        IslandId[] unlocked = [.. islandsManager.Islands.Where(island => island.IsActive).Select(island => island.IslandId)];
        return () => IslandsVisitingData.GetVisitingData(
            getSave().GetStorageDict(StorageController.GameRootKey).GetStorageDict(IslandsManager.StorageKey), unlocked);
    }

    public void StartVisiting(string userId)
    {
        if (IsVisiting || _isPreparing)
            return;
        _isPreparing = true;
        SpinnerManager.PushSpinnerRequest(this);
        GetVisitingData(userId, data =>
        {
            _isPreparing = false;
            SpinnerManager.PopSpinnerRequest(this);
            if (data == null)
                popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("tessaro.general_error")));
            else
                StartVisiting(data);
        });
    }

    /// <summary>Starts a visit with data that was loaded before, so it needs no connection.</summary>
    public void StartVisiting(IslandsVisitingData data)
    {
        if (IsVisiting || _isPreparing)
            return;
        try
        {
            islandsManager.LoadVisitingData(data, loaded => VisitingStartedEvent?.Invoke(loaded));
        }
        catch (InvalidOperationException exception) when (!IsVisiting)
        {
            Log.Error($"[{nameof(VisitingModule)}] Failed to create the visited islands: {exception.Message}");
            popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("town_not_shown")));
        }
    }

    /// <summary>Loads the islands of a player, once per session. If that fails, the callback receives null.</summary>
    public void GetVisitingData(string userId, Action<IslandsVisitingData?> callback)
    {
        if (Friend.IsDummyFriend(userId))
        {
            callback(GetDummyVisitingData(Resources.Content.ReadText("neighbours/Tessie.town") ?? ""));
            return;
        }
        if (TryGetVisitingData(userId) is { } cached)
            callback(cached);
        else
            PullVisitingData(userId, callback);
    }

    /// <summary>Creates the islands of the dummy friend.</summary>
    public static IslandsVisitingData? GetDummyVisitingData(string text) => IslandsVisitingData.Create(Friend.DummyProfile, text);

    public bool HasVisitingData(string userId) => _cache.ContainsKey(userId);

    /// <summary>Returns the islands of a player if they have been loaded.</summary>
    public IslandsVisitingData? TryGetVisitingData(string userId) => _cache.GetValueOrDefault(userId);

    /// <summary>Loads the islands of a player, even if an older state of them has been loaded before.</summary>
    public void PullVisitingData(string userId, Action<IslandsVisitingData?>? callback = null) =>
        server.API.VisitingAPI.GetVisitingData(
            userId,
            Migrator.GetCurrentVisitingMigratorVersion(),
            CustomDataKeys,
            response =>
            {
                var data = IslandsVisitingData.CreateFromResponseData(response);
                if (data == null)
                    Log.Error("Failed to create island visiting data from response");
                else
                    _cache[userId] = data;
                callback?.Invoke(data);
            },
            error =>
            {
                TavrinException.Create(error);
                callback?.Invoke(null);
            });

    /// <summary>Returns to the world map with the player's own islands.</summary>
    public void StopVisiting()
    {
        if (!IsVisiting)
            return;
        islandsManager.StopVisiting();
        VisitingStoppedEvent?.Invoke();
    }

    private IEnumerable<string> FindGuestBuildings() => islandsManager.Islands
        .SelectMany(island => island.GridObjectCollection.FindBuildings<FriendBuilding>(building => building.State is BuildingState.Normal))
        .Take(MaxGuestBuildings).Select(building => building.UniqueIdentifier);
}
