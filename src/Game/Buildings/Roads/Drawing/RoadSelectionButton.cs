using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Chooses one kind of road to draw, or to take roads away. The chosen one is golden.</summary>
public sealed class RoadSelectionButton : Component
{
    private RoadsManager? _roadsManager;
    private RoadBuilderProcess? _process;
    private bool _isUnlocked;

    /// <summary>None takes roads away.</summary>
    public required RoadType RoadType { get; init; }

    public required QVBButton Button { get; init; }

    public required BadgeView NewBadge { get; init; }

    /// <summary>At which level the player gets it.</summary>
    public required Sign Level { get; init; }

    public static RoadSelectionButton Create(RoadType roadType)
    {
        var button = Build.Tool(roadType is RoadType.None ? "shovel" : "road", roadType is RoadType.None ? Tone.Red : Tone.Blue, 92);
        if (roadType is not RoadType.None)
            ((Image)button.Icons[0]).Wide(86).Sprite = Resources.Pictures[RoadTileAssetCollection.GetAsset(roadType).IconPicture];
        var (badge, level) = (Build.Badge(), Build.Chip("lock"));
        var view = button.With(badge, 0.9f, 0.1f).With(level, 0.5f, 0.95f).Object.Add(new RoadSelectionButton
        {
            RoadType = roadType,
            Button = button,
            NewBadge = badge,
            Level = level,
        });
        button.Clicked += view.OnClicked;
        return view;
    }

    public void Initialize(RoadsManager roadsManager, RoadBuilderProcess process)
    {
        Deinitialize();
        _isUnlocked = RoadType is RoadType.None || roadsManager.IsRoadTypeUnlocked(RoadType);
        var hasLevel = roadsManager.TryGetUnlockLevel(RoadType, out var level);
        Object.IsActive = _isUnlocked || hasLevel;
        if (!Object.IsActive)
            return;
        (_roadsManager, _process) = (roadsManager, process);
        Level.Object.IsActive = !_isUnlocked;
        Level.Words!.LocalizedString = Localization.Integer(level);
        UpdateBadge();
        OnSelectedRoadTypeChanged(process.CurrentRoadType);
        roadsManager.NewRoadTypesChangedEvent += UpdateBadge;
        process.SelectedRoadTypeChangedEvent += OnSelectedRoadTypeChanged;
    }

    public void Deinitialize()
    {
        if (_roadsManager != null)
            _roadsManager.NewRoadTypesChangedEvent -= UpdateBadge;
        if (_process != null)
            _process.SelectedRoadTypeChangedEvent -= OnSelectedRoadTypeChanged;
        (_roadsManager, _process) = (null, null);
    }

    protected override void OnDestroyed() => Deinitialize();

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _process?.SetRoadType(RoadType);
    }

    private void OnSelectedRoadTypeChanged(RoadType roadType)
    {
        var isSelected = roadType == RoadType;
        Button.SetUninteractableStyle(isSelected ? ButtonStyleSettings.Of(Tints.Of(Tone.Gold)) : ButtonStyleSettings.Off);
        Button.IsInteractable = !isSelected && _isUnlocked;
        if (isSelected && RoadType is not RoadType.None)
            _roadsManager?.RoadTypeSeen(RoadType);
    }

    private void UpdateBadge() =>
        NewBadge.Object.IsActive = RoadType is not RoadType.None && _roadsManager?.IsNewRoadType(RoadType) == true;
}
