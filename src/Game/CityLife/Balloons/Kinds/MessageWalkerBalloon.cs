using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Somebody tells what is missing, and where to get it.</summary>
public abstract class MessageWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : WalkerBalloon(data, walkerType, dependencies)
{
    /// <summary>The popup without its picture.</summary>
    protected GenericPopupRequest CreateMessage(string analyticsScreenName, string textKey, Action onAgreed) =>
        new GenericPopupRequest(analyticsScreenName)
            .SetTexts(Localization.Key("city_advisor"), Localization.Key(textKey))
            .SetLeftOkButton(onAgreed)
            .SetRightButton(Localization.Key("perhaps_later"));
}
