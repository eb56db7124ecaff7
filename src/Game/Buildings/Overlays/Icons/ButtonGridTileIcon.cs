namespace Harborside.Game.Buildings;

/// <summary>A balloon that can be tapped.</summary>
public class ButtonGridTileIcon : GridTileIcon
{
    private Action? _onClicked;

    public required Button Button { get; init; }

    /// <param name="onClicked">Without it the icon is only there to be seen.</param>
    public void Initialize(Action? onClicked)
    {
        _onClicked = onClicked;
        Button.IsInteractable = onClicked != null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Button.Clicked += OnClicked;
    }

    protected virtual void OnClicked() => _onClicked?.Invoke();
}
