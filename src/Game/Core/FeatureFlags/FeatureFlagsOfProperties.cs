using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

public static class FeatureFlagsOfProperties
{
    extension(Properties properties)
    {
        public FeatureFlagProperties FeatureFlagProperties => properties.Get<FeatureFlagProperties>();
    }
}
