namespace Harborside.Studio.Sound;

/// <summary>
/// A sound effect: the loudness of its loudest moment, and the function that writes it. Effects that are heard often have several takes,
/// from which the game chooses at random. PlayedAt is the volume at which the game plays the effect; the file is louder accordingly.
/// </summary>
public sealed record Effect(string Name, double Loudness, Action<EffectRecipe> Write, int Takes = 1, double PlayedAt = 1)
{
    public static IReadOnlyList<Effect> All { get; } =
    [
        .. InterfaceEffects.All, .. TravelEffects.All, .. MoneyEffects.All, .. BuildingEffects.All, .. SeaChestEffects.All,
        .. TreasureChestEffects.All, .. WheelEffects.All, .. TownEffects.All, .. Fanfares.All,
    ];

    /// <summary>Loudness of the loudest moment in the file.</summary>
    public double FileLoudness => Loudness - Decibel.FromGain(PlayedAt);

    public EffectRecipe Recipe(int take)
    {
        var recipe = new EffectRecipe(take, seed: Name.Sum(letter => letter) + take);
        Write(recipe);
        return recipe;
    }
}
