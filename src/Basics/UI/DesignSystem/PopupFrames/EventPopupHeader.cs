namespace Harborside.Game.UI;

/// <summary>Makes the header of a popup show a sale or another event: it glows, and counts down to the end.</summary>
public sealed class EventPopupHeader : Component
{
    private readonly PopupHeader _popupHeader;
    private readonly DateTimeTimerView _eventTimerView = Build.Countdown();

    public EventPopupHeader(PopupHeader popupHeader)
    {
        _popupHeader = popupHeader;
        _eventTimerView.Centred().Object.SetParent(popupHeader.Lines.Object);
        _eventTimerView.Object.SiblingIndex = 0;
        _eventTimerView.Object.IsActive = false;
        popupHeader.Object.Add(this);
    }

    public bool IsShowingEvent => _eventTimerView.Object.IsActive;

    /// <param name="endDateTime">When the event ends; null without an event.</param>
    /// <param name="normalStyle">The style of the header without an event.</param>
    public void Show(DateTime? endDateTime, PopupHeaderStyleType normalStyle) =>
        Show(endDateTime, PopupHeaderStyleSettingsAssetCollection.GetAsset(normalStyle));

    /// <inheritdoc cref="Show(DateTime?, PopupHeaderStyleType)"/>
    public void Show(DateTime? endDateTime, PopupHeaderStyleSettings normalStyle)
    {
        var isEvent = endDateTime != null;
        _eventTimerView.Object.IsActive = isEvent;
        if (endDateTime is { } end)
            _eventTimerView.StartTimer(end);
        else
            Hide();
        _popupHeader.ToggleGlow(isEvent);
        _popupHeader.ApplyStyle(isEvent ? PopupHeaderStyleSettingsAssetCollection.GetAsset(PopupHeaderStyleType.Rounded_Event) : normalStyle);
    }

    /// <summary>Stops the countdown.</summary>
    public void Hide() => _eventTimerView.StopTimer();
}
