namespace Verdanova.Game;

/// <summary>
/// A screen or popup that can be used with the keyboard. Enter and Space confirm, and Escape goes back. The arrow keys can select
/// a button.
/// </summary>
interface IKeyboardNavigation : IKeyHandler
{
    /// <summary>Confirms or continues. Returns false if there is nothing to confirm.</summary>
    bool Confirm() => false;

    /// <summary>
    /// Closes the popup or leaves the screen. Returns false if that isn't possible. If nothing else handles the Escape key
    /// either, the player is asked whether to quit the game.
    /// </summary>
    bool GoBack();

    /// <summary>Selects the next button to the left (-1) or right (1). Returns false if the arrow keys don't do this.</summary>
    bool SelectButton(int step) => false;

    /// <summary>
    /// Whether the screen can currently be reloaded without losing its state, for example after the window has been resized.
    /// </summary>
    bool CanReload => false;

    void Reload() => Scenes.Load(Scenes.Active);

    bool IKeyHandler.KeyPressed(Key key)
    {
        var view = ((Component)this).Node;
        if (key == Key.Space && view.GetInChildren<InputField>() != null) return true; // the space is for the text field

        return key switch
        {
            Key.Enter or Key.Space => Confirm(),
            Key.Escape => GoBack(),
            Key.Left => SelectButton(-1),
            Key.Right => SelectButton(1),
            _ => false,
        };
    }
}

/// <summary>
/// A screen that lets the player return to the previous one. The Escape key does this, too, except during the tutorial.
/// </summary>
interface IBackNavigation : IKeyboardNavigation
{
    void goBack();

    bool IKeyboardNavigation.GoBack()
    {
        if (!QVGame.Current.HasCompletedTutorial) return false;

        goBack();
        return true;
    }
}
