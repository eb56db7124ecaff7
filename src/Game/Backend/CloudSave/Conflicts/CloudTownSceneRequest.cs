using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Puts the town of the server in the place of that on this device. When it doesn't start, the old one is there again.</summary>
internal sealed class CloudTownSceneRequest(Model model) : SceneRequest, IModelSceneRequest
{
    public override string SceneName => SceneNames.Game;

    public override string LoaderSceneName => SceneNames.Loading;

    public Model Model => model;

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        var cloudStorage = model.Forever.GameServer.TavrinServer.CloudStorage;
        model.StorageController.Save();
        model.StopGame();
        var hasChanged = cloudStorage.TryLoadLastCloudSaveGame(() => model.StartGame());
        if (hasChanged)
        {
            cloudStorage.ConflictResolved();
            model.StorageController.Save();
            yield break;
        }
        var game = model.Game ?? model.StartGame();
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("cloudstorage_conflict_error")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("oops_something_went_wrong"), Localization.Key("ACCOUNT_ERROR"))
            .SetLeftOkButton());
    }
}
