using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>The constructor arguments that all tutorials share.</summary>
public sealed record TutorialDependencies(
    TutorialType TutorialType, TutorialSequence Sequence, StorageDictionary Storage, TutorialManager TutorialManager, Game Game);
