namespace Verdanova.Game;

// What the player gets for coming: seven days first, then the calendar.
public sealed partial class GameViewController
{
    public void DateCalculate() => DailyCheck.Instanc.FindToday();

    public void ShowSignInPopup(Node? iconButton = null) => CheckInPopup.Open();
    public void SignInOnThirty(Node? iconButton = null) => CalendarPopup.Open();
}
