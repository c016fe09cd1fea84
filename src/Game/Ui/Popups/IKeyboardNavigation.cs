namespace Verdanova.Game;

/// <summary>A screen or popup that can be used with the keyboard: Enter and Space confirm, Escape goes back.</summary>
interface IKeyboardNavigation : IKeyHandler
{
    /// <summary>Confirms or continues. Returns false if there is nothing to confirm.</summary>
    bool GoOn() => false;

    /// <summary>
    /// Closes the popup or leaves the screen. Returns false if there is nothing to go back from; the player is then asked whether
    /// to quit the game.
    /// </summary>
    bool GoBack();

    /// <summary>Whether the screen can be reloaded now without any loss, for example after the window was resized.</summary>
    bool CanReload => false;

    void Reload() => Scenes.Load(Scenes.Active);

    bool IKeyHandler.KeyPressed(Key key) => key switch
    {
        Key.Space when ((Component)this).Node.GetInChildren<InputField>() != null => true, // the key is for the text field
        Key.Enter or Key.Space => GoOn(),
        Key.Escape => GoBack(),
        _ => false,
    };
}

/// <summary>A screen that leads back to the one it was opened from. Going back is disabled during the tutorial.</summary>
interface IBackNavigation : IKeyboardNavigation
{
    void goBack();

    bool IKeyboardNavigation.GoBack()
    {
        var isOpen = QVGame.Current.HasCompletedTutorial;
        if (isOpen) goBack();
        return isOpen;
    }
}
