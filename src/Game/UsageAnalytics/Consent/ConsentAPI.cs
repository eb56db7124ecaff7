using System.Collections;
using System.Text.Json;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

/// <summary>
/// Stores whether the player has agreed to analytics. The developers' server is informed of every change, or at the next start if that
/// fails. It isn't informed of players who have never agreed.
/// </summary>
public sealed class ConsentAPI
{
    private const string ConsentDataKey = "ConsentData", ShouldSendKey = "ShouldSendDataToServer";

    private static readonly DebugUtility Debug = new("Consent");

    private readonly Application _application = Application.Current;
    private readonly SaveFile _file;
    private bool _shouldSend;
    private bool _isSending;

    public ConsentAPI()
    {
        var path = Path.Combine(ChosenServer.Current.DataFolder, "consent.dat");
        if (SaveFile.TryLoad(path, out _file) != SaveError.None)
            _file = SaveFile.New(path);
        Data = new ConsentData(_file.Root.GetStorageDict(ConsentDataKey));
        _shouldSend = _file.Root.Get(ShouldSendKey, false);
    }

    /// <summary>Raised after each update of the player's answer or the IDs, even if nothing has changed.</summary>
    public event Action? ConsentChangedEvent;

    public static ConsentAPI Current => Application.Current.GetSingleton<ConsentAPI>();

    public ConsentData Data { get; private set; }

    public void SetConsentStatus(bool hasConsent, DateTime timestamp) =>
        Change(Data with { Status = hasConsent ? ConsentStatus.Given : ConsentStatus.Denied, Timestamp = timestamp });

    /// <summary>Sets the IDs that tell the server to whom the answer belongs.</summary>
    public void SetIds(ConsentIds ids) => Change(Data with { Ids = ids });

    /// <summary>
    /// Informs the server, if there is one and it doesn't know the current answer yet. The first answer waits until the IDs are known.
    /// </summary>
    public void TrySendToServer()
    {
        if (_shouldSend && !_isSending && Data.Ids.InstallId != "" && ServerAddresses.Current.Analytics is { Length: > 0 } server)
            _application.StartRoutine(Send($"{server}/consent/"));
    }

    private void Change(ConsentData data)
    {
        var (old, isNew) = (Data, data != Data);
        Data = data;
        if (isNew && data.Status is not ConsentStatus.Unknown)
        {
            _shouldSend |= old.Status is ConsentStatus.Given || data.Status is ConsentStatus.Given;
            Save();
        }
        ConsentChangedEvent?.Invoke();
        TrySendToServer();
    }

    private IEnumerator Send(string address)
    {
        for (_isSending = true; _shouldSend;)
        {
            var (sent, hasArrived) = (Data, false);
            yield return Routines.Utilities.PostRoutine(
                address, [new("command", "getrules"), new("data", Describe(sent))], (success, _) => hasArrived = success);
            if (!hasArrived)
            {
                Debug.LogWarning("Failed to send consent data to the server.");
                break;
            }

            // The player may have changed the answer during the request.
            _shouldSend = Data != sent;
            Save();
        }
        _isSending = false;
    }

    private void Save()
    {
        _file.Root.Set(ConsentDataKey, Data);
        _file.Root.Set(ShouldSendKey, _shouldSend);

        // Saved at once, because the game may end right after the answer.
        _file.Save();
    }

    private static string Describe(ConsentData data) => JsonSerializer.Serialize(new Dictionary<string, object>
    {
        ["GameShortcode"] = QVBGameConstants.ShortCode,
        ["SdkVersion"] = "2.0.0",
        ["InstallId"] = data.Ids.InstallId,
        ["Ids"] = new[] { ("FriendCode", data.Ids.HaldenFriendCode), ("SaveId", data.Ids.SaveId) }
            .Where(static id => id.Item2 != "").ToDictionary(),
        ["ConsentGiven"] = data.Status is ConsentStatus.Given,
        ["TimeTermsAccepted"] = (uint)TessaroConsentManager.AcceptedTime,
        ["TimeAnswered"] = (uint)Math.Clamp((data.Timestamp - DateTime.UnixEpoch).TotalSeconds, 0, uint.MaxValue),
    });
}
