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
}
