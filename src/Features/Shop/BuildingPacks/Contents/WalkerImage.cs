using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows a walker that a building attracts. The walker plays its animations and turns around.</summary>
public sealed class WalkerImage : Component
{
    private const float RotationSpeed = 90;

    private readonly WalkerProperties _walker;
    private readonly RoadAgentAssetSettings _looks;
    private readonly Image _image;
    private readonly float _height;
    private RoadAgentBehaviourSettings.State? _state;
    private double _nextStateChangeTime;
    private float _rotation, _animationFrame;

    private WalkerImage(WalkerProperties walker, float width, float height)
    {
        (_walker, _looks) = (walker, RoadAgentsAssetCollection.GetAsset(walker));
        _image = Build.Picture(null, width, height);
        _image.Object.Rect.Pivot = new Vector2(0.5f, 0);
        if (_looks.GetRandomColorScheme(out var scheme))
            _image.Material = scheme.Material;
        _height = _looks.GetAnimationDefinition(null).FirstPictures.First().Size.Y;
        EnterState(walker.Behaviour.GetRandomState());
        OnUpdate();
        _image.Object.Add(this);
    }

    /// <param name="edges">Margins around the walker, because people are small compared to buildings.</param>
    public static Image Create(WalkerProperties walker, float width, float height, Insets edges) =>
        Build.Picture(null, width, height).Lay(new WalkerImage(walker, width, height)._image, edges);

    protected override void OnUpdate()
    {
        var clock = Application.Current.Clock;
        if (_walker.Behaviour.HasMultipleStates && clock.RealTime >= _nextStateChangeTime)
            EnterState(_walker.Behaviour.GetNextState(_state!));
        var look = _looks.GetAnimationDefinition(_state);
        _rotation = (_rotation + (RotationSpeed * clock.Delta)) % 360;
        _animationFrame += look.GetPicturesPerSecond(_walker.Speed * (_state?.SpeedFactor ?? 1)) * clock.Delta;
        _image.Sprite = look.GetDirectionalSprite(_rotation, _animationFrame).Picture;

        // Keeps the proportions when the walker is less high than usual, for example while sitting.
        _image.Transform.Scale = new Vector2(MathF.Min(1, _image.Sprite.Size.Y / _height));
    }

    private void EnterState(RoadAgentBehaviourSettings.State? state)
    {
        _state = state;
        _nextStateChangeTime = Application.Current.Clock.RealTime + (state?.Duration.PickRandom() ?? 0);
    }
}
