namespace Harborside.Game.Backend;

/// <summary>The requests that the backend only accepts from administrators. The game doesn't send them; they are for administration tools.</summary>
public sealed class TavrinAdminAPI(TavrinWebservice webservice)
{
    public TavrinUserAdminAPI Users { get; } = new(webservice);
}
