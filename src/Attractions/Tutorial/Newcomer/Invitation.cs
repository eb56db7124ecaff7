using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>With his first level a newcomer is asked over to a great town: now he knows what he is building for.</summary>
public sealed class Invitation(StorageDictionary storage, Core.Game game) : IGameFeature<Invitation>
{
    public const string Name = "invitation";

    private const string WasMadeKey = "WasMade";

    // Later he has seen other towns.
    private const int LastLevel = 4;

    private bool _wasMade = storage.Get(WasMadeKey, false);

    public static string StorageKey => "Invitation";

    private static VisitingModule GetVisits(Core.Game game) => game.Get<SocialFeaturesManager>().VisitingModule;

    public static Invitation Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        GetVisits(game).VisitingStartedEvent += _ => _wasMade = true;
        game.PopupManager.PopupClosedEvent += (request, _) =>
        {
            if (request is LevelUpPopupRequest)
                TryInvite();
        };
    }

    public StorageDictionary Serialize()
    {
        storage.Set(WasMadeKey, _wasMade);
        return storage;
    }

    private void TryInvite()
    {
        if (_wasMade || game.XPLevel.Level > LastLevel || !game.TutorialIntermediary.InitialTutorialFinished)
            return;
        _wasMade = true;
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest(Name)
            .SetTexts(Localization.Key("invitation_title"), Localization.Key("invitation_text"))
            .SetIcon(Resources.Pictures["icon-friends"], showBackground: false)
            .SetLeftButton(Localization.Key("visit"), () => GetVisits(game).StartVisiting(Friend.DummyProfile.UserId))
            .SetRightButton(Localization.Key("perhaps_later"), buttonStyleType: ButtonStyleType.RectangleLarge_Blue));
    }
}
