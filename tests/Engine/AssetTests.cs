namespace Verdanova.Engine.Tests;

public sealed class AssetTests : IDisposable
{
    readonly LogRecorder log = new();

    public void Dispose() => log.Dispose();

    [Fact]
    public void Assets_are_created_on_first_use_and_then_kept()
    {
        var created = 0;
        Assets.Add("Test_Star", () => new Sprite(1 + created++, 1, static _ => { }));
        Assert.Equal(0, created);
        var star = Assets.Get<Sprite>("test_star");
        Assert.Same(star, Assets.Get<Sprite>("Test_Star"));
        Assert.Equal((1, "Test_Star"), (created, star!.Name));
        Assert.False(Assets.Has<Texture>("Test_Star"));
    }

    [Fact]
    public void Missing_and_broken_assets_are_null_and_logged_as_errors()
    {
        Assets.Add<Texture>("Test_Broken", static () => throw new InvalidDataException("torn"));
        foreach (var name in new[] { "Test_Broken", "Test_Missing" })
            Assert.Null(Assets.Get<Texture>(name));
        Assert.Equal(2, log.Errors.Count);
    }

    [Fact]
    public void Each_instance_of_a_template_is_a_new_object()
    {
        using var host = new HeadlessHost();
        Assets.AddTemplate("Test_Button", static node => node.Add<Image>());
        var parent = new Node("parent");
        Assert.NotSame(Assets.Instantiate("Test_Button", parent), Assets.Instantiate("Test_Button", parent));
        Assert.All(parent.Children, static copy => Assert.NotNull(copy.Get<Image>()));
        Assert.Throws<ArgumentException>(() => Assets.Instantiate("Test_Nothing"));
    }
}
