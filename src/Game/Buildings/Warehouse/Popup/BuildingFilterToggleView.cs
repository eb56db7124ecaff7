using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>One thing by which the warehouse can be searched or sorted: golden while it is chosen.</summary>
public sealed class BuildingFilterToggleView : Component
{
    private readonly Func<IBuildingFilter, bool> _isSelected, _isClickable;
    private IBuildingFilter? _filter;

    /// <param name="isClickable">Whether choosing it would still show something.</param>
    /// <param name="choose">Gets whether it was chosen before.</param>
    public BuildingFilterToggleView(
        UIText name, Func<IBuildingFilter, bool> isSelected, Func<IBuildingFilter, bool> isClickable, Action<IBuildingFilter, bool> choose)
    {
        (Button, _isSelected, _isClickable) = (Build.SmallButton(name).Align(CrossAlignment.Fill), isSelected, isClickable);
        Button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ToggleClick);
            if (_filter != null)
                choose(_filter, isSelected(_filter));
        };
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    /// <summary>Shows how the filter is set.</summary>
    public void Refresh(IBuildingFilter filter)
    {
        _filter = filter;
        var isSelected = _isSelected(filter);
        Object.IsActive = isSelected || _isClickable(filter);
        Button.SetInteractableStyle(isSelected ? ButtonStyleType.RectangleSmall_Gold : ButtonStyleType.RectangleSmall_Blue);
    }
}
