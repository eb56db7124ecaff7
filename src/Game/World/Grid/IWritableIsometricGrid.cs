namespace Harborside.Game.World;

/// <summary>How grid objects enter and leave a grid by themselves. Everybody else moves and destroys the objects.</summary>
public interface IWritableIsometricGrid
{
    /// <summary>Refuses, with a log line, what can't stand there.</summary>
    void AddGridObject(IGridObject gridObject);

    void RemoveGridObject(IGridObject gridObject);
}
