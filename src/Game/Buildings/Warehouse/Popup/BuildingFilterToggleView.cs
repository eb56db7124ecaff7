using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A button for one option of the filter or the sorting. Golden while the option is selected.</summary>
public sealed class BuildingFilterToggleView : Component
{
    private readonly Func<IBuildingFilter, bool> _isSelected, _isClickable;
    private IBuildingFilter? _filter;

    /// <param name="isClickable">Whether any buildings would be shown with this option.</param>
    /// <param name="choose">Receives whether the option was selected before the click.</param>
    public BuildingFilterToggleView(
        UIText name, Func<IBuildingFilter, bool> isSelected, Func<IBuildingFilter, bool> isClickable, Action<IBuildingFilter, bool> choose)
    {
        Button = Build.SmallButton(name).Align(CrossAlignment.Fill);
        _isSelected = isSelected;
        _isClickable = isClickable;
        Button.IsSwitch = true;
        Button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ToggleClick);
            if (_filter != null)
                choose(_filter, isSelected(_filter));
        };
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>Updates the button to the state of the filter.</summary>
    public void Refresh(IBuildingFilter filter)
    {
        _filter = filter;
        var isSelected = _isSelected(filter);
        Object.IsActive = isSelected || _isClickable(filter);
        Button.SetInteractableStyle(isSelected ? ButtonStyleType.RectangleSmall_Gold : ButtonStyleType.RectangleSmall_Blue);
    }
}
