using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Something takes its time, and nothing else may happen meanwhile. Whoever asked for it also closes it.</summary>
public sealed class SpinnerPopupRequest(string analyticsScreenName, ILocalizedString text) : PopupRequest(PopupDismissableType.None)
{
    public string AnalyticsScreenName => analyticsScreenName;

    public ILocalizedString Text => text;
}

public sealed class SpinnerPopup : Popup<SpinnerPopupRequest>, IPopupTemplate
{
    public required QVBText Text { get; init; }

    public override string AnalyticsScreenName => Request?.AnalyticsScreenName ?? "";

    protected override bool CanCloseManually => false;

    public static Popup Create()
    {
        var text = Build.Strong().Middle().Wrapped();
        var sheet = Build.Framed(Surfaces.Sheet(34, 8), Build.Column(Build.Near, Build.Spinner(96), text), Insets.All(Build.Edge));
        return new SpinnerPopup { Text = text }.In(sheet.Wide(480));
    }

    protected override void OnPopupOpen(SpinnerPopupRequest request) => Text.LocalizedString = request.Text;
}
