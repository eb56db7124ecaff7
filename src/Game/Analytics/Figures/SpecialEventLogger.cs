using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Analytics;

/// <summary>What the figures tell of themselves: that somebody began, what he answered, and how long he looks at the game.</summary>
internal sealed class SpecialEventLogger : ICanSerialize
{
    private const string FirstOpenKey = "HasSentFirstOpenEvent";
    private const string ConsentKey = "LastSentConsentStatus";
    private const string ConsentTimeKey = "LastSentConsentTimestamp";
    private const double LongestEngagement = 60;

    private readonly Application _application = Application.Current;
    private readonly Routine _looking;
    private bool _hasSentFirstOpen;
    private string _consentTime;
    private DateTime _lastReport = AntiCheatDateTime.UtcNow;

    public SpecialEventLogger(SaveObject node)
    {
        _hasSentFirstOpen = node.Get(FirstOpenKey, false);
        _consentTime = node.Get(ConsentTimeKey, "");
        _application.FocusChanged += OnFocusChanged;
        _looking = _application.StartRoutine(ReportEveryMinute());
    }

    public void TrySendFirstOpen()
    {
        if (!_hasSentFirstOpen)
            AnalyticsEvents.LogEvent("first_open");
        _hasSentFirstOpen = true;
    }

    /// <summary>A no is never sent: from then on nothing is.</summary>
    public void TrySendConsent(string time)
    {
        if (_consentTime != time)
            AnalyticsEvents.LogEvent("consent_changed", ("has_consent", true), ("timestamp", time));
        _consentTime = time;
    }

    public void Release()
    {
        _application.FocusChanged -= OnFocusChanged;
        _looking.Stop();
        Report();
    }

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        node.Set(FirstOpenKey, _hasSentFirstOpen);
        node.Set(ConsentKey, true);
        node.Set(ConsentTimeKey, _consentTime);
        return node;
    }

    private IEnumerator ReportEveryMinute()
    {
        while (true)
        {
            yield return new WaitRealSeconds(LongestEngagement);
            Report();
        }
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            Report();
        _lastReport = AntiCheatDateTime.UtcNow;
    }

    // The key says seconds, whoever reads it knows milliseconds.
    private void Report()
    {
        var passed = Math.Min((AntiCheatDateTime.UtcNow - _lastReport).TotalSeconds, LongestEngagement);
        if (passed > 0)
            AnalyticsEvents.LogEvent("engagement", ("seconds", (long)(passed * 1000)));
        _lastReport = AntiCheatDateTime.UtcNow;
    }
}
