using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// While the popup with the price of an expansion is open, outlines the expansion, darkens everything around it, and moves the popup and the
/// camera so that it is visible beside the popup.
/// </summary>
public sealed class ExpansionSpotlight : Component
{
    // How far the darkness reaches, in tiles.
    private const float Reach = 200;

    // The width that an expansion needs on the screen, in units of the world.
    private const float Width = 900;

    // The distances from the popup to the edge of the screen and to the expansion, together, as a share of the screen's width.
    private const float Margins = 0.07f;

    private const float FadeSeconds = 0.2f, ScrollSeconds = 0.5f;

    private static readonly Shader Light = new("ExpansionSpotlight", """
        uniform vec4 _Strength;
        vec4 paint()
        {
            vec2 corner = abs(vec2(texel.x, 1.0 - texel.y)) - 3.6;
            float away = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - 0.4;
            float soft = fwidth(away);
            float line = smoothstep(0.05 + soft, 0.05, abs(away));
            float glow = 0.32 * smoothstep(0.6, 0.0, abs(away));
            float dark = 0.5 * smoothstep(0.0, 0.5, away);
            vec4 seen = vec4(vec3(0.04, 0.10, 0.24) * dark, dark) + vec4(1.0, 0.78, 0.3, 0.0) * glow;
            return mix(seen, vec4(1.0, 0.92, 0.56, 1.0), line) * _Strength.x;
        }
        """);

    private readonly PopupManagerView _popups;
    private readonly IslandCameraOperatorView _camera;

    // In front of the balloons.
    private readonly MeshRenderer _renderer = new() { SortingLayer = SortingLayer.Interface, SortingOrder = int.MaxValue, Material = new Material(Light) };

    // From 0, which is invisible, to 1.
    private float _strength;

    public ExpansionSpotlight(SceneObject parent, PopupManagerView popups, IslandCameraOperatorView camera)
    {
        (_popups, _camera) = (popups, camera);
        var place = new SceneObject("Spotlight", parent);
        place.Add(_renderer);
        place.Add(this);
        _renderer.IsEnabled = false;
        Listen(OnPopupShown, on => popups.PopupShownEvent += on, on => popups.PopupShownEvent -= on);
    }

    // If the player comes from the world map, the popup opens before the island is visible.
    protected override void OnFirstFrame()
    {
        if (_popups.TopPopup is { } popup)
            OnPopupShown(popup);
    }

    protected override void OnUpdate()
    {
        var strength = _popups.TopPopup is BuyExpansionPopup ? 1 : 0;
        if (_strength == strength)
            return;
        var step = Application.Current.Clock.Delta / FadeSeconds;
        _strength = Math.Clamp(strength, _strength - step, _strength + step);
        _renderer.IsEnabled = _strength > 0;
        _renderer.Material.Set("_Strength", _strength);
    }

    private void OnPopupShown(Popup popup)
    {
        if (popup is not BuyExpansionPopup { Request.Block.GridArea.Center: var centre })
            return;
        _renderer.SetMesh([CreateCorner(-Reach, -Reach), CreateCorner(Reach, -Reach), CreateCorner(Reach, Reach), CreateCorner(-Reach, Reach)]);
        ShowBeside(popup, IsometricProjection.GridPointToLocalPosition(centre));

        Vertex CreateCorner(float u, float v) => new(
            IsometricProjection.GridPointToLocalPosition(new GridPoint(centre.U + u, centre.V + v)), new Vector2(u, v), uint.MaxValue);
    }

    // The popup covers the side towards the island's centre, because the camera has room to move there.
    private void ShowBeside(Popup popup, Vector2 land)
    {
        var isOnLeft = land.X > _camera.CenterPosition.X;
        popup.Object.Get<PopupPlacement>()!.Side = isOnLeft ? 0.05f : 0.95f;
        Application.Current.Canvases.UpdateNow();
        var covered = (popup.Window!.Object.Rect.Rect.Width / popup.Object.Rect.Rect.Width) + Margins;
        var aspect = _camera.CameraToOperate.Aspect;
        var zoom = MathF.Max(_camera.Zoom, Width / (2 * aspect * (1 - covered)));
        var shift = new Vector2(covered * aspect * zoom * (isOnLeft ? -1 : 1), 0);
        _camera.ScrollAndZoom(null, land + shift, null, zoom, ScrollSeconds);
    }
}
