using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Restricts what the player can do during a step of a tutorial.</summary>
public interface IInputFilter;

public interface IBuildingInputFilter : IInputFilter
{
    /// <summary>Whether the player can use tiles although the input of the island is disabled.</summary>
    bool CanInteractWithGrid();

    bool CanInteractWithBuilding(IGridObject gridObject);
}

public interface IRoadBuilderInputFilter : IInputFilter
{
    bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType);

    /// <summary>Whether the player may apply the drawn roads. They can always cancel them.</summary>
    bool CanApplyChanges();
}

/// <summary>The input filters of all running tutorials. An interaction is allowed only if all filters allow it.</summary>
public sealed class InputFilters
{
    private readonly List<IInputFilter> _inputFilters = [];

    public void RegisterInputFilter(IInputFilter inputFilter) => _inputFilters.Add(inputFilter);

    public void DeregisterInputFilter(IInputFilter inputFilter) => _inputFilters.Remove(inputFilter);

    public bool IsInteractionAllowed<T>(Func<T, bool> predicate)
        where T : IInputFilter =>
        IsInteractionAllowed(predicate, out _);

    /// <param name="hasFilter">Whether there is any filter of this type.</param>
    public bool IsInteractionAllowed<T>(Func<T, bool> predicate, out bool hasFilter)
        where T : IInputFilter
    {
        hasFilter = _inputFilters.Exists(filter => filter is T);
        return _inputFilters.TrueForAll(filter => filter is not T role || predicate(role));
    }
}
