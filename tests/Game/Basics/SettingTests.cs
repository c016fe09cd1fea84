namespace Verdanova.Tests;

/// <summary>Tests the settings in <see cref="VNRemoteResources"/>.</summary>
public sealed class SettingTests : GameTest
{
    [Fact]
    public void A_wrong_key_or_type_is_an_error()
    {
        var settings = VNRemoteResources.Instance.GamePlay;
        Assert.Equal(0.25f, settings.Get<float>("build_time_beginner"));
        Assert.Throws<KeyNotFoundException>(() => settings.Get<float>("build_time_expert"));
        Assert.Throws<InvalidCastException>(() => settings.Get<int>("build_time_beginner"));
    }

    [Fact]
    public void New_players_start_with_the_points_in_the_settings()
    {
        VNRemoteResources.Instance.NewGame["starting_orvex_points"] = 35;
        Assert.Equal(35, QVArchiver.LoadAll().op);
    }
}
