namespace Verdanova.Game;

// Where people talk about the game.
public sealed partial class MainMenu
{
    Node? connectView;

    void OpenConnect()
    {
        connectView = OpenView("ConnectView", "STAY CONNECTED", CloseConnect);
        Palette.AddClearTable<ConnectPaletteTable>(0, 0, SafeWidth, SafeHeight - 50, connectView);
    }

    void CloseConnect()
    {
        Leave(connectView);
        connectView = null;
        AddButtons();
    }
}
