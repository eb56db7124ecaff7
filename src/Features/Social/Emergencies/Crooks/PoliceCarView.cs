using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>What the constable's car has beyond others: a lamp, and a siren that doesn't want to disturb anybody.</summary>
public sealed class PoliceCarView : Component, IRoadAgentExtras<PoliceCar>
{
    private const float SirenVolume = 0.1f;

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager) => view.Object.Add(new PoliceCarView());

    protected override void OnCreated() => AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren, SirenVolume);

    protected override void OnDestroyed() => AudioManager.StopLoopingClip(Clip.CatchingCrooksSiren);
}
