using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The view of a person, car or boat on a road. Updates the agent each frame, and fades out when the agent leaves.</summary>
public sealed class RoadAgentView : GridObjectBaseView, IPointerClick
{
    private const float RemoveAnimationTime = 2;

    private readonly RoadAgent _agent;
    private readonly RoadAgentAssetSettings _animations;
    private float _animationTime;
    private float _timeSinceRemoval = -1;

    public RoadAgentView(SceneObject grid, RoadAgent agent)
    {
        (_agent, _animations) = (agent, RoadAgentsAssetCollection.GetAsset(agent.WalkerProperties));
        var root = new SceneObject($"RoadAgent_{agent.WalkerProperties.BaseKey}") { Layer = agent.InteractionLayerName };
        RendererGroup = new GridObjectRendererGroup(root);
        RendererGroup.ShadowRenderer.SortingLayer = SortingLayer.MovingShadows;
        if (_animations.GetRandomColorScheme(out var scheme))
            RendererGroup.SetColorScheme(scheme);
        Collider = root.Add(new BoxCollider { Area = default });
        root.Add(this);
        Listen<Action<RoadAgent>>(_ => Leave(), on => agent.RemovedEvent += on, on => agent.RemovedEvent -= on);
        Listen(OnClickableChanged, on => agent.ClickableChangedEvent += on, on => agent.ClickableChangedEvent -= on);
        OnClickableChanged();
        Show();
        root.SetParent(grid);
    }

    public BoxCollider Collider { get; }

    /// <summary>By how much the clickable area extends beyond the picture.</summary>
    public float ClickMargin { get; set; }

    /// <summary>The picture above which plings appear.</summary>
    public SpriteRenderer MainRenderer => RendererGroup!.MainRenderer;

    public void SetColorSchemeIndex(int index)
    {
        if (_animations.GetColorScheme(index, out var scheme))
            RendererGroup!.SetColorScheme(scheme);
    }

    public void SetAlpha(float alpha) => RendererGroup!.SetAlpha(alpha);

    public void RemoveNow() => Object.Destroy();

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
        var animation = _animations.GetAnimationDefinition(_agent.CurrentBehaviourState);
        _animationTime += animation.GetPicturesPerSecond(_agent.Speed) * Application.Current.Clock.Delta;
        (MainRenderer.Sprite, RendererGroup!.ShadowRenderer.Sprite) = animation.GetDirectionalSprite(_agent.Angle, _animationTime);
        RendererGroup.SetHidden(!_agent.IsVisible);
        UpdatePosition(_agent.Position);
        if (Collider.IsEnabled)
            Collider.Area = MainRenderer.Sprite.Bounds.Grow(ClickMargin);
    }

    private void Fade()
    {
        _timeSinceRemoval += Application.Current.Clock.Delta;
        if (_timeSinceRemoval >= RemoveAnimationTime)
            RemoveNow();
        else
            SetAlpha(1 - (_timeSinceRemoval / RemoveAnimationTime));
    }

    private void Leave()
    {
        if (IsLive)
            _timeSinceRemoval = Math.Max(_timeSinceRemoval, 0);
        else
            RemoveNow();
    }

    private void OnClickableChanged() => Collider.IsEnabled = _agent.IsClickable;
}
