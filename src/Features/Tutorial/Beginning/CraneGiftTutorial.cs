using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Gives a new player the temporary cranes. The player can't skip it.</summary>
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
