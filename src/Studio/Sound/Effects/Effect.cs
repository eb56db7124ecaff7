namespace Harborside.Studio.Sound;

/// <summary>
/// A sound effect: how loud its loudest moment may be, and how to write it. Effects heard all day get several takes,
/// from which the game picks at random. If the game turns an effect down, "PlayedAt" says to which volume; its file is that much louder.
/// </summary>
public sealed record Effect(string Name, double Loudness, Action<EffectRecipe> Write, int Takes = 1, double PlayedAt = 1)
{
    public static IReadOnlyList<Effect> All { get; } =
    [
        .. InterfaceEffects.All, .. TravelEffects.All, .. MoneyEffects.All, .. BuildingEffects.All, .. SeaChestEffects.All,
        .. TreasureChestEffects.All, .. WheelEffects.All, .. TownEffects.All, .. Fanfares.All,
    ];

    /// <summary>What the loudest moment of the file measures.</summary>
    public double FileLoudness => Loudness - Decibel.FromGain(PlayedAt);

    public EffectRecipe Recipe(int take)
    {
        var recipe = new EffectRecipe(take, seed: Name.Sum(letter => letter) + take);
        Write(recipe);
        return recipe;
    }
}
