using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Somebody who comes to live with a building. He walks on the spot and turns round, to be seen from all sides.</summary>
public sealed class WalkerImage : Component
{
    private const float RotationSpeed = 90;

    private readonly IReadOnlyList<Sprite>[] _sides;
    private readonly float _pace;
    private readonly Image _image;
    private float _time;

    private WalkerImage(WalkerProperties walker, float width, float height)
    {
        (_sides, _pace) = (RoadAgentView.GetSides(walker.BaseKey), walker.Speed / RoadAgentView.StrideLength);
        _image = Build.Picture(_sides[0][0], width, height);
        _image.Object.Add(this);
    }

    public static Image Create(WalkerProperties walker, float width, float height) => new WalkerImage(walker, width, height)._image;

    protected override void OnUpdate()
    {
        _time += Application.Current.Clock.Delta;
        var frames = _sides[(int)(_time * RotationSpeed / 360 * _sides.Length) % _sides.Length];
        _image.Sprite = frames[(int)(_time * _pace * frames.Count) % frames.Count];
    }
}
