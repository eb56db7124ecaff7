using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>The player arrives on the island. A fog horn sounds, and the advisor welcomes the player.</summary>
public sealed class StartTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<StartTutorial, StartTutorial.TutorialState>(dependencies)
{
    private bool _hasArrived;

    protected override CharacterType Character =>
        Tutorial.CurrentState is StartTutorial.TutorialState.WelcomeText ? CharacterType.Jane : CharacterType.ProudJane;

    protected override void OnUpdate()
    {
        if (_hasArrived || IslandView == null)
            return;
        _hasArrived = true;
        AudioManager.PlayClip(Clip.FogHorn);
    }

    protected override HUDRegionFlags GetHUDRegionFlagsForState(StartTutorial.TutorialState state) => HUDRegionFlags.All;

    protected override void ShowState(StartTutorial.TutorialState state)
    {
        switch (state)
        {
            case StartTutorial.TutorialState.WelcomeText:
                Tell("tutorial.welcome_to_island");
                break;
            case StartTutorial.TutorialState.IntroductionText:
                ShowChair();
                Tell(Format("tutorial_introduction_korv2", LocalizationCache.Alice));
                break;
            case StartTutorial.TutorialState.BuildCityText:
                ShowMeadow();
                Tell("tutorial.build_city_and_flourish");
                break;
        }
    }

    // The advisor talks about the chair that did the mayor's job until now. It is the only building on the island.
    private void ShowChair()
    {
        if (Stage.Game.IslandsManager.CurrentIsland!.GridObjectCollection.Buildings.FirstOrDefault() is { } chair)
            ScrollToGridArea(chair.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
    }

    // The first houses will stand here.
    private void ShowMeadow()
    {
        if (ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(Stage.Game.IslandsManager.CurrentIsland!, out var middle))
            ScrollToGridArea(
                new GridArea(new GridIndex((int)middle.U, (int)middle.V), GridSize.One), IslandCameraOperatorView.TutorialMaxZoom, duration: 1.5f);
    }
}

public sealed class FinishConstructionTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<FinishConstructionTutorial, FinishConstructionTutorial.TutorialState>(dependencies)
{
    protected override CharacterType Character => CharacterType.ThrilledJane;

    protected override HUDRegionFlags GetHUDRegionFlagsForState(FinishConstructionTutorial.TutorialState state) => HUDRegionFlags.All;

    // While the building is constructed, the player only watches.
    protected override void ShowState(FinishConstructionTutorial.TutorialState state)
    {
        if (state is FinishConstructionTutorial.TutorialState.TapBuilding)
        {
            PointToGridObject(Tutorial.Building);
            Ask("tutorial_finish_construction_text");
        }
        else if (Tutorial.Building is { } site)
        {
            ScrollToGridArea(site.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
        }
    }
}

public sealed class CranesTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<CranesTutorial, CranesTutorial.TutorialState>(dependencies)
{
    protected override bool BeginsWithPause => true;

    protected override AdvisorPositionType GetAdvisorPositionForState(CranesTutorial.TutorialState state) => AdvisorPositionType.Left;

    protected override void ShowState(CranesTutorial.TutorialState state)
    {
        Frame(Find<HUDCurrencyBars>().Cranes);
        Explain(new UIText(state is CranesTutorial.TutorialState.LimitText
            ? Localization.Format(
                Localization.Key("tutorial_construction_x_y_limit"), Localization.Integer(Tutorial.CraneCount),
                CurrencySpriteAssetCollection.GetAsset(CurrencyType.Crane).GetLocalization(Tutorial.CraneCount))
            : Localization.Format(Localization.Key("tutorial_hire_more_constructors_x"), Localization.Key("builders"))));
    }
}

public sealed class CraneGiftTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<CraneGiftTutorial, CraneGiftTutorial.TutorialState>(dependencies)
{
    protected override AdvisorPositionType GetAdvisorPositionForState(CraneGiftTutorial.TutorialState state) => AdvisorPositionType.Left;

    protected override void ShowState(CraneGiftTutorial.TutorialState state) => Tell("tutorial_qvb_cranes_gift_korv2", "thank_you");
}

public sealed class CityStatsBarsTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<CityStatsBarsTutorial, CityStatsBarsTutorial.TutorialState>(dependencies)
{
    protected override void ShowState(CityStatsBarsTutorial.TutorialState state)
    {
        if (state is CityStatsBarsTutorial.TutorialState.BarsText)
        {
            Frame(Find<HUDGameStateCityProgressBars>());
            Explain("tutorial_qvb_rcc_watch_bars");
        }
        else
        {
            Tell("tutorial_arena_good_luck");
        }
    }
}
