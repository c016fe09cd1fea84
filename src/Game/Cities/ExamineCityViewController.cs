namespace Verdanova.Game;

public static class ExamineCityViewController
{
    /// <summary>The places that an open city screen leads to have changed. There is no such screen yet.</summary>
    public static void UpdateSwitchButtons() { }
}
