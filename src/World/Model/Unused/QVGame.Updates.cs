namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>Offers the player a newer version of the game, if there is one.</summary>
    /// <param name="moneyDiff">The money that the player gets for updating, in thousands of credits.</param>
    public void CheckForUpdate(double moneyDiff)
    {
        if (!IsNewer(Quillon.GetValue("update_appversion_android", Device.Version), Device.Version)) return;
        new Notice(QVLocalization.stringForKey("Update Available"),
            QVLocalization.stringForKey("A new version is available"))
        {
            Icon = factionIcon(),
            Yes = new(QVLocalization.stringForKey("Update"), Update),
            No = new(QVLocalization.stringForKey("Decline")),
        }.Show();

        void Update()
        {
            var days = (Time.Now - QVArchiver.firstInstalled()).TotalDays;
            Tracking.Log("PROMOTION: Updated", new() { ["Days Since Install"] = Numbers.Format(days) });
            changeMoney(moneyDiff);
            SaveChange();
            if (AppInfo.StorePage is { Length: > 0 } address)
                Device.OpenUrl(address);
        }
    }

    /// <summary>
    /// Returns whether the offered version is newer. Compares the parts as numbers, so 6.10 is newer than 6.9.1,
    /// and 7 is the same as 7.0.
    /// </summary>
    public static bool IsNewer(string offered, string own)
    {
        offered = offered.Trim(".0");
        return offered != own.Trim(".0")
            && Version.TryParse(offered.Contains('.') ? offered : $"{offered}.0", out var newer)
            && Version.TryParse(own, out var current)
            && newer > current;
    }
}
