namespace Verdanova.Game;

/// <summary>Holds the connection to the shop's service, which is opened only once while the game runs.</summary>
public static class VeltraHelper
{
    /// <summary>Creates the client for the service from an access token and the shop's domain.</summary>
    public static Func<string, string, IStorefront> Connect { get; set; } = static (_, domain) => new LocalStorefront(domain);

    public static bool Initialized { get; private set; }

    public static IStorefront Client { get; private set; } = null!;

    public static void Init(string accessToken, string shopDomain)
    {
        if (Initialized) throw new VeltraAlreadyInitializedException();

        Client = Connect(accessToken, shopDomain);
        Initialized = true;
    }

    public static Cart CreateCart() => Client.Cart;
}

public sealed class VeltraAlreadyInitializedException() : InvalidOperationException("The shop has already been initialized.");
