using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the position and look of views during and after animations.</summary>
public class AnimationTests : GameTest
{
    readonly Node view;
    int calls;

    public AnimationTests()
    {
        view = Node.View("view", new Node("Canvas").Add<Canvas>().Node);
        UIKit.setToRect(new(0, 0, 100, 50), view);
    }

    [Theory]
    [InlineData(20, false, -20)]
    [InlineData(-20, false, -20)]
    [InlineData(20, true, 20)]
    [InlineData(50, false, -50)] // a y equal to the view's height moves the view above its parent first
    [InlineData(50, true, 50)]
    public void Views_move_smoothly_to_their_target(float y, bool overrideAbs, float end)
    {
        view.LocalScale = new(2);
        StartAnimation(UIKit.animateToPosition(80, y, 1, view, overrideAbs));
        Host.Step(1 / 60.0);
        Assert.Equal(0, view.left());

        Host.Step(0.25);
        Assert.Equal(0.15625f * 80, view.left(), 0.001f);
        Host.Step(0.25);
        Assert.Equal(40, view.left(), 0.001f);

        if (y == 50)
            Assert.Equal(25, view.top(), 0.001f);
        Host.Step(0.55);
        var scale = overrideAbs ? 2 : 1;
        Assert.Equal(new(80, end, 100 * scale, 50 * scale), view.frame());
    }

    [Fact]
    public void Edges_move_to_their_target()
    {
        StartAnimation(UIKit.animateBottom(90, 0.1f, view));
        Host.Step(0.2);
        StartAnimation(UIKit.animateRight(130, 0.1f, view));
        Host.Step(0.2);
        Assert.Equal(new(30, -40, 100, 50), view.frame());

        view.setTop(10);
        StartAnimation(UIKit.animateLeft(10, 0.1f, view));
        Host.Step(0.2);
        Assert.Equal(new(10, -10, 100, 50), view.frame());
    }

    [Fact]
    public void Views_slide_in_after_a_delay()
    {
        view.setTop(-30);
        StartAnimation(UIKit.animateInFromRight(0.3f, view, hasDelay: false));
        Assert.Equal(720, view.left());

        Host.Step(0.35);
        Assert.Equal(0, view.left());

        StartAnimation(UIKit.animateInFromTop(0.3f, view));
        Assert.Equal(50, view.top());
        Host.Step(0.1);
        Assert.Equal(50, view.top());
        Host.Step(1.05);
        Assert.Equal(new(0, -30, 100, 50), view.frame());
    }

    [Fact]
    public void A_view_that_fades_out_ignores_touches_and_is_destroyed()
    {
        StartAnimation(UIKit.FadeOut(view, 0.25f, shouldDestroy: true, onCompleteAction: () => calls++));
        var group = view.Get<CanvasGroup>()!;
        Assert.Equal((1, false, false), (group.Alpha, group.Interactable, group.IsHitTestVisible));

        Host.Step(0.1);
        Assert.InRange(group.Alpha, 0.55f, 0.65f);
        Assert.Equal(0, calls);

        Host.Step(0.2);
        Assert.Equal((false, 1), (view.Exists(), calls));

        StartAnimation(UIKit.FadeIn(view, onCompleteAction: () => calls++));
        Assert.Equal(1, calls);
        Step();
        Assert.Equal(2, calls);
    }

    [Fact]
    public void Pulsing_views_are_synchronized()
    {
        var groups = new[] { view, Node.View("other", view) }.Select(node => node.Add<CanvasGroup>()).ToList();
        foreach (var group in groups)
        {
            StartAnimation(UIKit.animateAlphaBackAndForth(group.Node));
            Host.Step(0.1);
        }
        Host.Step(1.2 - Time.SinceStart % 0.8);
        Assert.All(groups, group => Assert.Equal(1, group.Alpha, 0.001f));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Scaling_never_overshoots(float scale)
    {
        view.LocalScale = new(scale);
        StartAnimation(UIKit.animateScale(view, new(2, 2)));
        for (var i = 0; i < 63; i++)
        {
            Step();
            Assert.InRange(view.LocalScale.X, Math.Min(scale, 2), Math.Max(scale, 2));
        }
        Assert.Equal(new Vector3(2, 2, 0), view.LocalScale);
    }

    [Fact]
    public void Objects_in_space_can_be_animated()
    {
        var planet = new Node("Background Image") { LocalAngles = new(0, 350, 0) };
        StartAnimation(planet.animateRotation(new(0, 10, 0), 1));
        StartAnimation(planet.animateScale(2, 1, limitZScale: true));
        StartAnimation(planet.animatePosition(new(4, 0, 0), 0));
        Assert.Equal(new Vector3(4, 0, 0), planet.Position);

        Host.Step(0.5);
        Assert.InRange(planet.WorldAngles.Y, 170, 190);
        Assert.Equal(0.1f, planet.LocalScale.Z);

        Host.Step(0.6);
        Assert.Equal(10, planet.WorldAngles.Y, 0.01f);
        Assert.Equal(new Vector3(0.5f, 0.5f, 0.1f), planet.LocalScale);
    }

    [Fact]
    public void A_repeated_flash_restores_the_original_color()
    {
        var label = UIKit.addLabel(0, 0, 100, 30, view);
        label.AnimateTextFlash(Color.White);
        Host.Step(0.1);
        Assert.NotEqual(QVConstants.QVColorBlueGlow, label.Color);
        label.AnimateTextFlash(new(1, 0, 0));
        Host.Step(0.3);
        Assert.Equal(QVConstants.QVColorBlueGlow, label.Color);
    }

    [Fact]
    public void Delayed_callbacks_are_called_in_time()
    {
        StartAnimation(UIKit.animateWithDurationAndDelayAnimationsCompletion(0.5f, 0.2f, () => calls++, () => calls += 10));
        Host.Step(0.1);
        Assert.Equal(0, calls);
        Host.Step(0.2);
        Assert.Equal(1, calls);
        Host.Step(0.5);
        Assert.Equal(11, calls);
    }

    static void StartAnimation(System.Collections.IEnumerator routine) => AppDelegate.StartChildCoroutine(routine);

    [Fact]
    public void A_blinking_view_stays_within_its_bounds_and_is_restored()
    {
        var blink = view.Add<BlinkEffect>();
        blink.blinkRate = 6;
        blink.minOpacity = 0.2f;
        blink.maxOpacity = 0.8f;

        List<float> alphas = [];
        for (var i = 0; i < 60; i++)
        {
            Host.Step();
            alphas.Add(view.Get<CanvasGroup>()!.Alpha);
        }
        Assert.Equal((0.2f, 0.8f), (alphas.Min(), alphas.Max()));

        blink.Destroy();
        Host.Step();
        Assert.Equal(1, view.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void A_video_appears_with_its_first_frame()
    {
        var image = view.Add<Image>();
        var player = view.Add<TestVideoPlayer>();
        view.Add<PlayVideo>();
        Host.Step(0.1);
        Assert.Null(image.Sprite);
        player.Picture = new(2, 2);
        Host.Step();
        Assert.Same(player.Picture, image.Sprite!.Texture);
    }

    sealed class TestVideoPlayer : Component, IVideoPlayer
    {
        public Texture? Picture { get; set; }
    }

    [Fact]
    public void An_animated_sprite_can_hold_its_last_frame()
    {
        var image = view.Add<Image>();
        var animation = view.Add<AnimatedSprite>();
        animation.targetImage = image;
        animation.speed = 0.39f;
        animation.delayLastSprite = true;
        animation.sprites = [.. Enumerable.Range(0, 4).Select(i => Assets.Get<Sprite>($"Icon_IncomingTransmission_{i}")!)];
        Host.Step(1);
        Assert.Null(image.Sprite); // empty until the animation is started

        animation.animate = true;
        Host.Step(0.2);
        var shownFrames = new List<int>();
        for (var i = 0; i < 8; i++, Host.Step(0.39))
            shownFrames.Add(animation.sprites.IndexOf(image.Sprite!));
        Assert.Equal([0, 1, 2, 3, 3, 3, 0, 1], shownFrames);
    }
}
