using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Says why the town looks different while one of its tools is on, and leads back.</summary>
public sealed class HUDModeNote : Component
{
    private readonly QVBText _text = Build.Strong().White();

    /// <summary>Whether one is on: the player looks for something.</summary>
    public static bool IsAnyToolOn => IsometricGridView.TilesHidden || BuildingView.LevelIconsActive;

    public HUDModeNote()
    {
        var back = Build.Round("close", Tone.Red, 64);
        back.Clicked += Leave;
        Build.Framed(Surfaces.Glass, Build.Row(Build.Near, _text, back), new Insets(Build.Far, 4, 6, 4)).Object.Add(this);
        Listen(Show, on => IsometricGridView.TilesHiddenChangedEvent += on, on => IsometricGridView.TilesHiddenChangedEvent -= on);
        Listen(Show, on => BuildingView.ToggleLevelIconEvent += on, on => BuildingView.ToggleLevelIconEvent -= on);
        Show(isOn: false);
    }

    private static void Leave()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
    }

    private void Show(bool isOn)
    {
        Object.IsActive = IsAnyToolOn;
        _text.LocalizedString = Localization.Key(IsometricGridView.TilesHidden ? "hud_ground_shown" : "hud_upgrades_shown");
    }
}
