using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Opens a popup with a spinner, during which the player can't do anything else. The caller has to close it.</summary>
public sealed class SpinnerPopupRequest(string analyticsScreenName, ILocalizedString text) : PopupRequest(PopupDismissableType.None)
{
    public string AnalyticsScreenName => analyticsScreenName;

    public ILocalizedString Text => text;
}

public sealed class SpinnerPopup : Popup<SpinnerPopupRequest>
{
    private readonly QVBText _text = Build.Strong().Middle().Wrapped();

    public SpinnerPopup() =>
        this.In(Build.Framed(Surfaces.Sheet(34, 8), Build.Column(Build.Near, Build.Spinner(96), _text), Insets.All(Build.Edge)).Wide(480));

    public override string AnalyticsScreenName => Request?.AnalyticsScreenName ?? "";

    protected override bool CanCloseManually => false;

    protected override void OnPopupOpen(SpinnerPopupRequest request) => _text.LocalizedString = request.Text;
}
