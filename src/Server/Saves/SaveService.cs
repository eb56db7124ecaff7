namespace Harborside.Server;

/// <summary>Stores one save of each player. Refuses saves of devices that haven't seen the newest one.</summary>
public sealed class SaveService(GameHost host) : IService
{
    /// <summary>The maximum length of a save, compressed and in Base64: five times the largest that players can build.</summary>
    public const int MaxSaveLength = 1 << 20;

    /// <summary>The maximum size of a request with a save, in bytes. Forms encode some characters of Base64 as three.</summary>
    public const int MaxFormBytes = MaxSaveLength + (MaxSaveLength / 8);

    private readonly SavesTable _saves = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("cloudsaving/v2/getCloudSave", GetSave),
        Route.ForPlayer("cloudsaving/v2/updateCloudSave", Update) with { MaxBodyBytes = MaxFormBytes },
    ];

    /// <summary>The level of the player in the save; 0 if there is none.</summary>
    public int GetLevel(string userId) => _saves.FindState(userId)?.Level ?? 0;

    private TavrinGetCloudStorageResponse GetSave(Request request) => _saves.Find(request.UserId) is { } save
        ? new()
        {
            CloudSaveData = save with
            {
                GameId = "harborside",
                OwnerMasterAccountId = request.UserId,
                DisplayName = host.Get<AccountService>().GetDisplayName(request.UserId),
            },
        }
        : new() { ResponseCode = TavrinAPIResponseCode.CloudStorageNotFound, ResponseMessage = "There is no save yet" };

    private object Update(Request request)
    {
        var (save, payload) = Read(request);
        var seen = request.Form.ContainsKey("lastSeenSaveStateGuid") ? request.GetText("lastSeenSaveStateGuid") : null;
        var newest = _saves.FindState(request.UserId);

        // The server has this save already if the last response got lost.
        if (newest?.State == save.SaveStateGuid)
            return new TavrinBaseAPIResponse();

        // A client that doesn't say which save it has seen knows at least those of its own device.
        if (newest is var (state, device, _) && (seen == null ? device != save.LastPushedDeviceId : state != seen))
            throw new RequestRefusedException(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has saved since");
        _saves.Replace(request.UserId, save, payload);
        return new TavrinBaseAPIResponse();
    }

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
