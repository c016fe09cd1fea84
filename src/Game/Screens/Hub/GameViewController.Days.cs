namespace Verdanova.Game;

// The gifts for opening the game every day: one for each of the first seven days, and then a calendar.
public sealed partial class GameViewController
{
    public void DateCalculate() => DailyCheck.Instanc.UpdateToday();

    public void ShowSignInPopup(Node? iconButton = null) => CheckInPopup.Open();
    public void SignInOnThirty(Node? iconButton = null) => CalendarPopup.Open();
}
