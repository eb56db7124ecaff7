using System.Collections;
using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>The profiles of other players, which are cached, and that of the player, which is uploaded.</summary>
public sealed partial class SocialFeaturesManager
{
    private const float AutoPushGameProfileIntervalSeconds = 10;

    private readonly List<string> _requestedKeys = [];
    private readonly Dictionary<string, ProfileData> _profiles = [];
    private readonly HashSet<string> _usersToPull = [];
    private bool _shouldPushProfile = true;

    // The level in the player's profile on the server; null before this session has sent it.
    private int? _pushedLevel;

    public event Action? SyncingChangedEvent;

    /// <summary>The keys of all profile data that the game uses.</summary>
    public IReadOnlyCollection<string> RequestedProfileDataKeys => _requestedKeys;

    public bool IsSyncing
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            SyncingChangedEvent?.Invoke();
        }
    }

    private bool CanSync => _server.IsAuthenticated && !IsSyncing;

    /// <summary>Returns the cached profile of a player, or an empty one.</summary>
    public ProfileData GetProfileData(string? userId) => _profiles.GetValueOrDefault(userId ?? "") ?? new ProfileData();

    public ProfileData GetOwnProfileData() => GetProfileData(MyUserId);

    public bool HasProfileData(string userId) => _profiles.ContainsKey(userId);

    /// <summary>Caches profiles that were part of another response.</summary>
    public void AddProfiles(IEnumerable<TavrinGameProfile> profiles)
    {
        foreach (var profile in profiles)
            _profiles[profile.UserId] = new ProfileData(profile);
    }

    /// <summary>Loads the profile of a player.</summary>
    public void PullGameProfile(string userId, Action<ProfileData?>? callback = null)
    {
        if (!CanSync)
            return;
        IsSyncing = true;
        _server.API.GameProfileAPI.GetProfileData(
            userId,
            _requestedKeys,
            response =>
            {
                var profile = response.GameProfile == null ? null : _profiles[userId] = new ProfileData(response.GameProfile);
                EndSyncing();
                callback?.Invoke(profile);
            },
            OnError);
    }

    public void PullOwnGameProfile()
    {
        if (MyUserId is { } userId)
            PullGameProfile(userId);
    }

    /// <summary>Loads profiles, after the running request.</summary>
    public void PullGameProfiles(IReadOnlyList<string> userIds)
    {
        if (!_server.IsAuthenticated || userIds.Count == 0)
        {
            Log.Warning($"[{nameof(SocialFeaturesManager)}, {nameof(PullGameProfiles)}] Could not sync Game Profiles. "
                + $"{_server.IsAuthenticated}, {IsSyncing}, {userIds.Count == 0}");
            return;
        }
        _usersToPull.UnionWith(userIds);
        PullWaitingProfiles();
    }

    /// <summary>Uploads the player's profile. Returns false if that isn't possible now.</summary>
    public bool TryPushGameProfile()
    {
        if (!CanSync || !_server.CloudStorage.IsTownOfAccount)
            return false;
        _shouldPushProfile = false;
        var data = new StringDictionaryBuilder();
        foreach (var provider in _providers)
            provider.AddDataToProfileData(data);
        UpdateGameProfile(data, removedKeys: []);
        return true;
    }

    /// <summary>Uploads the player's profile now, or as soon as that is possible.</summary>
    public void TrySyncWithServer()
    {
        _shouldPushProfile = true;
        TryPushGameProfile();
    }

    /// <summary>Removes everything but name and level from the player's profile on the server.</summary>
    public void ClearOwnProfileData()
    {
        if (CanSync)
            UpdateGameProfile(new StringDictionaryBuilder(), _requestedKeys);
    }

    // Only one request runs at a time. Profiles that are needed in the meantime are collected and loaded together afterwards.
    private void PullWaitingProfiles()
    {
        if (!CanSync || _usersToPull.Count == 0)
            return;
        string[] userIds = [.. _usersToPull];
        _usersToPull.Clear();
        IsSyncing = true;
        _server.API.GameProfileAPI.GetProfileDataForUsers(
            userIds,
            _requestedKeys,
            response =>
            {
                AddProfiles(response.GameProfiles);
                EndSyncing();
            },
            OnError);
    }

    private void EndSyncing()
    {
        IsSyncing = false;
        PullWaitingProfiles();
    }

    private IEnumerator PushProfilePeriodically()
    {
        while (true)
        {
            yield return new WaitRealSeconds(AutoPushGameProfileIntervalSeconds);
            if (_shouldPushProfile)
                TryPushGameProfile();
        }
    }

    private void UpdateGameProfile(StringDictionaryBuilder data, IReadOnlyCollection<string> removedKeys)
    {
        IsSyncing = true;
        var level = _xpLevel.Level;
        _server.API.GameProfileAPI.UpdateGameProfile(
            _server.CachedMasterAccountUserData!.DisplayName,
            level,
            data,
            _ =>
            {
                IsSyncing = false;
                PullOwnGameProfile();

                // Some neighbours level up with the player.
                if (_pushedLevel != (_pushedLevel = level))
                    FriendsModule.RefreshFriends(forceRefresh: true);
            },
            error =>
            {
                _shouldPushProfile = true;
                OnError(error);
            },
            removedKeys);
    }

    private void OnError(TavrinErrorResponse error)
    {
        EndSyncing();
        error.LogErrorResponse(nameof(SocialFeaturesManager), "Failed to load or upload profiles.");
    }

    private void OnProfileDataChanged() => _shouldPushProfile = true;

    private void OnLevelUp(int level) => _shouldPushProfile = true;
}
