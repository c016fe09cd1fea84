namespace Verdanova.Game;

/// <summary>The way to the service that the shop is on. It is opened once in each run of the game.</summary>
public static class VeltraHelper
{
    /// <summary>What answers to an access token and a shop's domain.</summary>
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

public sealed class VeltraAlreadyInitializedException() : InvalidOperationException("The shop's service has been opened already.");
