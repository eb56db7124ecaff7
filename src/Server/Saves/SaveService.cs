namespace Harborside.Server;

/// <summary>
/// Keeps the towns of signed-in players. A town can only be replaced by a device that has seen it: of two that play at the same time the
/// later one is refused, reads, and asks its player.
/// </summary>
public sealed class SaveService(GameHost host) : IService
{
    private const int LongestPayload = 6 << 20;

    // Base64 has characters that take three in a form.
    private const int LongestBody = 8 << 20;

    private readonly SavesTable _saves = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("cloudsaving/v2/getCloudSave", request => Give(request, _saves.FindNewest(request.UserId))),
        Route.ForPlayer(
            "cloudsaving/v2/getArchivedCloudSave", request => Give(request, _saves.FindArchived(request.UserId, request.Now))),
        Route.ForPlayer("cloudsaving/v2/updateCloudSave", Update) with { LongestBody = LongestBody },
        Route.ForPlayer("cloudsaving/v2/archiveCloudSave", Archive) with { LongestBody = LongestBody },
    ];

    /// <summary>How far a player is; 0 before his first save.</summary>
    public int GetLevel(string userId) => _saves.FindNewestState(userId)?.Level ?? 0;

    private TavrinGetCloudStorageResponse Give(Request request, TavrinCloudSaveData? save)
    {
        if (save == null)
            return new TavrinGetCloudStorageResponse { ResponseCode = TavrinAPIResponseCode.CloudStorageNotFound, ResponseMessage = "No town yet" };
        return new TavrinGetCloudStorageResponse
        {
            CloudSaveData = save with
            {
                GameId = "harborside",
                OwnerMasterAccountId = request.UserId,
                DisplayName = host.Get<AccountService>().GetDisplayName(request.UserId),
            },
        };
    }

    private object Update(Request request)
    {
        var (save, payload) = Read(request);
        var seen = request.GetOptionalText("lastSeenSaveStateGuid");
        host.Database.Change(() =>
        {
            var newest = _saves.FindNewestState(request.UserId)?.State;

            // An answer that got lost on the way makes a device send the same save again.
            if (newest == save.SaveStateGuid)
                return;
            if (newest != null && newest != seen)
                throw new Refusal(TavrinAPIResponseCode.CloudStorageNotOwned, "Another device has saved since");
            _saves.Add(request.UserId, save, payload);
        });
        return new TavrinBaseAPIResponse();
    }

    private object Archive(Request request)
    {
        var (save, payload) = Read(request);
        host.Database.Change(() => _saves.Archive(request.UserId, save, payload, request.Now));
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
            PushedTimeStampMillis = request.GetNumber("pushedMillis", most: DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()),
        };
        try
        {
            var payload = Convert.FromBase64String(request.GetText("saveGameBlob", LongestPayload));

            // A town that can't be unpacked must not take the place of one that can.
            if (TavrinStringCompression.Measure(payload) > 0)
                return (save, payload);
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
        }
        throw new Refusal(TavrinAPIResponseCode.BadRequest, "saveGameBlob is no town");
    }
}
