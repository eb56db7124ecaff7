namespace Harborside.Game.Popups;

/// <summary>The ways to close a popup besides its close button.</summary>
[Flags]
public enum PopupDismissableType
{
    All = -1,
    None = 0,
    ModalBackground = 1,
    BackButton = 2,
}
