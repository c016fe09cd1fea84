using System.Net;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ShopPictureTests : GameTest
{
    static readonly byte[] picture = new Texture(4, 4).ToPng();

    readonly TestWeb web = new();
    readonly Image image, icon;

    public ShopPictureTests()
    {
        ImageHelper.Web = new(web) { MaxResponseContentBufferSize = 1000 };
        image = Node.View("Photo").Add<Image>();
        icon = Node.View("Icon").Add<Image>();
        image.Node.Active = icon.Node.Active = false;
    }

    [Fact]
    public void A_picture_is_fetched_once()
    {
        web.Answers["https://shop.example/mug.png"] = new(picture);
        for (var i = 0; i < 2; i++)
        {
            image.Node.Active = false;
            ImageHelper.Show("https://shop.example/mug.png", image, icon);
            Until(() => image.Node.Active);
        }
        Assert.Equal((1, false), (web.Requests, icon.Node.Active));
    }

    [Theory]
    [InlineData("https://shop.example/none.png", 1)]
    [InlineData("https://shop.example/large.png", 1)]
    [InlineData("https://shop.example/text.png", 1)]
    [InlineData("file:///etc/hostname", 0)]
    [InlineData("mug.png", 0)]
    public void An_invalid_picture_is_replaced_by_an_icon(string address, int requests)
    {
        web.Answers["https://shop.example/large.png"] = new(new byte[2000]);
        web.Answers["https://shop.example/text.png"] = new("Not found"u8.ToArray());
        ImageHelper.Show(address, image, icon);
        Until(() => icon.Node.Active);
        Assert.Equal((requests, false), (web.Requests, image.Node.Active));
    }

    /// <summary>The player chooses another variant while the picture of the first one is still loading.</summary>
    [Fact]
    public void A_late_picture_does_not_replace_a_newer_one()
    {
        var firstDownload = new TaskCompletionSource();
        web.Answers["https://shop.example/red.png"] = new(picture, firstDownload.Task);
        web.Answers["https://shop.example/blue.png"] = new(picture);

        ImageHelper.Show("https://shop.example/red.png", image);
        ImageHelper.Show("https://shop.example/blue.png", image);
        SpinWait.SpinUntil(() =>
        {
            Step();
            return image.Node.Active;
        }, 10_000);

        firstDownload.SetResult();
        BackgroundTasks.Finish();
        Step();
        Assert.Same(ImageHelper.TextureCache["https://shop.example/blue.png"], image.Sprite!.Texture);
    }

    sealed class TestWeb : HttpMessageHandler
    {
        public sealed record Answer(byte[] Content, Task? After = null);

        public Dictionary<string, Answer> Answers { get; } = [];

        public int Requests { get; private set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            Requests++;
            if (!Answers.TryGetValue(request.RequestUri!.AbsoluteUri, out var answer)) return new(HttpStatusCode.NotFound);

            await (answer.After ?? Task.CompletedTask);
            return new() { Content = new ByteArrayContent(answer.Content) };
        }
    }
}
