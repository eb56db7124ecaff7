using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Says what the player may touch while a tutorial leads him by the hand.</summary>
public interface IInputFilter;

public interface IBuildingInputFilter : IInputFilter
{
    /// <summary>Whether tiles can be touched although the island is switched off.</summary>
    bool CanInteractWithGrid();

    bool CanInteractWithBuilding(IGridObject gridObject);
}

public interface IRoadBuilderInputFilter : IInputFilter
{
    bool CanInteractWithIndex(GridIndex gridIndex, RoadType roadType);

    /// <summary>Whether the drawn roads may be built, or given up.</summary>
    bool CanApplyChanges();
}

/// <summary>The filters of all tutorials that run. What one of them forbids is forbidden.</summary>
public sealed class InputFilters
{
    private readonly List<IInputFilter> _inputFilters = [];

    public void RegisterInputFilter(IInputFilter inputFilter) => _inputFilters.Add(inputFilter);

    public void DeregisterInputFilter(IInputFilter inputFilter) => _inputFilters.Remove(inputFilter);

    public bool IsInteractionAllowed<T>(Func<T, bool> predicate)
        where T : IInputFilter =>
        IsInteractionAllowed(predicate, out _);

    /// <param name="hasFilter">Whether any filter was asked.</param>
    public bool IsInteractionAllowed<T>(Func<T, bool> predicate, out bool hasFilter)
        where T : IInputFilter
    {
        hasFilter = _inputFilters.Exists(filter => filter is T);
        return _inputFilters.TrueForAll(filter => filter is not T role || predicate(role));
    }
}
