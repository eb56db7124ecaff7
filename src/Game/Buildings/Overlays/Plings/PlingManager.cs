using System.Collections;
using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows plings in a row.</summary>
/// <param name="findPosition">Returns the position of the first one in the world.</param>
public sealed class PlingManager(Func<Vector2> findPosition) : Component
{
    /// <summary>Vertical distance between the plings of one batch.</summary>
    private const float PlingOffset = 30;

    private const float SecondsBetween = 0.5f;

    /// <summary>Shows them above a picture on the island.</summary>
    public PlingManager(Renderer renderer)
        : this(() => new Vector2(renderer.Bounds.Centre.X, renderer.Bounds.Top))
    {
    }

    /// <summary>Shows them on a picture of the interface.</summary>
    public PlingManager(Image image)
        : this(() => image.Object.Rect.ToWorld(image.Object.Rect.Rect.Centre))
    {
    }

    /// <summary>Shows a pling; the caller fills in its contents.</summary>
    /// <param name="parent">The overlay layer, or an object of the interface.</param>
    public static T ShowPling<T>(PlingType plingType, SceneObject parent, Vector2 position)
        where T : PlingComponent
    {
        var pling = CreatePling(plingType, parent, position);
        pling.Show();
        return (T)pling.PlingComponent;
    }

    public T ShowPling<T>(PlingType plingType, SceneObject parent)
        where T : PlingComponent =>
        ShowPling<T>(plingType, parent, findPosition());

    public void ShowCurrencyPlings(SceneObject parent, Currency currency, decimal xpMultiplier, Clip? sound = null) =>
        ShowCurrencyPlings(parent, new Currencies(currency), xpMultiplier, sound);

    /// <summary>Shows a pling for each currency, one after the other.</summary>
    public void ShowCurrencyPlings(SceneObject parent, Currencies currencies, decimal xpMultiplier, Clip? sound = null)
    {
        List<Pling> plings = [];
        foreach (var gain in currencies.OnlyPositive())
        {
            var pling = CreatePling(PlingType.Currency, parent, findPosition() - new Vector2(0, plings.Count * PlingOffset));
            ((CurrencyPling)pling.PlingComponent).Initialize(gain, gain.ToCurrencyType() is CurrencyType.XP ? xpMultiplier : 1);
            plings.Add(pling);
        }
        if (plings.Count == 0)
            return;
        if (sound is { } clip)
            AudioManager.PlayClip(clip);
        StartRoutine(ShowInTurn(plings));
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
        var shown = 0;
        try
        {
            while (shown < plings.Count)
            {
                plings[shown++].Show();
                yield return new WaitSeconds(SecondsBetween);
            }
        }
        finally
        {
            // If the object is destroyed before all plings have been shown, the rest would stay for ever.
            foreach (var pling in plings.Skip(shown).Where(pling => pling.Exists()))
                pling.Object.Destroy();
        }
    }
}
