using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>One of the people, cars and boats on the roads. It moves the agent on, turns with it, and fades when it leaves.</summary>
public sealed class RoadAgentView(RoadAgent agent) : GridObjectBaseView, IPointerClick
{
    private const float RemoveAnimationTime = 2;

    // How far the drawn steps carry a person, in tiles: at any other pace the feet slide.
    private const float StrideLength = 0.22f;

    private static readonly string[] Sides = ["sw", "nw", "ne", "se"];

    private readonly IReadOnlyList<Sprite>[] _pictures = GetPictures(agent.WalkerProperties.BaseKey, "");
    private readonly IReadOnlyList<Sprite>[] _shadows = GetPictures(agent.WalkerProperties.BaseKey, "-shadow");
    private float _distance;
    private float _timeSinceRemoval = -1;

    public required BoxCollider Collider { get; init; }

    /// <summary>How far beside it a finger still means it.</summary>
    public float Grip { get; set; }

    /// <summary>What rises from it begins here.</summary>
    public SpriteRenderer MainRenderer => RendererGroup!.MainRenderer;

    public static RoadAgentView Create(SceneObject grid, RoadAgent agent)
    {
        var root = new SceneObject($"RoadAgent_{agent.WalkerProperties.BaseKey}", grid) { Layer = agent.InteractionLayerName };
        var view = new RoadAgentView(agent)
        {
            RendererGroup = GridObjectRendererGroup.Create(root),
            Collider = root.Add(new BoxCollider { Area = default, IsEnabled = false }),
        };
        return root.Add(view);
    }

    void IPointerClick.OnPointerClick(Pointer pointer) => agent.OnClicked();

    protected override void OnCreated()
    {
        agent.RemovedEvent += OnRemoved;
        agent.ClickableChangedEvent += OnClickableChanged;
        OnClickableChanged();
        Show();
    }

    protected override void OnUpdate()
    {
        if (_timeSinceRemoval >= 0)
        {
            Fade();
            return;
        }
        agent.Update();
        if (_timeSinceRemoval < 0)
            Show();
    }

    protected override void OnDestroyed()
    {
        agent.RemovedEvent -= OnRemoved;
        agent.ClickableChangedEvent -= OnClickableChanged;
    }

    private static IReadOnlyList<Sprite>[] GetPictures(string key, string suffix) =>
        [.. Sides.Select(side => Resources.Pictures.GetFrames($"{key}-{side}{suffix}"))];

    private void Show()
    {
        if (!agent.IsResting)
            _distance += agent.WalkerProperties.Speed * Application.Current.Clock.Delta;
        var side = Math.Min((int)(agent.Angle / 90), Sides.Length - 1);
        var frames = _pictures[side];
        var frame = (int)(_distance / StrideLength * frames.Count) % frames.Count;
        MainRenderer.Sprite = frames[frame];
        RendererGroup!.ShadowRenderer.Sprite = _shadows[side][frame];
        RendererGroup.SetHidden(!agent.IsVisible);
        UpdatePosition(agent.Position);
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

    private void OnRemoved(RoadAgent removed)
    {
        if (IsLive && agent.ShouldPlayRemoveAnimation)
            _timeSinceRemoval = Math.Max(_timeSinceRemoval, 0);
        else
            Object.Destroy();
    }

    private void OnClickableChanged() => Collider.IsEnabled = agent.IsClickable;
}
