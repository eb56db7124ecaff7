using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Shows how many fires are out.</summary>
public sealed class BurningBuildingsScoreView : BaseScoreView<BurningBuildingsScoreItemView>
{
    private BurningBuildingsEvent? _emergency;

    public void Initialize(BurningBuildingsEvent emergency)
    {
        Deinitialize();
        _emergency = emergency;
        foreach (var fire in emergency.Fires)
            Listen(UpdateScore, on => fire.ProgressChangedEvent += on, on => fire.ProgressChangedEvent -= on);
        Initialize(emergency.Fires.Count);
    }

    protected override float GetCurrentScore() => _emergency!.GetTotalCompletionPercentage();
}

/// <summary>A flame that shrinks as a fire does, and a tick when it is out.</summary>
public sealed class BurningBuildingsScoreItemView : BaseScoreViewItem
{
    private static readonly Colour Ashes = Colour.Hex(0x0C1E44, 0.55f);

    private readonly Image _flame = Build.Icon("flame", 58), _tick = Build.Icon("done", 44);

    public BurningBuildingsScoreItemView()
    {
        var ashes = Build.Icon("flame", 58);
        ashes.Colour = Ashes;
        ashes.With(_flame, 0.5f, 0.5f).With(_tick, 0.5f, 0.55f).Object.Add(this);
    }

    public override void SetState(bool scored, float incrementalProgress) =>
        (_flame.FillAmount, _tick.Object.IsActive) = (1 - incrementalProgress, scored);
}
