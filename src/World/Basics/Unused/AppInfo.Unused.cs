namespace Verdanova.World;

public sealed partial class AppInfo
{
    public int merrowTrackID => Device.Settings.GetInt("TrackID");
    public string language => QVLocalization.CurrentLanguage();
    public bool allowBrightwellServerConnections => Device.Settings.GetBool("AllowServerConnections");
}
