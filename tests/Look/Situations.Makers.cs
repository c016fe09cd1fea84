using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Where pictures of globes are made.</summary>
    public static void MakersGlobes(HeadlessHost host) => OpenTool(host, "globes");

    /// <summary>What the publisher's plugin can be asked for.</summary>
    public static void MakersPlugin(HeadlessHost host)
    {
        OpenTool(host, "plugin");
        var panel = Scenes.FindComponent<DemoButtonClick>()!;
        for (var i = 0; i < 12; i++) panel.BtnShowBannerClick();
        panel.Data_Event();
    }

    /// <summary>The same on a screen that is held upright.</summary>
    public static void MakersPluginUpright(HeadlessHost host)
    {
        OpenTool(host, "plugin");
        DemoButtonClick.BtScreenClickFlipping(isPortrait: true);
        host.Step();
    }

    /// <summary>A sign leads testers to all that can be changed.</summary>
    public static void MakersHub(HeadlessHost host)
    {
        Open("tester");
        OpenHub(host, FirstWorld());
    }

    public static void MakersEditor(HeadlessHost host)
    {
        AppDelegate.currentGame = LivingMars();
        host.Open(nameof(PropertyEditorViewController));
    }

    /// <summary>A figure is typed.</summary>
    public static void MakersEditorFigure(HeadlessHost host)
    {
        MakersEditor(host);
        TapRow(host, 0);
    }

    static void OpenTool(HeadlessHost host, string name) => host.Open(Open(name)!);

    static string? Open(string tool)
    {
        DeveloperTools.AreEnabled = true; // though this may be built as for players
        return DeveloperTools.Open([tool]);
    }
}
