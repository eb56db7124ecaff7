using System.Collections;
using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Lets plings rise from a picture in the world.</summary>
public sealed class PlingManager(Renderer renderer) : Component
{
    /// <summary>How far those of one batch stand below each other.</summary>
    private const float PlingOffset = 30;

    private const float SecondsBetween = 0.5f;

    private List<Pling> _last = [];

    private Vector2 PlingPosition => new(renderer.Bounds.Centre.X, renderer.Bounds.Top);

    /// <summary>Shows a pling; the caller fills in its contents.</summary>
    /// <param name="parent">The overlays, or a place of the interface.</param>
    public static T ShowPling<T>(PlingType plingType, SceneObject parent, Vector2 position)
        where T : PlingComponent
    {
        var pling = CreatePling(plingType, parent, position);
        pling.Show();
        return (T)pling.PlingComponent;
    }

    public T ShowPling<T>(PlingType plingType, SceneObject parent)
        where T : PlingComponent =>
        ShowPling<T>(plingType, parent, PlingPosition);

    public void ShowCurrencyPlings(SceneObject parent, Currency currency, decimal xpMultiplier, Clip? sound = null) =>
        ShowCurrencyPlings(parent, new Currencies(currency), xpMultiplier, sound);

    /// <summary>Shows every amount, one after the other.</summary>
    public void ShowCurrencyPlings(SceneObject parent, Currencies currencies, decimal xpMultiplier, Clip? sound = null)
    {
        List<Pling> plings = [];
        foreach (var currency in currencies)
        {
            if (currency.Value <= 0)
                continue;
            var pling = CreatePling(PlingType.Currency, parent, PlingPosition - new Vector2(0, plings.Count * PlingOffset));
            ((CurrencyPling)pling.PlingComponent).Initialize(currency, currency.ToCurrencyType() is CurrencyType.XP ? xpMultiplier : 1);
            plings.Add(pling);
        }
        if (plings.Count == 0)
            return;
        MakeRoom();
        _last = plings;
        if (sound is { } clip)
            AudioManager.PlayClip(clip);
        StartRoutine(ShowInTurn(plings));
    }

    // Whoever clicks quickly reads the newest amount, not several on top of each other.
    private void MakeRoom()
    {
        foreach (var pling in _last)
        {
            if (pling.Exists() && pling.IsVisible)
                pling.Hide();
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

    private static IEnumerator ShowInTurn(List<Pling> plings)
    {
        try
        {
            foreach (var pling in plings)
            {
                pling.Show();
                yield return new WaitSeconds(SecondsBetween);
            }
        }
        finally
        {
            // Whoever was not shown when its thing went would wait for ever.
            foreach (var pling in plings)
            {
                if (pling.Exists() && !pling.IsVisible)
                    pling.Object.Destroy();
            }
        }
    }
}
