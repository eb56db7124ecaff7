using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>One of the people, cars and boats on the roads. It moves the agent on, turns with it, and fades when it leaves.</summary>
public sealed class RoadAgentView : GridObjectBaseView, IPointerClick
{
    private const float RemoveAnimationTime = 2;

    private readonly RoadAgent _agent;
    private readonly RoadAgentAssetSettings _looks;
    private float _picturesSeen;
    private float _timeSinceRemoval = -1;

    public RoadAgentView(SceneObject grid, RoadAgent agent)
    {
        (_agent, _looks) = (agent, new RoadAgentAssetSettings(agent.WalkerProperties));
        var root = new SceneObject($"RoadAgent_{agent.WalkerProperties.BaseKey}") { Layer = agent.InteractionLayerName };
        RendererGroup = GridObjectRendererGroup.Create(root);
        RendererGroup.ShadowRenderer.SortingLayer = SortingLayer.MovingShadows;
        Collider = root.Add(new BoxCollider { Area = default });
        root.Add(this);
        Listen<Action<RoadAgent>>(_ => Leave(), on => agent.RemovedEvent += on, on => agent.RemovedEvent -= on);
        Listen(OnClickableChanged, on => agent.ClickableChangedEvent += on, on => agent.ClickableChangedEvent -= on);
        OnClickableChanged();
        Show();
        root.SetParent(grid);
    }

    public BoxCollider Collider { get; }

    /// <summary>How far beside it a finger still means it.</summary>
    public float Grip { get; set; }

    /// <summary>What rises from it begins here.</summary>
    public SpriteRenderer MainRenderer => RendererGroup!.MainRenderer;

    void IPointerClick.OnPointerClick(Pointer pointer) => _agent.OnClicked();

    protected override void OnUpdate()
    {
        if (_timeSinceRemoval >= 0)
        {
            Fade();
            return;
        }
        _agent.Update();
        if (_timeSinceRemoval < 0)
            Show();
    }

    private void Show()
    {
        var look = _looks.GetAnimationDefinition(_agent.CurrentBehaviourState);
        _picturesSeen += look.GetPicturesPerSecond(_agent.Speed) * Application.Current.Clock.Delta;
        (MainRenderer.Sprite, RendererGroup!.ShadowRenderer.Sprite) = look.GetDirectionalSprite(_agent.Angle, _picturesSeen);
        RendererGroup.SetHidden(!_agent.IsVisible);
        UpdatePosition(_agent.Position);
        if (Collider.IsEnabled)
            Collider.Area = MainRenderer.Sprite.Bounds.Grow(Grip);
    }

    private void Fade()
    {
        _timeSinceRemoval += Application.Current.Clock.Delta;
        if (_timeSinceRemoval >= RemoveAnimationTime)
            Object.Destroy();
        else
            RendererGroup!.SetAlpha(1 - (_timeSinceRemoval / RemoveAnimationTime));
    }

    private void Leave()
    {
        if (IsLive && _agent.ShouldPlayRemoveAnimation)
            _timeSinceRemoval = Math.Max(_timeSinceRemoval, 0);
        else
            Object.Destroy();
    }

    private void OnClickableChanged() => Collider.IsEnabled = _agent.IsClickable;
}
