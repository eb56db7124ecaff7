namespace Harborside.Game.Backend;

/// <summary>What only administrators may ask the backend. The game itself has no use for it; tools of those who run a server do.</summary>
public sealed class TavrinAdminAPI(TavrinWebservice webservice)
{
    public TavrinUserAdminAPI Users { get; } = new(webservice);
}
