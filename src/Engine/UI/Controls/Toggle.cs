namespace Harborside.Engine;

/// <summary>A button that is either on or off. A click switches it.</summary>
public class Toggle : Button
{
    public Toggle() => IsSwitch = true;

    public override bool HasUse => true;

    public bool IsOn { get; set; }

    protected override void OnClicked() => IsOn = !IsOn;
}
