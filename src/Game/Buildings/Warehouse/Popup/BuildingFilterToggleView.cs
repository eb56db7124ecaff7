using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>One thing by which the warehouse can be searched or sorted: golden while it is chosen.</summary>
public sealed class BuildingFilterToggleView : Component
{
    private IBuildingFilter? _filter;

    public required QVBButton Button { get; init; }

    public required Func<IBuildingFilter, bool> IsSelected { get; init; }

    /// <summary>Whether choosing it would still show something.</summary>
    public required Func<IBuildingFilter, bool> IsClickable { get; init; }

    /// <summary>Gets whether it was chosen before.</summary>
    public required Action<IBuildingFilter, bool> Choose { get; init; }

    public static BuildingFilterToggleView Create(
        UIText name, Func<IBuildingFilter, bool> isSelected, Func<IBuildingFilter, bool> isClickable, Action<IBuildingFilter, bool> choose)
    {
        var button = Build.Little(name).Stand(Stand.Fill);
        var view = button.Object.Add(new BuildingFilterToggleView
        {
            Button = button,
            IsSelected = isSelected,
            IsClickable = isClickable,
            Choose = choose,
        });
        button.Clicked += view.OnClicked;
        return view;
    }

    /// <summary>Shows how the filter is set.</summary>
    public void Refresh(IBuildingFilter filter)
    {
        _filter = filter;
        var isSelected = IsSelected(filter);
        Object.IsActive = isSelected || IsClickable(filter);
        Button.SetInteractableStyle(isSelected ? ButtonStyleType.RectangleSmall_Gold : ButtonStyleType.RectangleSmall_Blue);
    }

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ToggleClick);
        if (_filter != null)
            Choose(_filter, IsSelected(_filter));
    }
}
