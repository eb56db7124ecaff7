using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Logs the first start of the game, the player's consent, and the time for which the window has the focus.</summary>
internal sealed class SpecialEventLogger : ICanSerialize
{
    private const string FirstOpenKey = "HasSentFirstOpenEvent";
    private const string ConsentKey = "LastSentConsentStatus";
    private const string ConsentTimeKey = "LastSentConsentTimestamp";
    private const double MaxEngagementSeconds = 60;

    private readonly Application _application = Application.Current;
    private readonly Routine _reporting;
    private bool _hasSentFirstOpen;
    private bool _hasConsent;
    private string _consentTime;
    private DateTime _lastReport = AntiCheatDateTime.UtcNow;

    public SpecialEventLogger(SaveObject node)
    {
        _hasSentFirstOpen = node.Get(FirstOpenKey, false);
        _hasConsent = node.Get(ConsentKey, false);
        _consentTime = node.Get(ConsentTimeKey, "");
        _application.FocusChanged += OnFocusChanged;
        _reporting = _application.StartRoutine(ReportEveryMinute());
    }

    public void TrySendFirstOpen()
    {
        if (!_hasSentFirstOpen)
            Analytics.LogEvent("first_open");
        _hasSentFirstOpen = true;
    }

    /// <summary>Reports the player's answer if it is new. A refusal waits until the player agrees again, because it stops all analytics.</summary>
    public void TrySendConsent(bool hasConsent, string time)
    {
        if ((_hasConsent, _consentTime) != (hasConsent, time))
            Analytics.LogEvent("consent_changed", ("has_consent", hasConsent), ("timestamp", time));
        (_hasConsent, _consentTime) = (hasConsent, time);
    }

    public void Release()
    {
        _application.FocusChanged -= OnFocusChanged;
        _reporting.Stop();
        Report();
    }

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        node.Set(FirstOpenKey, _hasSentFirstOpen);
        node.Set(ConsentKey, _hasConsent);
        node.Set(ConsentTimeKey, _consentTime);
        return node;
    }

    private IEnumerator ReportEveryMinute()
    {
        while (true)
        {
            yield return new WaitRealSeconds(MaxEngagementSeconds);
            Report();
        }
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            Report();
        _lastReport = AntiCheatDateTime.UtcNow;
    }

    // The value is in milliseconds, although the key says seconds. The server expects that.
    private void Report()
    {
        var passed = Math.Min((AntiCheatDateTime.UtcNow - _lastReport).TotalSeconds, MaxEngagementSeconds);
        if (passed > 0)
            Analytics.LogEvent("engagement", ("seconds", (long)(passed * 1000)));
        _lastReport = AntiCheatDateTime.UtcNow;
    }
}
