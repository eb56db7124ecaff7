using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Shows others the player's islands after each save, and takes the player to theirs.</summary>
public sealed class VisitingModule(IslandsManager islandsManager, TavrinServer server, PopupManager popupManager) : IProfileDataRequester
{
    // Tells the neighbours where they can leave something.
    private const string GuestBuildingsKey = "GuestBuildings";
    private const int MostGuestBuildings = 20;

    private readonly Dictionary<string, IslandsVisitingData> _known = [];
    private readonly List<Func<IEnumerable<string>>> _flags = [];
    private bool _isPreparing;
    private bool _isPushing;

    public event Action<IslandsVisitingData>? VisitingStartedEvent;

    public event Action? VisitingStoppedEvent;

    public bool IsVisiting => islandsManager.IsVisiting;

    /// <param name="getFlags">What could happen on the player's islands now.</param>
    public void AddVisitingFlagsProvider(Func<IEnumerable<string>> getFlags) => _flags.Add(getFlags);

    public void AddRequestedProfileDataKeys(List<string> keys) => keys.Add(IslandsVisitingData.VisitingIslandFlagsKey);

    /// <summary>Call it after a save. Packing happens on another core.</summary>
    public void TryPush(StorageController storageController)
    {
        if (_isPushing || !server.IsAuthenticated)
            return;
        _isPushing = true;
        var getSave = storageController.GetSavedCloudStorage();
        IslandId[] unlocked = [.. islandsManager.Islands.Where(island => island.IsActive).Select(island => island.IslandId)];
        server.API.VisitingAPI.PushVisitingData(
            Migrator.GetCurrentVisitingMigratorVersion(),
            server.CloudStorage.SaveGuid,
            () => IslandsVisitingData.Collect(
                getSave().GetStorageDict(StorageController.GameRootKey).GetStorageDict(IslandsManager.StorageKey), unlocked),
            new StringDictionaryBuilder()
                .SetJson(IslandsVisitingData.VisitingIslandFlagsKey, _flags.SelectMany(getFlags => getFlags()).ToList())
                .SetString(GuestBuildingsKey, string.Join(',', FindGuestBuildings())),
            _ => _isPushing = false,
            error =>
            {
                _isPushing = false;
                error.LogErrorResponse(nameof(VisitingModule), "Failed to push visiting data.");
            });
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
                popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("nobody_home")));
            else
                StartVisiting(data);
        });
    }

    /// <summary>Nothing needs to be asked any more, so it also works when the server is gone.</summary>
    public void StartVisiting(IslandsVisitingData data)
    {
        if (IsVisiting || _isPreparing)
            return;
        popupManager.CloseAllPopups();
        try
        {
            islandsManager.LoadVisitingData(data, Arrive);
        }
        catch (InvalidOperationException exception) when (!IsVisiting)
        {
            Log.Error($"[{nameof(VisitingModule)}] These islands make no sense: {exception.Message}");
            popupManager.RequestInActiveSequence(GenericPopupRequest.TavrinErrorPopup(Localization.Key("town_not_shown")));
        }
    }

    /// <summary>Hands over what a player has built today, else what he had before, or nothing when nobody can tell.</summary>
    public void GetVisitingData(string userId, Action<IslandsVisitingData?> callback)
    {
        if (Friend.IsDummyFriend(userId))
        {
            callback(IslandsVisitingData.Create(Friend.DummyProfile, Resources.Content.ReadText("neighbours/Tessie.town") ?? ""));
            return;
        }
        server.API.VisitingAPI.GetVisitingData(
            userId,
            Migrator.GetCurrentVisitingMigratorVersion(),
            [IslandsVisitingData.VisitingIslandFlagsKey, AvatarsModule.PortraitProfileKey, AvatarsModule.BackgroundProfileKey],
            response =>
            {
                if (Read(response) is { } data)
                    _known[userId] = data;
                callback(_known.GetValueOrDefault(userId));
            },
            error =>
            {
                error.LogErrorResponse(nameof(VisitingModule), "Nobody could be visited.");
                callback(_known.GetValueOrDefault(userId));
            });
    }

    public void StopVisiting()
    {
        if (!IsVisiting)
            return;
        islandsManager.StopVisiting();
        islandsManager.OpenIsland(islandsManager.LastOpenedIsland);
        VisitingStoppedEvent?.Invoke();
    }

    private void Arrive(IslandsVisitingData data)
    {
        if (islandsManager.VisitingIslands.MaxBy(island => island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().Count()) is { } greatest)
            islandsManager.OpenIsland(greatest);
        VisitingStartedEvent?.Invoke(data);
    }

    private IEnumerable<string> FindGuestBuildings() => islandsManager.Islands
        .SelectMany(island => island.GridObjectCollection.FindBuildings<FriendBuilding>(building => building.State is BuildingState.Normal))
        .Take(MostGuestBuildings).Select(building => building.UniqueIdentifier);

    private static IslandsVisitingData? Read(TavrinGetVisitingDataResponse response)
    {
        try
        {
            return response.VisitingData is { VisitingDataPayloadBase64: { Length: > 0 } payload }
                ? IslandsVisitingData.Create(response.GameProfile, TavrinStringCompression.Unpack(payload))
                : null;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException or InvalidOperationException)
        {
            Log.Error($"[{nameof(VisitingModule)}] Failed to create island visiting data from response: {exception.Message}");
            return null;
        }
    }
}
