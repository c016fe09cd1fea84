using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the developer tool for taking pictures of globes.</summary>
    public static void DeveloperGlobes(HeadlessHost host) => OpenTool(host, "globes");

    /// <summary>Shows the developer tool for testing the publisher's plugin.</summary>
    public static void DeveloperPlugin(HeadlessHost host)
    {
        OpenTool(host, "plugin");
        var panel = Scenes.FindComponent<DemoButtonClick>()!;
        for (var i = 0; i < 12; i++)
            panel.BtnShowBannerClick();
        panel.Data_Event();
    }

    /// <summary>Shows the developer tool for testing the publisher's plugin on a screen in portrait orientation.</summary>
    public static void DeveloperPluginPortrait(HeadlessHost host)
    {
        OpenTool(host, "plugin");
        DemoButtonClick.BtScreenClickFlipping(isPortrait: true);
        host.Step();
    }

    /// <summary>Shows the hub with the button that opens the property editor for testers.</summary>
    public static void HubForTesters(HeadlessHost host)
    {
        Open("tester");
        OpenHub(host, CreateFirstWorld());
    }

    public static void PropertyEditor(HeadlessHost host)
    {
        AppDelegate.currentGame = CreateLivingMars();
        host.Open(nameof(PropertyEditorViewController));
    }

    /// <summary>Shows the property editor while a number is being typed.</summary>
    public static void PropertyEditorTyping(HeadlessHost host)
    {
        PropertyEditor(host);
        TapRow(host, 0);
    }

    static void OpenTool(HeadlessHost host, string name) => host.Open(Open(name)!);

    static string? Open(string tool)
    {
        DeveloperTools.AreEnabled = true; // even in a build for players
        return DeveloperTools.StartTool([tool]);
    }
}
