using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>What a tutorial is made from: its name, its place in a sequence, its node of the save, and the game that it is about.</summary>
public sealed record TutorialDependencies(
    TutorialType TutorialType, TutorialSequence Sequence, StorageDictionary Storage, TutorialManager TutorialManager, Core.Game Game);
