using System.Text;

namespace Verdanova.Game;

/// <summary>What the system's own accounts say of the player.</summary>
public abstract record Credential(string User);
public sealed record AppleIdCredential(string User, byte[] IdentityToken, byte[] AuthorizationCode) : Credential(User);
public sealed record PasswordCredential(string User) : Credential(User);

/// <param name="Login">Takes a digest, and answers with a credential or an error.</param>
/// <param name="WhenRevoked">Takes what is to happen when the player withdraws the permission.</param>
public sealed record PlatformAccounts(Action<string, Action<Credential>, Action<string>> Login, Action<Action<string>> WhenRevoked);

/// <summary>The bridge to the system's own accounts. It is made only where there are some, so not here.</summary>
public sealed class AppleSignInHelper
{
    const string UserKey = "AppleUserId";

    /// <summary>Of the last login. The service signs its digest, so that nobody can use an old answer again.</summary>
    public static string nonce = "";

    public AppleIdCredential? appleIdCredential;
    public PasswordCredential? passwordCredential;
    public string appleUserId = "";

    readonly PlatformAccounts accounts;

    public AppleSignInHelper(PlatformAccounts accounts)
    {
        this.accounts = accounts;
        accounts.WhenRevoked(reason =>
        {
            Log.Info($"Received revoked callback {reason}");
            Device.Settings.Remove(UserKey);
        });
    }

    /// <summary>For the account of the cloud copy.</summary>
    public string? IdentityToken => appleIdCredential is { } credential ? Encoding.UTF8.GetString(credential.IdentityToken) : null;

    public void SignInWithApple(Action success, Action fail)
    {
        nonce = Ids.New();
        accounts.Login(Archiver.CalculateSHA256Hash(nonce), credential =>
        {
            SetupAppleData(credential.User, credential);
            Device.Settings.Set(UserKey, credential.User);
            success();
        }, error =>
        {
            Log.Info($"Sign in with Apple failed {error}");
            fail();
        });
    }

    /// <summary>The log must not say who it is.</summary>
    void SetupAppleData(string user, Credential credential)
    {
        (appleUserId, appleIdCredential, passwordCredential) = (user, credential as AppleIdCredential, credential as PasswordCredential);
        Log.Info(appleIdCredential is { } id
            ? $"Apple ID credential: token {id.IdentityToken.Length} bytes, code {id.AuthorizationCode.Length} bytes"
            : credential.GetType().Name);
    }
}
