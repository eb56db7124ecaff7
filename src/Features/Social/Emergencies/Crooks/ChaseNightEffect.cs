using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Dusk lies over the town. Only round the thieves and the constable one sees all colours, also through houses.</summary>
public sealed class ChaseNightEffect : WeatherVeil
{
    private const int MostLights = 12;
    private const float FadeTime = 0.8f, Radius = 120, CarRadius = 170;

    private static readonly string[] LightNames = [.. Enumerable.Range(0, MostLights).Select(number => $"_Lights[{number}]")];

    private static readonly Shader Dusk = new("Dusk", $$"""
        uniform vec4 _Lights[{{MostLights}}];
        vec4 paint()
        {
            float dark = 1.0;
            for (int number = 0; number < {{MostLights}}; number++)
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

    /// <summary>Whether it is still wanted. It fades before it goes.</summary>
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
        while (count < MostLights)
            Material.Set(LightNames[count++], default(Colour));
    }

    private void Light(RoadAgent agent, float radius, ref int count)
    {
        // Whoever has left the roads leaves them dark.
        if (count == MostLights || agent.Path == null)
            return;
        var place = _grid.GridPointToWorldPosition(agent.Position) + new Vector2(0, IsometricProjection.ElementSize.Y + 30);
        Material.Set(LightNames[count++], new Colour(place.X, place.Y, radius));
    }
}
