using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class CloudSignInTests : CloudTest
{
    int closings;

    static Notice? CurrentQuestion => Notice.Open.FirstOrDefault(notice => !notice.IsBusy);

    [Theory]
    [InlineData("nothing", "Cloud Save failed due to a Facebook issue.")]
    [InlineData("upload", "Cloud Save is in the middle of an upload. Please wait and try again.")]
    [InlineData("resync", "Cloud Save is in the middle of a resync. Please wait and try again.")]
    [InlineData("login", "Error code: 111")]
    public void Signing_in_is_refused_while_the_service_is_not_ready(string state, string message)
    {
        Cloud.uploading = state == "upload";
        Cloud.gameSyncRunning = state == "resync";
        Cloud.loginInProcess = state == "login";
        Cloud.facebookInitialized = state == "login";
        SignIn();
        Assert.StartsWith(message, CurrentQuestion!.Text);
        Assert.EndsWith("Error code: 111\nFirebaseID: NOT SIGNED IN", CurrentQuestion.Text);
        Assert.Equal(0, closings);

        CurrentQuestion.Choose(CurrentQuestion.Yes);
        Until(() => closings == 1);
        Assert.Equal(state == "login", Cloud.loginInProcess);
    }

    [Theory]
    [InlineData(false, true, PluginBehavior.Fine, 110)]
    [InlineData(true, false, PluginBehavior.Fine, 103)]
    [InlineData(true, null, PluginBehavior.Fine, 103)]
    [InlineData(true, true, PluginBehavior.Noise, 109)]
    [InlineData(true, true, PluginBehavior.Silent, 104)]
    public void Signing_in_can_be_repeated_after_any_failure(bool isKnown, bool? hasAccount, PluginBehavior behavior, int code)
    {
        SetUpServices(isKnown, hasAccount);
        Upload([1]);
        SetPluginBehavior(behavior);
        SignIn();
        Until(() =>
        {
            if (hasAccount == null || behavior == PluginBehavior.Silent)
                Clock.Advance(TimeSpan.FromSeconds(10));
            return CurrentQuestion != null;
        });
        Assert.Contains($"Error code: {code}\n", CurrentQuestion!.Text);

        CurrentQuestion.Choose(CurrentQuestion.Yes);
        Until(() => closings == 1);
        Assert.Equal((false, 0), (Cloud.loginInProcess, Notice.Open.Count));
    }

    [Theory]
    [InlineData("No", null, 1, 1, 1)]
    [InlineData("Yes", "Cancel", 1, 1, 0)]
    [InlineData("Yes", "Combine Data", 3, 3, 1)]
    [InlineData("Yes", "Use Cloud Data", 3, 2, 1)]
    public void Signing_in_offers_the_cloud_copy_of_the_account(string firstAnswer, string? secondAnswer, int worlds,
        double money, int expectedClosings)
    {
        Upload(PlayOnAnotherDevice(() =>
        {
            Save("a", 1, money: 2);
            Save("b", 1, money: 2);
        }));

        SetUpServices(true, true);
        if (secondAnswer != null && secondAnswer != "Cancel")
            Save("own", 1, money: 1);
        Save("a", 2, money: secondAnswer == "Combine Data" ? 3 : 1);
        Cloud.firebaseUserSignedIn = true;
        Cloud.firebaseUserId = "former";

        var deleted = "";
        Cloud.AccountDeletion = (user, status) =>
        {
            Assert.True(CloudSave.result.Length > 1);
            deleted = user;
            status.completed = true;
        };

        SignIn();
        foreach (var answer in (string?[])[firstAnswer, secondAnswer])
        {
            if (answer == null) continue;

            Until(() => CurrentQuestion != null);
            var question = CurrentQuestion!;
            question.Choose(((Answer?[])[question.Yes, question.No, question.Cancel]).First(given => given?.Title == answer)!);
        }
        Until(() => !Cloud.loginInProcess);
        Assert.Equal((worlds, money), (QVArchiver.CountGames(), QVArchiver.LoadGame("a")!.game.money));
        Assert.Equal((expectedClosings, "former", 0), (closings, deleted, Notice.Open.Count));
    }

    [Fact]
    public void The_current_world_does_not_overwrite_its_newer_copy()
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 100, money: 2)));
        SetUpServices(true, true);
        Clock.Advance(TimeSpan.FromMinutes(1));
        Save("b", 1);
        AppDelegate.currentGame = Save("a", 1, money: 1);
        Clock.Advance(TimeSpan.FromMinutes(1));
        QVArchiver.LoadGame("b")!.game.SaveChange(); // saved last, so this world opens next

        SignIn();
        foreach (var _ in (int[])[1, 2])
        {
            Until(() => CurrentQuestion != null);
            CurrentQuestion!.Choose(CurrentQuestion.Yes);
        }
        Until(() => !Cloud.loginInProcess);
        Assert.Equal(("b", 2), (AppDelegate.currentGame.gameID, QVArchiver.LoadGame("a")!.game.money));
    }

    [Theory]
    [InlineData("upload", 121)]
    [InlineData("login", 122)]
    [InlineData("resync", 123)]
    [InlineData("signed in", 115)]
    [InlineData("", 124)]
    [InlineData("ready", 0)]
    [InlineData("ready", 114)]
    public void The_label_shows_the_result_of_the_upload(string state, int code)
    {
        Save("a", 1);
        Cloud.facebookInitialized = Cloud.firebaseInitialized = state == "ready";
        Cloud.firebaseUserSignedIn = state is "ready" or "signed in";
        Cloud.uploading = state == "upload";
        Cloud.gameSyncRunning = state == "resync";
        Cloud.loginInProcess = state == "login";
        if (code == 114)
            SetPluginBehavior(PluginBehavior.Refused);

        var label = "";
        Cloud.StartCoroutine(Cloud.UploadNow(text => label = text));
        if (code == 114)
            ConfirmUpload();
        Until(() => label != "" && !Notice.Open.Any(notice => notice.IsBusy));
        Assert.Equal(code == 0 ? "Last Upload: Tuesday, January 1, 2030 12:00 PM" : "Last Upload: Failed",
            label.Replace('\u202f', ' '));
        Assert.Equal(code != 0, Notice.Open.Any(notice => notice.Text.Contains($"Error code: {code}\n")));
    }

    [Fact]
    public void System_accounts_use_a_new_digest_each_time_and_are_not_logged()
    {
        List<string> digests = [];
        Action<string>? revoke = null;
        Credential? known = new AppleIdCredential("somebody", "token"u8.ToArray(), [1]);
        var helper = new AppleSignInHelper(new((digest, take, fail) =>
        {
            digests.Add(digest);
            if (known != null)
                take(known);
            else
                fail("cancelled");
        }, action => revoke = action));

        var results = "";
        helper.SignInWithApple(() => results += "in ", () => results += "failed ");
        Assert.Equal(("token", "somebody"), (helper.IdentityToken, Device.Settings.GetString("AppleUserId")));
        Assert.Equal(Archiver.CalculateSHA256Hash(AppleSignInHelper.nonce), digests[0]);

        known = null;
        helper.SignInWithApple(() => results += "in ", () => results += "failed ");
        revoke!("by the player");
        Assert.Equal(("in failed ", false), (results, Device.Settings.Has("AppleUserId")));
        Assert.NotEqual(digests[0], digests[1]);
        Assert.DoesNotContain(Log.Recent, line => line.Text.Contains("somebody"));
    }

    void SignIn() => Cloud.StartCoroutine(Cloud.SignInProviderButtonClick(() => closings++, SignInProvider.Facebook));

    /// <summary>Replaces the sign-in services, which don't exist yet, with ones that answer at once.</summary>
    /// <param name="isKnown">Whether the social network accepts the player.</param>
    /// <param name="hasAccount">Whether the player can sign in to the account. Null if there is no answer.</param>
    static void SetUpServices(bool isKnown, bool? hasAccount)
    {
        Cloud.facebookInitialized = Cloud.firebaseInitialized = true;
        Cloud.SocialLogin = _ => Cloud.facebookAuthState = isKnown;
        Cloud.AccountLogin = (_, status) =>
        {
            if (hasAccount is not { } success) return;

            status.completed = true;
            status.success = success;
            Cloud.firebaseUserSignedIn = true;
            Cloud.firebaseUserId = "new";
        };
    }
}
