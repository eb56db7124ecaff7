namespace Harborside.Server;

/// <summary>
/// Stores the saves of signed-in players. Only one device at a time plays a town. Another one that starts to play takes the town over. The
/// first device can still send its last changes; after that its saves are refused, like those of devices that haven't seen the newest save.
/// </summary>
public sealed class SaveService(GameHost host) : IService
{
    /// <summary>The maximum length of a save, compressed and in Base64: five times the largest that players can build.</summary>
    public const int MaxSaveLength = 1 << 20;

    /// <summary>The maximum size of a request with a save, in bytes. Forms encode some characters of Base64 as three.</summary>
    public const int MaxFormBytes = MaxSaveLength + (MaxSaveLength / 8);

    // For each player: enough for a hundred of the largest saves that players can build.
    private const int MaxArchivedBytes = 24 << 20;

    private static readonly TavrinGetCloudStorageResponse NoSave =
        new() { ResponseCode = TavrinAPIResponseCode.CloudStorageNotFound, ResponseMessage = "There is no save yet" };

    private readonly UploadQuotaTable _uploadQuota = new(host);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("cloudsaving/v2/getCloudSave", GetSave) with { ReturnsSaves = true, WorksOnFullDisk = true },
        Route.ForPlayer("cloudsaving/v2/keepTurn", KeepTurn) with { WorksOnFullDisk = true },
        Route.ForPlayer("cloudsaving/v2/getKeptCloudSaves", request =>
            new TavrinGetCloudStoragesResponse { CloudSaves = Saves.FindKept(request.UserId) }) with { ReturnsSaves = true },
        Route.ForPlayer("cloudsaving/v2/archiveKeptCloudSave", ArchiveKept),
        Route.ForPlayer("cloudsaving/v2/getArchivedCloudSaves", request =>
            new TavrinGetCloudStoragesResponse { CloudSaves = Saves.FindAllArchived(request.UserId, request.Now) }) with { ReturnsSaves = true },
        Route.ForPlayer("cloudsaving/v2/getArchivedCloudSave", request =>
            Saves.FindArchived(request.UserId, request.GetText("saveStateGuid"), request.Now) is { } save
                ? new TavrinGetCloudStorageResponse { CloudSaveData = Describe(request, save) }
                : NoSave) with { ReturnsSaves = true },
        Route.ForPlayer("cloudsaving/v2/deleteArchivedCloudSave", request =>
        {
            Saves.DeleteArchived(request.UserId, request.GetText("saveStateGuid"));
            return new TavrinBaseAPIResponse();
        }),
        Route.ForPlayer("cloudsaving/v2/updateCloudSave", Update) with { MaxBodyBytes = MaxFormBytes },
        Route.ForPlayer("cloudsaving/v2/archiveCloudSave", Archive) with { MaxBodyBytes = MaxFormBytes },
    ];

    internal SavesTable Saves { get; } = new(host.Database);

    internal DevicesTable Devices { get; } = new(host.Database);

    /// <summary>The level of the player in the newest save; 0 if there is none.</summary>
    public int GetLevel(string userId) => Saves.FindNewest(userId)?.Level ?? 0;

    /// <summary>Deletes all saves of an account that is about to be deleted.</summary>
    public void DeleteSaves(string userId)
    {
        while (Saves.DeleteSome(userId))
        {
        }
    }

    // Reads the save only after the transaction, because other requests can't write during one.
    private TavrinGetCloudStorageResponse GetSave(Request request)
    {
        while (true)
        {
            var (response, newest) = host.Database.Change(() => FindSave(request));
            if (newest == null)
                return response;

            // Newer saves may have replaced it.
            if (Saves.Find(request.UserId, newest.Value) is { } save)
                return response with { CloudSaveData = Describe(request, save) };
        }
    }

    private (TavrinGetCloudStorageResponse Response, long? Newest) FindSave(Request request)
    {
        var (device, owner) = (request.GetOptionalText("deviceId"), request.GetOptionalText("ownerId"));
        if (device != "" && request.GetOptionalText("takeOver") == "True")
        {
            Devices.TakeOver(request.UserId, device);
            host.Get<AccountService>().ProtectSession(request);
            if (request.GetOptionalText("awaitsNews") == "True" && Devices.HaveOthersUnsentChanges(request.UserId, device))
                return (new TavrinGetCloudStorageResponse { IsOnItsWay = true }, null);
            Devices.ClearUnsentChangesOfOthers(request.UserId, device);
        }
        var newest = Saves.FindNewest(request.UserId)?.Number;
        var player = host.Get<AccountService>().FindPlayer(owner);
        var response = (newest == null ? NoSave : new()) with
        {
            IsPlayedElsewhere = Devices.IsPlayedElsewhere(request.UserId, device),
            DeviceSaveStateGuid = Devices.FindState(request.UserId, device, request.GetOptionalText("saveStateGuid")),

            // The player of an embedded server gets a new account if the game loses its secret, and keeps the town.
            IsSomebodyElses = !host.Options.IsEmbedded && player != null && player != request.UserId,
            TownOwnerId = player ?? "",
            LinkedUserIds = host.Get<AccountService>().FindLinked(request.UserId),
        };
        return (response, newest);
    }

    // Devices send this request every few seconds. So it writes only if there is something new.
    private TavrinKeepTurnResponse KeepTurn(Request request)
    {
        var (userId, device) = (request.UserId, request.GetText("deviceId"));
        var (isPlayedElsewhere, hasUnsentChanges) = (Devices.IsPlayedElsewhere(userId, device), Devices.HasUnsentChanges(userId, device));
        if (!isPlayedElsewhere && !hasUnsentChanges && HasUnsentChanges(request))
            Devices.MarkUnsentChanges(userId, device);
        return new TavrinKeepTurnResponse { IsPlayedElsewhere = isPlayedElsewhere, IsAwaited = isPlayedElsewhere && hasUnsentChanges };
    }

    private TavrinCloudSaveData Describe(Request request, TavrinCloudSaveData save) => save with
    {
        GameId = "harborside",
        OwnerMasterAccountId = request.UserId,
        DisplayName = host.Get<AccountService>().GetDisplayName(request.UserId),
    };

    private object Update(Request request)
    {
        var (save, payload) = Read(request);
        var seen = request.GetOptionalText("lastSeenSaveStateGuid");
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(request.UserId);
            var newest = Saves.FindNewest(request.UserId)?.State;

            // The server has this save already: the last response got lost, or the player has changed nothing since.
            if (newest == save.SaveStateGuid)
            {
                Devices.SetState(request.UserId, save.LastPushedDeviceId, newest, HasUnsentChanges(request));
                return;
            }
            if (Devices.IsPlayedElsewhere(request.UserId, save.LastPushedDeviceId) && !Devices.HasUnsentChanges(request.UserId, save.LastPushedDeviceId))
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has taken the town over");
            if (newest != null && newest != seen)
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has saved since");

            // The first save counts for all that will be kept at the same time, so that the quota never refuses a later one.
            if (newest == null)
                _uploadQuota.Add(request.Caller, SavesTable.KeptSaves * MaxSaveLength, request.Now);
            Saves.Add(request.UserId, save, payload);
            Devices.SetState(request.UserId, save.LastPushedDeviceId, save.SaveStateGuid, HasUnsentChanges(request));
        });
        return new TavrinBaseAPIResponse();
    }

    private object Archive(Request request)
    {
        var (save, payload) = Read(request);
        return Archive(request, save, payload);
    }

    // Archives the save without unpacking it, so that this works even if no game can read it.
    private object ArchiveKept(Request request) => Saves.FindKept(request.UserId, request.GetText("saveStateGuid")) is { } save
        ? Archive(request, save, Convert.FromBase64String(save.GamePayloadBase64))
        : throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotFound, "Newer saves have replaced this one");

    private object Archive(Request request, TavrinCloudSaveData save, byte[] payload)
    {
        // The transaction replaces the last copy. Deleting many in it would keep others from writing.
        Saves.DeleteArchived(request.UserId, save.SaveStateGuid, keep: 1);
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(request.UserId);
            var (count, bytes) = Saves.MeasureArchive(request.UserId, besides: save.SaveStateGuid, request.Now);
            if (count >= SavesTable.MaxArchivedSaves || bytes + payload.Length > MaxArchivedBytes)
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "The archive is full");
            _uploadQuota.Add(request.Caller, payload.Length, request.Now);
            Saves.Archive(request.UserId, save, payload, request.Now);
        });
        return new TavrinBaseAPIResponse();
    }

    // Whether the player has changed something on the device that isn't in this save yet.
    private static bool HasUnsentChanges(Request request) => request.GetOptionalText("hasNews") == "True";

    private static (TavrinCloudSaveData Save, byte[] Payload) Read(Request request)
    {
        var save = new TavrinCloudSaveData
        {
            GameVersion = request.GetText("gameVersion"),
            PlayerLevel = (int)request.GetNumber("playerLevel"),
            SaveGuid = request.GetText("saveGuid"),
            SaveStateGuid = request.GetText("saveStateGuid"),
            LastPushedDeviceId = request.GetText("deviceId"),
            PushedTimeStampMillis = request.GetNumber("pushedMillis", max: DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()),
        };
        try
        {
            var payload = Convert.FromBase64String(request.GetText("saveGameBlob", MaxSaveLength));

            // A save that can't be unpacked must not replace a good one.
            if (TavrinStringCompression.Measure(payload) > 0)
                return (save, payload);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
        }
        throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "saveGameBlob is no valid save");
    }
}
