namespace Harborside.Server;

/// <summary>
/// Keeps the towns of signed-in players. One computer at a time plays a town: who starts to play takes it over, and the others are refused
/// as soon as the one that had it has handed over what was done there last. Nor can a town be replaced by a device that hasn't seen it.
/// </summary>
public sealed class SaveService(GameHost host) : IService
{
    /// <summary>How long a packed town may be: five times the largest that anybody can build.</summary>
    public const int LongestTown = 1 << 20;

    /// <summary>The same in a form, where some characters take three.</summary>
    public const int LongestForm = LongestTown + (LongestTown / 8);

    // Room for the largest of each that can be archived.
    private const int MaxArchivedBytes = 24 << 20;

    // Each request writes a whole save, during which nobody else can write.
    private readonly ConcurrencyLimiter _keeping = new(atOnce: 2, ofEach: 1);

    private static readonly TavrinGetCloudStorageResponse NoTown =
        new() { ResponseCode = TavrinAPIResponseCode.CloudStorageNotFound, ResponseMessage = "No town yet" };

    private readonly SavesTable _saves = new(host.Database);
    private readonly DevicesTable _devices = new(host.Database);
    private readonly UploadQuotaTable _growth = new(host);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("cloudsaving/v2/getCloudSave", GetTown) with { ReturnsSaves = true, WorksOnFullDisk = true },
        Route.ForPlayer("cloudsaving/v2/keepTurn", KeepTurn) with { WorksOnFullDisk = true },
        Route.ForPlayer("cloudsaving/v2/getKeptCloudSaves", request =>
            new TavrinGetCloudStoragesResponse { CloudSaves = _saves.FindKept(request.UserId) }) with { ReturnsSaves = true },
        Route.ForPlayer("cloudsaving/v2/archiveKeptCloudSave", ArchiveKept) with { Limiter = _keeping },
        Route.ForPlayer("cloudsaving/v2/getArchivedCloudSaves", request =>
            new TavrinGetCloudStoragesResponse { CloudSaves = _saves.FindAllArchived(request.UserId, request.Now) }),
        Route.ForPlayer("cloudsaving/v2/getArchivedCloudSave", request =>
            _saves.FindArchived(request.UserId, request.GetText("saveStateGuid"), request.Now) is { } save
                ? new TavrinGetCloudStorageResponse { CloudSaveData = Describe(request, save) }
                : NoTown) with { ReturnsSaves = true },
        Route.ForPlayer("cloudsaving/v2/deleteArchivedCloudSave", request =>
        {
            _saves.DeleteArchived(request.UserId, request.GetText("saveStateGuid"));
            return new TavrinBaseAPIResponse();
        }),
        Route.ForPlayer("cloudsaving/v2/updateCloudSave", Update) with { LongestBody = LongestForm },
        Route.ForPlayer("cloudsaving/v2/archiveCloudSave", Archive) with { LongestBody = LongestForm },
    ];

    /// <summary>How far a player is; 0 before his first save.</summary>
    public int GetLevel(string userId) => _saves.FindNewest(userId)?.Level ?? 0;

    /// <summary>Deletes all saves of an account that is about to be deleted.</summary>
    public void DeleteSaves(string userId)
    {
        while (_saves.DeleteSome(userId))
        {
        }
    }

    // Reads the save only after the change: nobody else can write during a change.
    private TavrinGetCloudStorageResponse GetTown(Request request)
    {
        while (true)
        {
            var (response, newest) = host.Database.Change(() => FindTown(request));
            if (newest == null)
                return response;

            // Newer saves may have replaced it.
            if (_saves.Find(newest.Value) is { } save)
                return response with { CloudSaveData = Describe(request, save) };
        }
    }

    private (TavrinGetCloudStorageResponse Response, long? Newest) FindTown(Request request)
    {
        var (device, owner) = (request.GetOptionalText("deviceId"), request.GetOptionalText("ownerId"));
        if (device != "" && request.GetOptionalText("takeOver") == "True")
        {
            _devices.TakeOver(request.UserId, device);
            host.Get<AccountService>().Keep(request);
            if (request.GetOptionalText("awaitsNews") == "True" && _devices.HaveOthersNews(request.UserId, device))
                return (new TavrinGetCloudStorageResponse { IsOnItsWay = true }, null);
            _devices.ForgetNewsOfOthers(request.UserId, device);
        }
        var newest = _saves.FindNewest(request.UserId)?.Number;
        var response = (newest == null ? NoTown : new()) with
        {
            IsPlayedElsewhere = _devices.IsPlayedElsewhere(request.UserId, device),
            DeviceSaveStateGuid = _devices.FindState(request.UserId, device, request.GetOptionalText("saveStateGuid")),

            // Inside a game there is one player. When the secret that proved it is lost he gets another account, and keeps his town.
            IsSomebodyElses = !host.Options.IsEmbedded && host.Get<AccountService>().FindPlayer(owner) is { } player && player != request.UserId,
        };
        return (response, newest);
    }

    // Devices ask this every few seconds. Nearly always there is nothing to write.
    private TavrinKeepTurnResponse KeepTurn(Request request)
    {
        var (userId, device) = (request.UserId, request.GetText("deviceId"));
        var (isPlayedElsewhere, hasNews) = (_devices.IsPlayedElsewhere(userId, device), _devices.HasNews(userId, device));
        if (!isPlayedElsewhere && !hasNews && HasNews(request))
            _devices.AnnounceNews(userId, device);
        return new TavrinKeepTurnResponse { IsPlayedElsewhere = isPlayedElsewhere, IsAwaited = isPlayedElsewhere && hasNews };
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
            host.Get<AccountService>().RefuseJoined(request.UserId);
            var newest = _saves.FindNewest(request.UserId)?.State;

            // The answer got lost on the way, or nobody has played since.
            if (newest == save.SaveStateGuid)
            {
                _devices.SetState(request.UserId, save.LastPushedDeviceId, newest, HasNews(request));
                return;
            }
            if (_devices.IsPlayedElsewhere(request.UserId, save.LastPushedDeviceId) && !_devices.HasNews(request.UserId, save.LastPushedDeviceId))
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has taken the town over");
            if (newest != null && newest != seen)
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has saved since");

            // Room for all that he will keep: so whoever has a town can always save it.
            if (newest == null)
                _growth.Add(request.Caller, SavesTable.KeptSaves * LongestTown, request.Now);
            _saves.Add(request.UserId, save, payload);
            _devices.SetState(request.UserId, save.LastPushedDeviceId, save.SaveStateGuid, HasNews(request));
        });
        return new TavrinBaseAPIResponse();
    }

    private object Archive(Request request)
    {
        var (save, payload) = Read(request);
        return Archive(request, save, payload);
    }

    // It goes into the drawer as it is, also when no game can read it.
    private object ArchiveKept(Request request) => _saves.FindKept(request.UserId, request.GetText("saveStateGuid")) is { } save
        ? Archive(request, save, Convert.FromBase64String(save.GamePayloadBase64))
        : throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotFound, "There are newer ones");

    private object Archive(Request request, TavrinCloudSaveData save, byte[] payload)
    {
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseJoined(request.UserId);
            var (count, bytes) = _saves.MeasureArchive(request.UserId, besides: save.SaveStateGuid, request.Now);
            if (count >= SavesTable.MostArchived || bytes + payload.Length > MaxArchivedBytes)
                throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "The drawer is full");
            _growth.Add(request.Caller, payload.Length, request.Now);
            _saves.Archive(request.UserId, save, payload, request.Now);
        });
        return new TavrinBaseAPIResponse();
    }

    // Something was done on the device that comes with a later save only.
    private static bool HasNews(Request request) => request.GetOptionalText("hasNews") == "True";

    private static (TavrinCloudSaveData Save, byte[] Payload) Read(Request request)
    {
        var save = new TavrinCloudSaveData
        {
            GameVersion = request.GetText("gameVersion"),
            PlayerLevel = (int)request.GetNumber("playerLevel"),
            SaveGuid = request.GetText("saveGuid"),
            SaveStateGuid = request.GetText("saveStateGuid"),
            LastPushedDeviceId = request.GetText("deviceId"),
            PushedTimeStampMillis = request.GetNumber("pushedMillis", most: DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()),
        };
        try
        {
            var payload = Convert.FromBase64String(request.GetText("saveGameBlob", LongestTown));

            // A town that can't be unpacked must not take the place of one that can.
            if (TavrinStringCompression.Measure(payload) > 0)
                return (save, payload);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
        }
        throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, "saveGameBlob is no town");
    }
}
