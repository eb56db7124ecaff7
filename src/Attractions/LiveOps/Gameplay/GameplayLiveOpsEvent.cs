using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The schedule of an event with gameplay of its own: it brings game data and a pack, and stays until its <c>GameplayEvent</c> lets it go.
/// A subclass says how both are read.
/// </summary>
public abstract class GameplayLiveOpsEvent<TProperties, TAssets> : LiveOpsEvent, IGameplayLiveOpsEvent
    where TProperties : class, IGameplayEventProperties
    where TAssets : class, IGameplayEventAssets
{
    private const string ContentRequestableAssetKeyKey = "ContentRequestableAssetKey";
    private const string EventPropertiesKey = "EventProperties";
    private const string BlockEndingKey = "BlockEnding";
    private const string EventPopupLastShownTimeKey = "EventPopupLastShownTime";

    private readonly LiveOpsEventProperties _eventProperties;
    private AssetRequest? _contentAssetRequest;
    private bool _blockEnding;
    private DateTime _eventPopupLastShownTime;

    protected GameplayLiveOpsEvent(
        LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, string contentAssetKey, IReadOnlyList<string> eventProperties)
        : base(settings, dependencies)
    {
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, eventProperties);
        Properties = _eventProperties.TryParseToProperties(ParseProperties);
        RequestContent(contentAssetKey);
    }

    protected GameplayLiveOpsEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies)
    {
        _blockEnding = storage.Get(BlockEndingKey, false);
        _eventPopupLastShownTime = storage.GetDateTime(EventPopupLastShownTimeKey, DateTime.MinValue);
        _eventProperties = new LiveOpsEventProperties(Id, LiveOpsEventType, storage.GetList<string>(EventPropertiesKey));
        Properties = _eventProperties.TryParseToProperties(ParseProperties);
        RequestContent(storage.Get(ContentRequestableAssetKeyKey, "Unknown"));
    }

    /// <summary>The pack has come, or has come in another language.</summary>
    public event Action? AssetsLoadedEvent;

    /// <summary>The player followed a reminder of it.</summary>
    public event Action? ReminderFollowedEvent;

    /// <summary>Absent when the event's lines can't be used.</summary>
    public TProperties? Properties { get; }

    public TAssets? Assets { get; private set; }

    public string? ContentAssetKey => _contentAssetRequest?.Key;

    public ILocalizedString? Title => Assets?.Title;

    public override bool IsValid => base.IsValid && _contentAssetRequest != null && Properties != null;

    protected override bool CanEnd => base.CanEnd && !_blockEnding;

    protected override Occasion Occasion => Occasion.Invitation;

    public void BlockEnding() => _blockEnding = true;

    public void UnblockEnding() => _blockEnding = false;

    /// <summary>Its gameplay is over.</summary>
    public void End()
    {
        UnblockEnding();
        ForceExpireEvent();
    }

    public void FollowReminder() => ReminderFollowedEvent?.Invoke();

    /// <summary>Reports it once a day.</summary>
    public void TrackEventPopupShown()
    {
        var now = AntiCheatDateTime.UtcNow;
        if (_eventPopupLastShownTime.Date != now.Date)
            LiveOpsAnalyticsEvents.PopupShown(this);
        _eventPopupLastShownTime = now;
    }

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other)
        && other is GameplayLiveOpsEvent<TProperties, TAssets> gameplay
        && gameplay.ContentAssetKey == ContentAssetKey
        && gameplay._eventProperties.HasSameLines(_eventProperties);

    public override void Release()
    {
        _contentAssetRequest?.Release();
        base.Release();
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetOrRemove(ContentRequestableAssetKeyKey, ContentAssetKey);
        storage.Set(EventPropertiesKey, _eventProperties.EventPropertyLines);
        storage.Set(BlockEndingKey, _blockEnding);
        storage.SetDateTime(EventPopupLastShownTimeKey, _eventPopupLastShownTime);
        return storage;
    }

    /// <summary>Throws when something is missing. Called while the event is made, so it may only use what it is given.</summary>
    protected abstract TProperties ParseProperties(IPropertyDictionaryRoot root);

    /// <summary>Called while the event is made, if its pack is there already.</summary>
    protected abstract TAssets ReadAssets(EventAssetReader reader);

    protected override bool TryGetEndAnnouncementPopupRequest(Action closeCallback, out PopupRequest? request)
    {
        request = new EndOfEventPopupRequest(this, closeCallback);
        return true;
    }

    protected override void UpdateEventConfig(LiveOpsEvent other)
    {
        base.UpdateEventConfig(other);
        if (other is not GameplayLiveOpsEvent<TProperties, TAssets> { ContentAssetKey: var key } || key == ContentAssetKey)
            return;
        _contentAssetRequest?.Release();
        RequestContent(key);
    }

    private void RequestContent(string? key) =>
        _contentAssetRequest = CreateRequestableAsset(key, GetRequestableAssetEndExpirationDate(), OnContentDownloaded);

    private void OnContentDownloaded(LoadedAsset loadedAsset)
    {
        var reader = new EventAssetReader(loadedAsset);
        var assets = ReadAssets(reader);
        if (reader.Error == null)
        {
            Assets = assets;
            AssetsLoadedEvent?.Invoke();
            Announce();
        }
        else
        {
            LiveOpsEventErrorLogger.LogError(LiveOpsEventType, Id, $"Failed to parse {typeof(TAssets).Name}: {reader.Error}");
        }
    }
}
