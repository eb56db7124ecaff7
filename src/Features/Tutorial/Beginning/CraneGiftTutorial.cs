using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Hands over the cranes that a new player is lent. Nobody can refuse them.</summary>
[Tutorial(TutorialType.CraneGift)]
public sealed class CraneGiftTutorial(TutorialDependencies dependencies) : TextTutorial<CraneGiftTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        GiftText = 1,
    }

    public override bool CanQuit => false;

    protected override bool HasNothingToTeach => !Game.StartingCurrenciesManager.HasPendingTemporaryCraneGift;

    public override void TextDismissed()
    {
        Game.StartingCurrenciesManager.EarnTemporaryCraneGift();
        Finish();
    }
}
