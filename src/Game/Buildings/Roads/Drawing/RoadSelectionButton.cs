using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A button that selects a type of road to draw, or the removal of roads. The selected one is golden.</summary>
public sealed class RoadSelectionButton : Component
{
    private readonly RoadsManager _roadsManager;
    private readonly BadgeView _newBadge = Build.Badge();

    // The level at which the player unlocks the type.
    private readonly IconLabel _level = Build.Chip("lock");
    private readonly Tweener _highlight;
    private RoadBuilderProcess? _process;
    private bool _isUnlocked, _wasSelected;

    /// <param name="roadType">None for the removal of roads.</param>
    public RoadSelectionButton(RoadType roadType, RoadsManager roadsManager)
    {
        (RoadType, _roadsManager) = (roadType, roadsManager);
        var tone = roadType is RoadType.None ? Tone.Red : Tone.Blue;
        Button = Build.IconButton(roadType is RoadType.None ? "shovel" : "road", tone, 92);
        _highlight = Button.ButtonImage.Object.Add(new Tweener(Tween.Face(Palette.Of(tone), Palette.Of(Tone.Gold)).Over(0.2f)));
        if (roadType is not RoadType.None)
            ((Image)Button.Icons[0]).Wide(86).Sprite = RoadTileAssetCollection.GetAsset(roadType).IconSprite;
        Button.Clicked += OnClicked;
        Button.With(_newBadge, 0.9f, 0.1f).With(_level, 0.5f, 0.95f).Object.Add(this);
    }

    public RoadType RoadType { get; }

    public QVBButton Button { get; }

    public void Initialize(RoadBuilderProcess process)
    {
        Deinitialize();
        _isUnlocked = RoadType is RoadType.None || _roadsManager.IsRoadTypeUnlocked(RoadType);
        var hasLevel = _roadsManager.TryGetUnlockLevel(RoadType, out var level);
        Object.IsActive = _isUnlocked || hasLevel;
        if (!Object.IsActive)
            return;
        _process = process;
        _level.Object.IsActive = !_isUnlocked;
        _level.Words!.LocalizedString = Localization.Integer(level);
        UpdateBadge();
        OnSelectedRoadTypeChanged(process.CurrentRoadType);
        Listen(UpdateBadge, on => _roadsManager.NewRoadTypesChangedEvent += on, on => _roadsManager.NewRoadTypesChangedEvent -= on);
        Listen(OnSelectedRoadTypeChanged, on => process.SelectedRoadTypeChangedEvent += on, on => process.SelectedRoadTypeChangedEvent -= on);
    }

    public void Deinitialize()
    {
        StopListening();
        _highlight.StopIfPlaying();
        (_process, _wasSelected) = (null, false);
    }

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _process?.SetRoadType(RoadType);
    }

    private void OnSelectedRoadTypeChanged(RoadType roadType)
    {
        var isSelected = roadType == RoadType;
        Button.SetUninteractableStyle(isSelected ? ButtonStyleSettings.Of(Palette.Of(Tone.Gold)) : ButtonStyleSettings.Off);
        Button.IsInteractable = !isSelected && _isUnlocked;
        if (isSelected && !_wasSelected)
            _highlight.PlayFromStart();
        else if (_wasSelected && !isSelected && _isUnlocked)
            _highlight.PlayReverseFromEnd();
        _wasSelected = isSelected;
        if (isSelected && RoadType is not RoadType.None)
            _roadsManager.RoadTypeSeen(RoadType);
    }

    private void UpdateBadge() => _newBadge.Object.IsActive = RoadType is not RoadType.None && _roadsManager.IsNewRoadType(RoadType);
}
