namespace Verdanova.Game;

// The list of the game's websites and communities.
public sealed partial class MainMenu
{
    public PaletteTable? connectTable;

    Node? connectView;

    void OpenConnect()
    {
        connectView = OpenView("ConnectView", "STAY CONNECTED");
        UIKit.AddCloseButton(connectView, CloseConnect).Name = "Xconnect";
        connectTable = Palette.AddClearTable<ConnectPaletteTable>(0, 0, SafeWidth, SafeHeight - HeadHeight, connectView);
    }

    void CloseConnect()
    {
        FadeOutAndDestroy(connectView);
        connectView = null;
        AddButtons();
    }
}
