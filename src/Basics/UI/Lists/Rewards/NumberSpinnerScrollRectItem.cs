namespace Harborside.Game.UI;

/// <summary>A number in a list of which the player chooses one. It is there from the start.</summary>
public sealed class NumberSpinnerScrollRectItem : RewardScrollRectItemBase
{
    public NumberSpinnerScrollRectItem(int value)
    {
        Value = value;
        Build.Heading(new UIText(Localization.Integer(value))).Middle().Object.Add(this);
    }

    public int Value { get; }

    public override bool IsAnimating => false;

    public override void AnimateIn()
    {
    }

    public override void ResetAnimation(bool resetToEnd)
    {
    }
}
