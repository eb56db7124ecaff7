namespace Harborside.Game.World;

/// <summary>The methods with which grid objects add and remove themselves. All other code moves and destroys the objects instead.</summary>
public interface IWritableIsometricGrid
{
    /// <summary>Adds the object, or logs an error if it can't stand there.</summary>
    void AddGridObject(IGridObject gridObject);

    void RemoveGridObject(IGridObject gridObject);
}
