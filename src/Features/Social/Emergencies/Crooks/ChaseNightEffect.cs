using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Darkens the town, except in a circle around each thief and the police car.</summary>
public sealed class ChaseNightEffect : WeatherVeil
{
    private const int MaxLights = 12;
    private const float FadeTime = 0.8f, Radius = 120, CarRadius = 170;

    private static readonly string[] LightNames = [.. Enumerable.Range(0, MaxLights).Select(number => $"_Lights[{number}]")];

    private static readonly Shader Dusk = new("Dusk", $$"""
        uniform vec4 _Lights[{{MaxLights}}];
        vec4 paint()
        {
            float dark = 1.0;
            for (int number = 0; number < {{MaxLights}}; number++)
            {
                vec4 light = _Lights[number];
                vec2 away = (place - light.xy) * vec2(1.0, 1.35);
                dark *= light.z > 0.0 ? smoothstep(0.45, 1.0, length(away) / light.z) : 1.0;
            }
            return vec4(vec3(0.05, 0.07, 0.25) * dark, 0.52 * dark) * tint.a;
        }
        """);

    private readonly CatchingCrooksEvent _emergency;
    private readonly IsometricGridView _grid;

    public ChaseNightEffect(CatchingCrooksEvent emergency, BaseIslandView island)
        : base(island.CameraOperatorView.CameraToOperate, Dusk, Colour.White)
    {
        (_emergency, _grid) = (emergency, island.IsometricGridView);
        new SceneObject("Night", island.Object).Add(this);
    }

    /// <summary>Whether the effect fades out; then it destroys itself.</summary>
    public bool IsOver { get; set; }

    protected override void OnLateUpdate()
    {
        var step = Application.Current.Clock.Delta / FadeTime;
        Strength = Math.Clamp(Strength + (IsOver ? -step : step), 0, 1);
        if (IsOver && Strength == 0)
        {
            Object.Destroy();
            return;
        }
        var count = 0;
        if (_emergency.PoliceCar is { } car)
            Light(car, CarRadius, ref count);
        foreach (var robber in _emergency.SpawnedRobbers)
            Light(robber, Radius, ref count);
        while (count < MaxLights)
            Material.Set(LightNames[count++], default(Colour));
    }

    private void Light(RoadAgent agent, float radius, ref int count)
    {
        // Agents without a path have left the road.
        if (count == MaxLights || agent.Path == null)
            return;
        var place = _grid.GridPointToWorldPosition(agent.Position) + new Vector2(0, IsometricGridView.ElementSize.Y + 30);
        Material.Set(LightNames[count++], new Colour(place.X, place.Y, radius));
    }
}
