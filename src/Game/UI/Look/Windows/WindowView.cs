namespace Harborside.Game.UI;

/// <summary>White frame, cream sheet, a ribbon with its name, a round red button to leave it.</summary>
public sealed class WindowView : Component
{
    public required PopupHeader Header { get; init; }

    public QVBButton? CloseButton { get; init; }
}
