using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The first thing that a new player reads.</summary>
    public static void Consent(HeadlessHost host)
    {
        host.Open(nameof(AppDelegate));
        host.Step(0.7);
    }

    /// <summary>The way out of the game.</summary>
    public static void Exit(HeadlessHost host)
    {
        ControlsKit(host);
        PluginZephra.ExitGame();
        host.Step(0.3);
    }

    /// <summary>The same while people are in danger, and money is lost.</summary>
    public static void ExitInDanger(HeadlessHost host) => Endanger(host, PluginZephra.ExitGame);

    /// <summary>The way to the main menu from there.</summary>
    public static void LeaveInDanger(HeadlessHost host) => Endanger(host, AppDelegate.returnToMainMenu);

    static void Endanger(HeadlessHost host, Action leave)
    {
        var world = LivingMars();
        world.effects.addEntryWithEffects("Air", new("oxygen", "25"));
        world.effects.addEntryWithEffects("Costs", new("money", "-300"));
        world.money = 1_189_000; // until the early morning
        OpenHub(host, world);
        Notice.Open.ToList().ForEach(static notice => notice.Close());
        leave();
        host.Step(0.6);
    }

    /// <summary>The same while the game can't be saved.</summary>
    public static void ExitUnsaved(HeadlessHost host)
    {
        ControlsKit(host);
        QVArchiver.FinishWriting();
        File.Delete(QVArchiver.DataPath(""));
        Directory.CreateDirectory(QVArchiver.DataPath("")); // in the way of the file
        QVArchiver.Save(true, "something");
        AppDelegate.startFinished = true;
        AppDelegate.TryQuit();
        host.Step(0.3);
    }

    /// <summary>What the player agrees to.</summary>
    public static void ConsentPolicy(HeadlessHost host)
    {
        Consent(host);
        AppDelegate.TappedPrivacyPolicy(AppDelegate.gdprPopup!);
        host.Step(0.2);
    }
}
