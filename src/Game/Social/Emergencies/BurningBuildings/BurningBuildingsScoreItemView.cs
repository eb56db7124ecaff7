using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>One fire in the score: a flame that gets lower, then a tick.</summary>
public sealed class BurningBuildingsScoreItemView : Component
{
    private static readonly Colour Ashes = Colour.Hex(0x0C1E44, 0.55f);

    private BurningBuildingProgressor _fire = null!;

    public required Image Flame { get; init; }

    public required SceneObject Checkmark { get; init; }

    public static BurningBuildingsScoreItemView Create(BurningBuildingProgressor fire)
    {
        var (ashes, flame, mark) = (Build.Icon("flame", 58), Build.Icon("flame", 58), Build.Icon("done", 44));
        ashes.Colour = Ashes;
        (flame.Type, flame.FillDirection) = (ImageType.Filled, FillDirection.BottomToTop);
        return ashes.With(flame, 0.5f, 0.5f).With(mark, 0.5f, 0.55f).Object
            .Add(new BurningBuildingsScoreItemView { _fire = fire, Flame = flame, Checkmark = mark.Object });
    }

    protected override void OnCreated()
    {
        _fire.ProgressChangedEvent += Update;
        Update();
    }

    protected override void OnDestroyed() => _fire.ProgressChangedEvent -= Update;

    private void Update()
    {
        Flame.FillAmount = 1 - _fire.CompletionPercentage;
        Checkmark.IsActive = _fire.IsCompleted;
    }
}
