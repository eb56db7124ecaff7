namespace Harborside.Game.UI;

/// <summary>Changes something beside a button when the button is enabled or disabled.</summary>
public abstract class QVBButtonComponent(QVBButton button) : Component
{
    protected override void OnCreated()
    {
        Listen<Action<bool>>(Show, on => button.InteractableChangedEvent += on, on => button.InteractableChangedEvent -= on);
        UpdateComponent();
    }

    /// <summary>Shows the state that the button has itself, without that of its parents.</summary>
    public void UpdateComponent() => Show(button.IsInteractable);

    protected abstract void OnInteractable();

    protected abstract void OnNonInteractable();

    private void Show(bool isInteractable)
    {
        if (isInteractable)
            OnInteractable();
        else
            OnNonInteractable();
    }
}

public sealed class QVBButtonColor(QVBButton button, Graphic image, Colour interactable, Colour nonInteractable) : QVBButtonComponent(button)
{
    protected override void OnInteractable() => image.Colour = interactable;

    protected override void OnNonInteractable() => image.Colour = nonInteractable;
}

public sealed class QVBButtonImage(QVBButton button, Image image, Sprite enabled, Sprite disabled) : QVBButtonComponent(button)
{
    protected override void OnInteractable() => image.Sprite = enabled;

    protected override void OnNonInteractable() => image.Sprite = disabled;
}

/// <summary>Shows a toggle as switched on while its button is disabled, such as the selected one of several.</summary>
public sealed class QVBButtonToggle(QVBButton button, ToggleSpriteSwapper toggle) : QVBButtonComponent(button)
{
    protected override void OnInteractable() => toggle.SetActive(false);

    protected override void OnNonInteractable() => toggle.SetActive(true);
}

/// <summary>Shows another object only while the button can be clicked, or only while it can't.</summary>
public sealed class QVBButtonSceneObject(QVBButton button, SceneObject shown, bool showWhenInteractable = true) : QVBButtonComponent(button)
{
    protected override void OnInteractable() => shown.IsActive = showWhenInteractable;

    protected override void OnNonInteractable() => shown.IsActive = !showWhenInteractable;
}

/// <summary>A picture with one sprite for "on" and one for "off".</summary>
public sealed class ToggleSpriteSwapper(Image image, Sprite on, Sprite off) : Component
{
    public void SetActive(bool active) => image.Sprite = active ? on : off;
}
