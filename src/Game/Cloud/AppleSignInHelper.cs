using System.Text;

namespace Verdanova.Game;

/// <summary>The credential that the platform's account service returns when the player signs in.</summary>
public abstract record Credential(string User);
public sealed record AppleIdCredential(string User, byte[] IdentityToken, byte[] AuthorizationCode) : Credential(User);
public sealed record PasswordCredential(string User) : Credential(User);

/// <param name="Login">
/// Signs the player in. Takes a hash of the nonce and two callbacks: one for the credential, and one for an error.
/// </param>
/// <param name="WhenRevoked">Registers a callback for when the player withdraws the permission.</param>
public sealed record PlatformAccounts(Action<string, Action<Credential>, Action<string>> Login,
    Action<Action<string>> WhenRevoked);

/// <summary>
/// Signs the player in with the platform's account service. Only created on platforms that have such a service, so not on this
/// one.
/// </summary>
public sealed class AppleSignInHelper
{
    const string UserKey = "AppleUserId";

    /// <summary>
    /// The random text of the latest sign-in. The service signs a hash of it, so that nobody can use an old response again.
    /// </summary>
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

    /// <summary>
    /// The token for signing in to the account of the cloud copy. Null if the player hasn't signed in with an Apple ID.
    /// </summary>
    public string? IdentityToken =>
        appleIdCredential is { } credential ? Encoding.UTF8.GetString(credential.IdentityToken) : null;

    public void SignInWithApple(Action success, Action fail)
    {
        nonce = Ids.New();
        accounts.Login(Archiver.CalculateSHA256Hash(nonce), OnSignedIn, OnFailed);

        void OnSignedIn(Credential credential)
        {
            SetupAppleData(credential.User, credential);
            Device.Settings.Set(UserKey, credential.User);
            success();
        }

        void OnFailed(string error)
        {
            Log.Info($"Sign in with Apple failed {error}");
            fail();
        }
    }

    /// <summary>Stores the credential. The log must not contain anything that identifies the player.</summary>
    void SetupAppleData(string user, Credential credential)
    {
        appleUserId = user;
        appleIdCredential = credential as AppleIdCredential;
        passwordCredential = credential as PasswordCredential;
        Log.Info(appleIdCredential is { } id
            ? $"Apple ID credential: token {id.IdentityToken.Length} bytes, code {id.AuthorizationCode.Length} bytes"
            : credential.GetType().Name);
    }
}
