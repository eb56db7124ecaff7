using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>One fire in the score: a flame that shrinks as the fire does, and a tick when it is out.</summary>
public sealed class BurningBuildingsScoreItemView : Component
{
    private static readonly Colour Ashes = Colour.Hex(0x0C1E44, 0.55f);

    private readonly BurningBuildingProgressor _fire;
    private readonly Image _flame = Build.Icon("flame", 58), _tick = Build.Icon("done", 44);

    public BurningBuildingsScoreItemView(BurningBuildingProgressor fire)
    {
        _fire = fire;
        var ashes = Build.Icon("flame", 58);
        ashes.Colour = Ashes;
        Listen(Update, on => fire.ProgressChangedEvent += on, on => fire.ProgressChangedEvent -= on);
        Update();
        ashes.With(_flame, 0.5f, 0.5f).With(_tick, 0.5f, 0.55f).Object.Add(this);
    }

    private void Update()
    {
        _flame.FillAmount = 1 - _fire.CompletionPercentage;
        _tick.Object.IsActive = _fire.IsCompleted;
    }
}
