using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>How many of the postcards on a friend's island the guest has taken. Who has never taken any is told what they are for.</summary>
public sealed class VisitingCollectedView : Component
{
    // The clouds open first.
    private const float ExplainAfter = 2.5f;

    private const float HintWidth = 600, HintSeconds = 12;

    private readonly GameStage _stage;
    private readonly FriendBuildingsManager _friendBuildings;
    private readonly Sign _counter = HoverNote.On(Build.Counter("postcard", width: 170, getsMore: false), "visit_postcards");
    private HUDHint? _hint;

    public VisitingCollectedView(GameStage stage)
    {
        var friendBuildings = stage.Game.Get<FriendBuildingsManager>();
        (_stage, _friendBuildings) = (stage, friendBuildings);
        Listen(Show, on => friendBuildings.InteractedWithBuildingEvent += on, on => friendBuildings.InteractedWithBuildingEvent -= on);
        Show();
        _counter.Object.Add(this);
    }

    protected override void OnEnabled()
    {
        if (!_friendBuildings.HasEverCollected)
            this.Invoke(Explain, ExplainAfter);
    }

    protected override void OnDisabled() => this.CancelInvoke(Explain);

    private void Show()
    {
        var (collected, total) = _stage.Game.IslandsManager.CurrentIsland is VisitingIsland island ? _friendBuildings.CountFriendPoints(island) : default;
        _counter.Object.IsActive = total > 0;
        _counter.Words!.LocalizedString = Localization.Format("{0}/{1}", Localization.Integer(collected), Localization.Integer(total));
        _hint?.Hide();
    }

    private void Explain()
    {
        if (HUDHint.IsAnyOpen || _stage.Game.PopupManager.IsShowingPopup)
            return;

        // In the middle of the screen the hint can't hide it.
        if (_stage.Game.IslandsManager.CurrentIsland is VisitingIsland island && _friendBuildings.FindGift(island) is { } gift)
            island.CameraOperator.ScrollTo(gift.Area.Center);
        _hint = new HUDHint(this, Build.Strong("visit_postcards").Wrapped().Wide(HintWidth), HintSeconds);
        _hint.Open(isPassing: true);
    }
}
