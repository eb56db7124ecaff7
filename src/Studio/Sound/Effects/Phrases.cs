namespace Harborside.Studio.Sound;

/// <summary>Noises that several effects have in common.</summary>
public static class Phrases
{
    /// <summary>Adds several coins that fall on each other, each slightly different.</summary>
    public static EffectRecipe Clink(this EffectRecipe recipe, int coins, double step, double strength, double at = 0)
    {
        string[] notes = ["c7", "d7", "f7", "g7", "a7"];
        var random = recipe.Random;
        for (var i = 0; i < coins; i++)
        {
            double moment = at + i * step * (0.8 + 0.4 * random.NextDouble()), force = strength * (0.7 + 0.5 * random.NextDouble());
            recipe.Notes("coin", notes[random.Next(notes.Length)], moment, strength: force, pan: random.NextDouble() - 0.5);
        }
        return recipe;
    }

    /// <summary>Adds the sounds of opening a chest: latch, hinge, and the lid against its chain.</summary>
    public static EffectRecipe Unlatch(this EffectRecipe recipe) => recipe
        .Notes("tick", "f6", strength: 0.7, room: 0.12)
        .Notes("coin", "f6", at: 0.01, strength: 0.25, gain: 0.3)
        .Play(Hinge(to: 90), 50, 0.2, at: 0.04, gain: 0.3, room: 0.12)
        .Notes("chest", "c4 f3", at: 0.09, step: 0.12, strength: 0.4, to: 0.7);

    /// <summary>Returns the instrument for the hinge of a heavy lid. Its pitch rises when the lid opens and falls when it closes.</summary>
    public static Creak Hinge(double to) => new(to, new Resonance(640, 0, 7), new Resonance(1250, -3, 9), new Resonance(2300, -6, 8));
}
