using System.Collections;
using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows plings above a renderer.</summary>
public sealed class PlingManager(Renderer renderer) : Component
{
    /// <summary>Vertical distance between the plings of one batch.</summary>
    private const float PlingOffset = 30;

    private const float SecondsBetween = 0.5f;

    // The plings that were shown last or wait for their turn.
    private readonly List<Pling> _plings = [];
    private Routine? _turns;

    private Vector2 PlingPosition => new(renderer.Bounds.Centre.X, renderer.Bounds.Top);

    /// <summary>Shows a pling; the caller fills in its contents.</summary>
    /// <param name="parent">The overlay layer, or an object of the interface.</param>
    public static T ShowPling<T>(PlingType plingType, SceneObject parent, Vector2 position)
        where T : PlingComponent
    {
        var pling = CreatePling(plingType, parent, position);
        pling.Show();
        return (T)pling.PlingComponent;
    }

    /// <summary>Shows a pling, after those that are just appearing.</summary>
    public T ShowPling<T>(PlingType plingType, SceneObject parent)
        where T : PlingComponent
    {
        var isFirst = _turns is not { IsRunning: true };
        if (isFirst)
            _plings.Clear();
        var pling = CreatePling(plingType, parent, PlingPosition - new Vector2(0, _plings.Count * PlingOffset));
        _plings.Add(pling);
        if (isFirst)
            _turns = StartRoutine(ShowInTurn());
        return (T)pling.PlingComponent;
    }

    public void ShowCurrencyPlings(SceneObject parent, Currency currency, decimal xpMultiplier, Clip? sound = null) =>
        ShowCurrencyPlings(parent, new Currencies(currency), xpMultiplier, sound);

    /// <summary>Shows a pling for each currency, one after the other. They replace those that are still visible.</summary>
    public void ShowCurrencyPlings(SceneObject parent, Currencies currencies, decimal xpMultiplier, Clip? sound = null)
    {
        var gains = currencies.OnlyPositive();
        if (gains.KeyCount == 0)
            return;
        RemovePlings();
        if (sound is { } clip)
            AudioManager.PlayClip(clip);
        foreach (var gain in gains)
            ShowPling<CurrencyPling>(PlingType.Currency, parent).Initialize(gain, gain.ToCurrencyType() is CurrencyType.XP ? xpMultiplier : 1);
    }

    // After quick clicks, several amounts would overlap.
    private void RemovePlings()
    {
        _turns?.Stop();
        foreach (var pling in _plings)
        {
            if (pling.Exists())
                pling.Object.Destroy();
        }
    }

    private static Pling CreatePling(PlingType plingType, SceneObject parent, Vector2 position)
    {
        var pling = new Pling(plingType);
        pling.Object.SetParent(parent);
        pling.Transform.WorldPosition = new Vector3(position, parent.Transform.WorldDepth);
        pling.HideInstant();
        return pling;
    }

    // Plings can be added while the others are shown.
    private IEnumerator ShowInTurn()
    {
        try
        {
            for (var index = 0; index < _plings.Count; index++)
            {
                _plings[index].Show();
                yield return new WaitSeconds(SecondsBetween);
            }
        }
        finally
        {
            // If the object is destroyed before all plings have been shown, the rest would stay for ever.
            foreach (var pling in _plings)
            {
                if (pling.Exists() && !pling.IsVisible)
                    pling.Object.Destroy();
            }
        }
    }
}
