namespace Harborside.Engine;

/// <summary>A button that is either on or off. A click switches it.</summary>
public class Toggle : Button
{
    public event Action<bool>? Changed;

    public override bool HasUse => true;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnChanged();
            Changed?.Invoke(value);
        }
    }

    protected override void OnClicked() => IsOn = !IsOn;

    protected virtual void OnChanged()
    {
    }
}
