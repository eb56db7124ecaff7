using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Leads from the map back to the island on which the player was last.</summary>
public sealed class HUDHomeButton : HUDButton, IHUDPart
{
    private readonly WorldMap _worldMap;

    public HUDHomeButton(GameStage stage)
        : base("home", caption: "hud_home", tone: Tone.Green, size: 124)
    {
        _worldMap = stage.Game.WorldMap;
        // The button sleeps while the region stands, so that the region can be hidden like any other.
        Whole = Build.Row(0, Whole);
        Badge.SetAmount(0);
        Button.Breathe();
        HomeButtonMarker.Mark(Button);
        var islands = stage.Game.IslandsManager;
        Button.Clicked += () =>
        {
            if (islands.IsVisiting)
                stage.Game.Get<SocialFeaturesManager>().VisitingModule.StopVisiting();
            else
                islands.OpenIsland(islands.LastOpenedIsland);
        };
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 30, HUDRegionType.HomeButton);

    protected override void OnCreated()
    {
        Listen(Show, on => _worldMap.VisibilityChangedEvent += on, on => _worldMap.VisibilityChangedEvent -= on);
        Show(_worldMap.IsVisible);
    }

    private void Show(bool isMapVisible) => Button.Object.Parent!.IsActive = isMapVisible;
}
