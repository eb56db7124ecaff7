using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Shows how many stolen clock hands are missing, and how many are back.</summary>
public sealed class CatchingCrooksPopupScoreView : BaseScoreView<CatchingCrooksPopupScoreItemView>
{
    private int _caught, _returned;

    /// <summary>Returns the place for the next hand, which is on its way.</summary>
    public CatchingCrooksPopupScoreItemView Reserve() => Items[_caught++];

    /// <summary>Fills in a hand that has arrived.</summary>
    public void Return()
    {
        _returned++;
        UpdateScore();
    }

    protected override float GetCurrentScore() => _returned;
}

public sealed class CatchingCrooksPopupScoreItemView : BaseScoreViewItem
{
    public const float HandSize = 62;

    private static readonly Colour CaughtColour = Colour.Hex(0xFFD84A);

    private readonly Image _hand = Build.Icon("minuteHand", HandSize), _tick = Build.Icon("done", 34);

    public CatchingCrooksPopupScoreItemView() => _hand.With(_tick, 0.85f, 0.2f).Object.Add(this);

    public override void SetState(bool scored, float incrementalProgress) =>
        (_hand.Colour, _tick.Object.IsActive) = (scored ? CaughtColour : Colour.White, scored);
}
