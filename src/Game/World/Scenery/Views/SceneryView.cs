using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.World;

/// <summary>Shows a tree or a rock. When the land is cleared, they go one after the other.</summary>
public sealed class SceneryView : GridTileView
{
    private const float MaxRemoveDelaySeconds = 1;

    protected override bool CanHide => false;

    protected internal override void OnGridObjectViewRemoved()
    {
        if (((Scenery)GridObject).RemoveDelay <= 0)
            Leave();
        else
            this.Invoke(Leave, GameRandom.Shared.NextFloat(0, MaxRemoveDelaySeconds));
    }

    private void Leave()
    {
        BuildingParticles.PlayOnce(TownEffects.SceneryDestroy, IsometricGridView.Object, GridObject.Area);
        AudioManager.PlayClip(Clip.SceneryDestroy);
        Object.Destroy();
    }
}
