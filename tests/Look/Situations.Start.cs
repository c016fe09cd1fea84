using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the first text that a new player reads.</summary>
    public static void Consent(HeadlessHost host)
    {
        host.Open(nameof(AppDelegate));
        host.Step(0.7);
    }

    /// <summary>Shows the question before the game closes.</summary>
    public static void Exit(HeadlessHost host)
    {
        ControlsKit(host);
        PluginZephra.ExitGame();
        host.Step(0.3);
    }

    /// <summary>Shows the question before the game closes, while people are in danger and the world is losing money.</summary>
    public static void ExitInDanger(HeadlessHost host) => LeaveWorldInDanger(host, PluginZephra.ExitGame);

    /// <summary>
    /// Shows the question before returning to the main menu, while people are in danger and the world is losing money.
    /// </summary>
    public static void LeaveInDanger(HeadlessHost host) => LeaveWorldInDanger(host, AppDelegate.returnToMainMenu);

    static void LeaveWorldInDanger(HeadlessHost host, Action leave)
    {
        var world = AppDelegate.currentGame = CreateLivingMars();
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Water); // otherwise, the cities would drown first
        world.effects.AddEvent("Air", Effect.Oxygen, 25);
        world.effects.AddEvent("Costs", Effect.Money, -300);
        world.money = 1_189_000; // lasts until the early morning
        OpenHub(host, world);
        CloseNotices();
        leave();
        host.Step(0.6);
    }

    /// <summary>
    /// Shows the question whether to close the game without saving, which comes after a failed attempt to save.
    /// </summary>
    public static void ExitUnsaved(HeadlessHost host)
    {
        ControlsKit(host);
        QVArchiver.FinishWriting();
        File.Delete(QVArchiver.DataPath(""));
        Directory.CreateDirectory(QVArchiver.DataPath("")); // in the place of the file, so that it can't be written
        QVArchiver.Save(true, "something");
        AppDelegate.startFinished = true;
        AppDelegate.TryQuit();
        host.Step(0.3);
    }

    /// <summary>Shows the privacy policy that the player is asked to accept.</summary>
    public static void ConsentPolicy(HeadlessHost host)
    {
        Consent(host);
        AppDelegate.TappedPrivacyPolicy(AppDelegate.gdprPopup!);
        host.Step(0.2);
    }
}
