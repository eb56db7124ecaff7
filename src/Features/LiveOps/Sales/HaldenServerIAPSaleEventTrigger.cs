using System.Globalization;
using Harborside.Game.Backend;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Starts sales of cash and gold packs when the older game service announces them. Such a sale has no id, so a response after its end may
/// start the next one.
/// </summary>
internal sealed class HaldenServerIAPSaleEventTrigger(WebService webService, LiveOps liveOps)
{
    private const string CashSale = "cash";
    private const string GoldSale = "gold";

    private readonly LiveOpsEventQuery _query = liveOps.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.MultiCurrencyIAP);

    public void Start()
    {
        webService.PullRequestCompletedEvent += OnPulled;
        OnPulled(webService.Properties);
    }

    public void Release() => webService.PullRequestCompletedEvent -= OnPulled;

    private void OnPulled(IReadOnlyDictionary<string, string> lines)
    {
        if (!liveOps.Dependencies.MultiCurrencyIAPSaleEventTriggerProperties.SaleSource.Value.HasFlag(SaleSource.HaldenServer)
            || _query.ActiveEvent != null
            || !double.TryParse(lines.GetValueOrDefault("saleseconds"), CultureInfo.InvariantCulture, out var seconds)
            || seconds is not (> 0 and < uint.MaxValue)
            || ReadType(lines.GetValueOrDefault("saletype", "")) is not { } type)
        {
            return;
        }
        var now = AntiCheatDateTime.UtcNow;
        liveOps.LiveOpsEventsManager.AddLiveOpsEvent(
            new MultiCurrencyIAPSaleEvent(new LiveOpsEventSettings(0, now, now.AddSeconds(seconds)), liveOps.Dependencies, type),
            forceAddIfEnded: true);
    }

    private static MultiCurrencyIAPSaleEvent.IAPType? ReadType(string text)
    {
        var words = text == "" ? [] : text.Split(',');
        foreach (var word in words.Except([CashSale, GoldSale]))
            Log.Warning($"Unknown sale type: {word}");
        return (words.Contains(CashSale), words.Contains(GoldSale)) switch
        {
            (true, true) => MultiCurrencyIAPSaleEvent.IAPType.CashAndGold,
            (true, false) => MultiCurrencyIAPSaleEvent.IAPType.Cash,
            (false, true) => MultiCurrencyIAPSaleEvent.IAPType.Gold,
            _ => null,
        };
    }
}
