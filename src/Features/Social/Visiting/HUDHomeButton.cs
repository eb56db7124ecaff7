using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>HUD button on the world map that opens the last island again. During a visit, that of <see cref="VisitingHUDView"/> replaces it.</summary>
public sealed class HUDHomeButton : HUDButton, IHUDPart
{
    private readonly WorldMap _worldMap;

    public HUDHomeButton(GameStage stage)
        : base("home", caption: "hud_home", tone: Tone.Green, size: 124)
    {
        _worldMap = stage.Game.WorldMap;

        // The HUD region shows and hides the outer object; Show does the same with the inner one, independently.
        ButtonWithCaption = Build.Row(0, ButtonWithCaption);
        Button.Breathe();
        HomeButtonMarker.Mark(Button);
        var islands = stage.Game.IslandsManager;
        Button.Clicked += () => islands.OpenIsland(islands.LastOpenedIsland);
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 30, HUDRegionType.HomeButton);

    protected override void OnCreated()
    {
        Listen(Show, on => _worldMap.VisibilityChangedEvent += on, on => _worldMap.VisibilityChangedEvent -= on);
        Show(_worldMap.IsVisible);
    }

    private void Show(bool isMapVisible) => Button.Object.Parent!.IsActive = isMapVisible;
}
