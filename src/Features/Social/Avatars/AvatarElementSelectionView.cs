using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A portrait or background to choose from, with a lock until it is unlocked, and a tick while it is selected.</summary>
public sealed class AvatarElementSelectionView<TAvatarElement> : Component
    where TAvatarElement : class, IAvatarElement
{
    private const float MarkSize = 48;

    private readonly Image _lock = Build.Icon("lock", MarkSize), _checkmark = Build.Icon("done", MarkSize);
    private readonly QVBButton _button;
    private Action<TAvatarElement>? _onItemSelected;
    private bool _isSelected;

    public AvatarElementSelectionView(float size, float pictureSize)
    {
        Picture = new AvatarView(pictureSize);
        _button = Build.Pressable(Tone.Blue, Picture, 0, size).With(_lock, 0.86f, 0.80f).With(_checkmark, 0.86f, 0.80f);
        _button.Clicked += SelectItem;
        _button.Object.Add(this);
    }

    public AvatarView Picture { get; }

    public TAvatarElement AvatarElement { get; private set; } = null!;

    /// <param name="onItemSelected">Called after a click.</param>
    public void Initialize(TAvatarElement element, Action<TAvatarElement> onItemSelected)
    {
        (AvatarElement, _onItemSelected) = (element, onItemSelected);
        Listen(UpdateVisuals, on => element.StateChangedEvent += on, on => element.StateChangedEvent -= on);
    }

    public void SetSelected(bool isSelected)
    {
        _isSelected = isSelected;
        UpdateVisuals();
    }

    public void SelectItem() => _onItemSelected?.Invoke(AvatarElement);

    private void UpdateVisuals()
    {
        _button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(_isSelected ? Tone.Gold : Tone.Blue)));
        (_lock.Object.IsActive, _checkmark.Object.IsActive) = (!AvatarElement.IsUnlocked, AvatarElement.IsUnlocked && _isSelected);
    }
}
