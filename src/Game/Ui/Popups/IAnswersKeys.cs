namespace Verdanova.Game;

/// <summary>A screen, or a popup over it, as the keyboard knows it: Enter and Space lead on, Escape leads back.</summary>
interface IAnswersKeys : ITakesKeys
{
    /// <summary>False if there is nothing to go on with.</summary>
    bool GoOn() => false;

    /// <summary>False if there is nothing to go back from: the player is asked whether to leave the game.</summary>
    bool GoBack();

    /// <summary>The player would lose nothing if the screen were opened anew now.</summary>
    bool MayOpenAnew => false;

    void OpenAnew() => Scenes.Load(Scenes.Active);

    bool ITakesKeys.KeyPressed(Key key) => key switch
    {
        Key.Space when ((Component)this).Node.GetBelow<InputField>() != null => true, // it belongs to what is typed there
        Key.Enter or Key.Space => GoOn(),
        Key.Escape => GoBack(),
        _ => false,
    };
}

/// <summary>A screen that another one has led to. Until the tutorial is over there is no way back.</summary>
interface IWayBack : IAnswersKeys
{
    void goBack();

    bool IAnswersKeys.GoBack()
    {
        var isOpen = QVGame.Current.HasCompletedTutorial;
        if (isOpen) goBack();
        return isOpen;
    }
}
