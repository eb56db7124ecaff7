using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>A message about something that the town lacks, with a button that leads to a solution.</summary>
public abstract class MessageWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    /// <summary>Creates the popup without a picture.</summary>
    protected GenericPopupRequest CreateMessage(string analyticsScreenName, string textKey, Action onAgreed) =>
        new GenericPopupRequest(analyticsScreenName)
            .SetTexts(Localization.Key("city_advisor"), Localization.Key(textKey))
            .SetLeftOkButton(onAgreed)
            .SetRightButton(Localization.Key("perhaps_later"));
}
