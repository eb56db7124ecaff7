using System.Collections;
using Harborside.Game.Core;

namespace Harborside.Game.UI;

/// <summary>A burst over a reward, with three bells.</summary>
public sealed class SpawnedRewardParticles : SpawnedParticles
{
    private const int BellCount = 3;
    private const double SecondsBetweenBells = 0.25;

    public override void Play(int? sortingOrder = null)
    {
        base.Play(sortingOrder);
        StartRoutine(Ring());
    }

    private static IEnumerator Ring()
    {
        for (var bell = 0; bell < BellCount; bell++)
        {
            AudioManager.PlayClip(Clip.RewardPling);
            yield return new WaitSeconds(SecondsBetweenBells);
        }
    }
}
