using Harborside.Game.Popups;

namespace Harborside.Game.CityLife;

/// <summary>One piece of advice, with a popup that can be shown any number of times.</summary>
public sealed class CityAdvisorAdvice(PopupManager popupManager, GenericPopupRequest popupRequest, string description)
{
    public void ShowAdvice() => popupManager.RequestSinglePopup(popupRequest);

    public override string ToString() => description;
}
