using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.World;
using static Harborside.Game.Tutorial.ExpansionTutorial;

namespace Harborside.Game.Tutorial;

public sealed class ExpansionTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<ExpansionTutorial, TutorialState>(dependencies)
{
    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && Tutorial.ExpansionBlock != null
        && (state is TutorialState.BuyExpansion ? TopPopup is BuyExpansionPopup : TopPopup == null);

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.IntroText1:
                Tell("tutorial.expansion_1");
                break;
            case TutorialState.IntroText2:
                Tell("tutorial.expansion_2");
                break;
            case TutorialState.IntroText3:
                Tell("tutorial.try_it_out");
                break;
            case TutorialState.IntroText4:
                Tell(Format("tutorial.expansion_3_korv2", CurrencySpriteAssetCollection.GetAsset(CurrencyType.Gold).PluralName));
                break;
            case TutorialState.OpenExpansion:
                PointToGridObject(Tutorial.ExpansionBlock?.BuySign, zoom: IslandCameraOperatorView.CenterZoom);
                break;
            case TutorialState.BuyExpansion when TopPopup is BuyExpansionPopup popup:
                PointTo(popup.BuyWithGoldMaskTransform);
                break;
            case TutorialState.FinishText:
                Tell("tutorial.well_done");
                break;
        }
    }
}
