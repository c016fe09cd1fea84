namespace Verdanova.Engine.Tests;

public sealed class AssetTests : IDisposable
{
    readonly List<string> errors = [];

    public AssetTests() => Log.Written += Listen;

    public void Dispose() => Log.Written -= Listen;

    void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            errors.Add(text);
    }

    [Fact]
    public void Assets_are_made_once_at_the_first_request_and_know_their_names()
    {
        var made = 0;
        Assets.Add("Test_Star", () => new Sprite(1 + made++, 1, static _ => { }));
        Assert.Equal(0, made);
        var star = Assets.Get<Sprite>("test_star");
        Assert.Same(star, Assets.Get<Sprite>("Test_Star"));
        Assert.Equal((1, "Test_Star"), (made, star!.Name));
        Assert.False(Assets.Has<Texture>("Test_Star"));
    }

    [Fact]
    public void What_is_missing_or_broken_is_none_and_an_error()
    {
        Assets.Add<Texture>("Test_Broken", static () => throw new InvalidDataException("torn"));
        foreach (var name in new[] { "Test_Broken", "Test_Missing" })
            Assert.Null(Assets.Get<Texture>(name));
        Assert.Equal(2, errors.Count);
    }

    [Fact]
    public void Templates_furnish_a_new_object_each_time()
    {
        using var host = new HeadlessHost();
        Assets.AddTemplate("Test_Button", static node => node.Add<Image>());
        var parent = new Node("parent");
        Assert.NotSame(Assets.Instantiate("Test_Button", parent), Assets.Instantiate("Test_Button", parent));
        Assert.All(parent.Children, static copy => Assert.NotNull(copy.Get<Image>()));
        Assert.Throws<ArgumentException>(() => Assets.Instantiate("Test_Nothing"));
    }
}
