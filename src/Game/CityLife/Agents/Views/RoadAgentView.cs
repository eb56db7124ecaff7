using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>One of the people, cars and boats on the roads. It moves the agent on, turns with it, and fades when it leaves.</summary>
public sealed class RoadAgentView : GridObjectBaseView, IPointerClick
{
    /// <summary>How far the drawn steps carry a person, in tiles: at any other pace the feet slide.</summary>
    public const float StrideLength = 0.22f;

    private const float RemoveAnimationTime = 2;

    private static readonly string[] Sides = ["sw", "nw", "ne", "se"];

    private readonly RoadAgent _agent;
    private readonly IReadOnlyList<Sprite>[] _pictures, _shadows;
    private float _distance;
    private float _timeSinceRemoval = -1;

    public RoadAgentView(SceneObject grid, RoadAgent agent)
    {
        var key = agent.WalkerProperties.BaseKey;
        (_agent, _pictures, _shadows) = (agent, GetSides(key), GetSides(key, "-shadow"));
        var root = new SceneObject($"RoadAgent_{key}") { Layer = agent.InteractionLayerName };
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

    /// <summary>All pictures in which somebody may be seen, from all sides.</summary>
    public static IEnumerable<Sprite> GetPictures(string key) =>
        GetSides(key).Concat(GetSides(key, "-shadow")).Select(static frames => frames[0]);

    /// <summary>The steps as seen from each quarter of the way round.</summary>
    public static IReadOnlyList<Sprite>[] GetSides(string key, string suffix = "") =>
        [.. Sides.Select(side => Resources.Pictures.GetFrames($"{key}-{side}{suffix}"))];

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
        if (!_agent.IsResting)
            _distance += _agent.Speed * Application.Current.Clock.Delta;
        var side = Math.Min((int)(_agent.Angle / 90), Sides.Length - 1);
        var frames = _pictures[side];
        var frame = (int)(_distance / StrideLength * frames.Count) % frames.Count;
        MainRenderer.Sprite = frames[frame];
        RendererGroup!.ShadowRenderer.Sprite = _shadows[side][frame];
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
