using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Says why the town looks different while one of its tools is on, and leads back.</summary>
public sealed class HUDModeNote : Component
{
    public required QVBText Text { get; init; }

    public static HUDModeNote Create()
    {
        var (text, back) = (Build.Strong().White(), Build.Round("close", Tone.Red, 64));
        var note = Build.Framed(Surfaces.Glass, Build.Row(Build.Near, text, back), new Insets(Build.Far, 4, 6, 4)).Object
            .Add(new HUDModeNote { Text = text });
        back.Clicked += note.Leave;
        return note;
    }

    protected override void OnCreated()
    {
        IsometricGridView.TilesHiddenChangedEvent += OnModeChanged;
        BuildingView.ToggleLevelIconEvent += OnModeChanged;
        Show();
    }

    protected override void OnDestroyed()
    {
        IsometricGridView.TilesHiddenChangedEvent -= OnModeChanged;
        BuildingView.ToggleLevelIconEvent -= OnModeChanged;
    }

    private void OnModeChanged(bool isOn) => Show();

    private void Show()
    {
        Object.IsActive = IsometricGridView.TilesHidden || BuildingView.LevelIconsActive;
        Text.LocalizedString = Localization.Key(IsometricGridView.TilesHidden ? "hud_ground_shown" : "hud_upgrades_shown");
    }

    private void Leave()
    {
        IsometricGridView.TilesHidden = false;
        BuildingView.ToggleLevelIcons(active: false);
    }
}
