using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class StageTests : IDisposable
{
    readonly HeadlessHost host = new(320, 180);

    public StageTests() => Shaders.Add("Test.Place", """
        uniform float Blue;
        half4 paint(Surface s) { return half4(half2(s.uv), half(Blue), 1); }
        """);

    public void Dispose() => host.Dispose();

    static Camera AddCamera(float fieldOfView)
    {
        var camera = new Node("camera").Add<Camera>();
        camera.Size = 0.75f;
        camera.FieldOfView = fieldOfView;
        return camera;
    }

    static Sphere AddSphere(string name, float blue = 0)
    {
        var sphere = new Node(name).Add<Sphere>();
        sphere.Material = new Material("Test.Place");
        sphere.Material!.Set("Blue", blue);
        return sphere;
    }

    [Theory]
    [InlineData(320, 240)]
    [InlineData(320, 200)]
    [InlineData(400, 180)]
    public void Other_shapes_show_more_around_the_same_picture(int width, int height)
    {
        Screen.Resize(width, height);
        foreach (var fieldOfView in new[] { 0, 50 })
        {
            var camera = AddCamera(fieldOfView);
            var position = camera.ToScreen(new(0.5f, -0.25f, 0));
            var middle = new Vector3(width / 2f, height / 2f, 10);
            Screen.Resize(320, 180);
            Assert.Equal(camera.ToScreen(new(0.5f, -0.25f, 0)) - new Vector3(160, 90, 10), position - middle);
            Screen.Resize(width, height);
        }
    }

    /// <summary>Only what a large sphere hides is left out of the picture.</summary>
    [Theory]
    [InlineData(1.3f, 0, 2.4f)]
    [InlineData(-1.3f, 0.2f, 2.4f)]
    [InlineData(0.4f, 0, 1.6f)] // the background is visible on both sides
    [InlineData(0, 0, 4)]
    public void What_is_behind_a_ball_is_seen_all_around_it(float x, float y, float size)
    {
        var camera = AddCamera(0);
        var stars = new Node("stars") { LocalPosition = new Vector3(0, 0, 20) }.Add<StageSprite>();
        stars.Sprite = new Sprite(400, 400, static canvas => canvas.Clear(SKColors.White));
        var sphere = AddSphere("sphere");
        sphere.Node.LocalPosition = new Vector3(x, y, 0);
        sphere.Node.LocalScale = new Vector3(size);
        for (var i = 0; i < 3; i++)
            host.TakeScreenshot().Dispose(); // until the static background is cached
        using var picture = host.TakeScreenshot();

        for (var row = 0; row < 180; row += 3)
        {
            for (var column = 0; column < 320; column++)
            {
                if (Hits(column - 2, row - 2) == Hits(column + 2, row + 2)
                    && Hits(column - 2, row + 2) == Hits(column + 2, row - 2))
                    Assert.Equal(!Hits(column, row), picture.GetPixel(column, row) == SKColors.White);
            }
        }

        bool Hits(int column, int row) => sphere.Intersect(camera.RayAt(new Vector2(column, 180 - row))) != null;
    }

    [Fact]
    public void What_stands_still_far_away_is_painted_once()
    {
        var camera = AddCamera(0);
        var far = new Node("far") { LocalPosition = new Vector3(0, 0, 20) }.Add<Stars>();
        AddSphere("sphere").Node.LocalPosition = new Vector3(1, 0, 0);
        for (var i = 0; i < 10; i++)
            Assert.Equal(SKColors.Red, Paint());
        var painted = far.Painted;
        for (var i = 0; i < 10; i++)
            Assert.Equal(SKColors.Red, Paint());
        Assert.Equal(painted, far.Painted);
        far.Color = SKColors.Lime;
        Assert.Equal(SKColors.Lime, Paint());
        camera.Background = Color.White;
        far.Node.Active = false;
        Assert.Equal(SKColors.White, Paint());

        SKColor Paint()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(20, 90);
        }
    }

    [Fact]
    public void A_picture_that_stands_still_is_painted_anew_when_its_sprite_changes()
    {
        AddCamera(0);
        var shown = new Node("far").Add<StageSprite>();
        var color = SKColors.Red;
        var drawn = shown.Sprite = new Sprite(100, 100, canvas => canvas.Clear(color));
        Assert.Equal(SKColors.Red, Kept());
        color = SKColors.Lime;
        drawn.Invalidate();
        Assert.Equal(SKColors.Lime, Kept());

        var texture = Texture.Draw(100, 100, static canvas => canvas.Clear(SKColors.Red));
        shown.Sprite = new Sprite(texture);
        Assert.Equal(SKColors.Red, Kept());
        texture.SetPixels([.. Enumerable.Repeat(SKColors.Blue, 100 * 100)]);
        Assert.Equal(SKColors.Blue, Kept());

        SKColor Kept()
        {
            for (var i = 0; i < 3; i++)
                host.TakeScreenshot().Dispose();
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90);
        }
    }

    sealed class Stars : Prop
    {
        public SKColor Color = SKColors.Red;
        public int Painted;

        protected internal override int? StateFor(Camera camera) => Color.GetHashCode();

        public override void Paint(SKCanvas canvas, Camera camera)
        {
            canvas.Clear(Color);
            Painted++;
        }
    }

    /// <summary>
    /// The shader and the hit test must agree on the texture coordinates of each point, however the sphere is turned.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 1)]
    [InlineData(0, 30, 60, 1)]
    [InlineData(0, 20, 200, 0.01f)]
    [InlineData(12, 0, 0, 1)]
    [InlineData(12, 30, 60, 1)]
    [InlineData(12, 60, 10, 0.3f)]
    public void A_sphere_is_drawn_where_rays_meet_it(float fieldOfView, float pitch, float yaw, float depth)
    {
        var camera = AddCamera(fieldOfView);
        var sphere = AddSphere("sphere");
        sphere.Node.LocalScale = new Vector3(1, 1, depth);
        sphere.Node.LocalAngles = new Vector3(pitch, yaw, 15);
        sphere.Node.LocalPosition = new Vector3(0.3f, 0.1f, 0);
        using var picture = host.TakeScreenshot();

        var met = 0;
        var missed = 0;
        for (var y = 5; y < 180; y += 10)
        {
            for (var x = 5; x < 320; x += 10)
            {
                var pixel = picture.GetPixel(x, y);
                var nearby = new[] { Meet(x - 3, y), Meet(x + 3, y), Meet(x, y - 3), Meet(x, y + 3) };
                if (Meet(x, y) is not { } uv)
                {
                    if (!nearby.All(n => n == null)) continue;
                    missed++;
                    Assert.Equal(SKColors.Black, pixel);
                    continue;
                }
                if (nearby.Any(n => n == null)) continue; // the coordinates change too quickly near the edge
                met++;
                var across = Math.Abs(pixel.Red / 255f - uv.X);
                Assert.True(Math.Min(across, 1 - across) < 0.02f && Math.Abs(pixel.Green / 255f - uv.Y) < 0.02f,
                    $"({x}, {y}): {pixel} is not {uv}");
            }
        }
        Assert.True(met > 20 && missed > 20);

        Vector2? Meet(int x, int y) => sphere.Intersect(camera.RayAt(new Vector2(x + 0.5f, 180 - y - 0.5f)));
    }

    [Fact]
    public void The_flattest_sphere_has_an_edge()
    {
        AddCamera(0);
        var node = AddSphere("sphere", blue: 1).Node;
        node.LocalScale = new(1, 1, 0.001f);
        node.LocalAngles = new(0, 90, 0);
        using var picture = host.TakeScreenshot();
        Assert.InRange(Enumerable.Range(0, 320).Count(x => picture.GetPixel(x, 90).Blue == 255), 6, 12);
    }

    /// <summary>A cached camera draws over the others. Where it sees nothing, they stay visible.</summary>
    [Fact]
    public void A_still_keeps_its_first_picture_and_lies_over_the_live_one()
    {
        AddCamera(0).Layers.Add("Live");
        var camera = AddCamera(0);
        camera.Order = 1;
        camera.Background = null;
        camera.CacheScale = 0.5f;
        camera.Layers.Add("Still");
        var behind = AddSphere("behind");
        var before = AddSphere("before", blue: 1);
        behind.Node.Layer = "Live";
        before.Node.Layer = "Still";
        before.Node.LocalScale = new(0.5f);
        using var first = host.TakeScreenshot();
        Assert.Equal((255, 0), (first.GetPixel(160, 90).Blue, first.GetPixel(160, 45).Blue));

        behind.Material!.Set("Blue", 1);
        before.Node.Active = false;
        using var second = host.TakeScreenshot();
        Assert.Equal(first.GetPixel(160, 90), second.GetPixel(160, 90));
        Assert.Equal(255, second.GetPixel(160, 45).Blue);

        behind.Material!.Set("Blue", 0);
        camera.CacheLifetime = 0.1f;
        Assert.Equal((255, 0), (BlueAfter(0.05), BlueAfter(0.06)));

        int BlueAfter(double seconds)
        {
            host.Step(seconds);
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Blue;
        }
    }

    [Fact]
    public void What_faces_the_viewer_is_a_quarter_around_and_east_is_right()
    {
        var camera = AddCamera(0);
        var sphere = AddSphere("sphere");
        Assert.Equal(new Vector2(0.25f, 0.5f), sphere.Intersect(camera.RayAt(new Vector2(160, 90))));
        Assert.InRange(sphere.Intersect(camera.RayAt(new Vector2(190, 90)))!.Value.X, 0.26f, 0.4f);
        Assert.Null(sphere.Intersect(camera.RayAt(new Vector2(10, 90))));
        sphere.Node.LocalAngles = new Vector3(0, 90, 0);
        Assert.Equal(0.5f, sphere.Intersect(camera.RayAt(new Vector2(160, 90)))!.Value.X, 0.001f);
    }

    [Fact]
    public void What_is_nearer_covers_what_is_behind_and_layers_choose()
    {
        var camera = AddCamera(0);
        var near = AddSphere("near", 1);
        var far = AddSphere("far", 0.5f);
        near.Node.LocalPosition = new Vector3(0, 0, -3);
        Assert.Equal(255, Blue());
        near.Node.LocalPosition = new Vector3(0, 0, 3);
        Assert.Equal(128, Blue());
        far.Node.Layer = "other";
        camera.Layers.Add("Default");
        Assert.Equal(255, Blue());
        near.Node.LocalPosition = new Vector3(0, 0, -11); // behind the camera
        Assert.Equal(0, Blue());

        int Blue()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Blue;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    public void Screen_and_world_lead_to_each_other(float fieldOfView)
    {
        var camera = AddCamera(fieldOfView);
        camera.Node.LocalPosition = new Vector3(1, 2, -5);
        camera.Node.LocalAngles = new Vector3(10, 200, 5);
        var pixel = new Vector2(70, 130);
        var ray = camera.RayAt(pixel);
        var back = camera.ToScreen(ray.Origin + ray.Direction * 7);
        Assert.True(Vector2.Distance(pixel, new Vector2(back.X, back.Y)) < 0.05f, back.ToString());
    }

    [Fact]
    public void A_broken_shader_is_logged_once_and_draws_nothing()
    {
        var lines = new List<string>();
        void Listen(LogLevel level, string text) => lines.Add(text);
        Log.Written += Listen;
        Shaders.Add("Test.Broken", "half4 paint(Surface s) { return nothing; }");
        AddCamera(0);
        AddSphere("sphere").Material = new Material("Test.Broken");
        host.TakeScreenshot().Dispose();
        using var picture = host.TakeScreenshot();
        Assert.Null(new Material("Test.Broken").ToShader(new Vector2(10)));
        Log.Written -= Listen;
        Assert.Equal(SKColors.Black, picture.GetPixel(160, 90));
        Assert.Equal(2, lines.Count); // one for spheres and one for rectangles
        Assert.All(lines, line => Assert.Contains("Test.Broken", line));
    }

    [Fact]
    public void A_sun_fades_behind_a_sphere()
    {
        AddCamera(0);
        var sphere = AddSphere("sphere").Node;
        sphere.LocalPosition = new Vector3(0, 0, 2);
        var sun = new Node("sun").Add<Flare>();
        Assert.True(Light(0, 0, 5) == 0, "it shines through the sphere");
        Assert.True(Light(0, 0, 1) > 200, "it does not shine before the sphere");
        var edge = Light(0.5f, 0, 5);
        var open = Light(0.9f, 0, 5);
        Assert.True(open > 200 && edge > 0 && edge < open, $"{edge} at the edge, {open} in the open");
        sphere.LocalScale = new(1, 1, 0.01f);
        sphere.LocalAngles = new(0, 90, 0); // flat and seen from the edge
        Assert.Equal((open, 0), (Light(0.3f, 0, 5), Light(0, 0.3f, 5)));
        sphere.LocalScale = default; // a sphere without a size hides nothing
        Assert.Equal(open, Light(0.3f, 0, 5));

        int Light(float x, float y, float z)
        {
            sun.Node.LocalPosition = new Vector3(x, y, z);
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160 + (int)(x * 120) + 3, 90 - (int)(y * 120)).Blue;
        }
    }

    /// <summary>For a moment, the mesh only touches the edge of the picture, and covers none of it.</summary>
    [Fact]
    public void A_small_mesh_leaves_the_picture_without_a_fault()
    {
        AddCamera(0);
        var mesh = new Node("leaver").Add<Mesh>();
        mesh.SetShape([new(-0.02f, -0.02f, 0), new(-0.02f, 0.02f, 0), new(0.02f, 0.02f, 0)], [0, 1, 2]);
        List<string> faults = [];
        Log.Written += Note;
        for (var x = 1.3f; x < 1.45f; x += 0.004f)
        {
            mesh.Node.LocalPosition = new Vector3(x, 0, 0);
            host.TakeScreenshot().Dispose();
        }
        Log.Written -= Note;
        Assert.Empty(faults);

        void Note(LogLevel level, string line)
        {
            if (level == LogLevel.Error && line.Contains("leaver"))
                faults.Add(line);
        }
    }

    [Fact]
    public void A_mesh_shows_its_front_and_textures_and_two_halves_of_a_ring_go_around_a_sphere()
    {
        AddCamera(0);
        var mesh = new Node("square").Add<Mesh>();
        mesh.SetShape(
            [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)], [0, 1, 2, 0, 2, 3],
            [new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
        Assert.Equal(SKColors.White, At(130, 90));
        mesh.Material = new Material("Test.Place");
        Assert.True(At(105, 35) is { Red: < 20, Green: > 235 }, "the texture stands on its head");
        mesh.Node.LocalAngles = new Vector3(0, 180, 0);
        Assert.Equal(SKColors.Black, At(130, 90));

        mesh.IsTwoSided = true;
        AddSphere("sphere", 1).Node.LocalScale = new Vector3(0.5f);
        mesh.Node.LocalAngles = new Vector3(60, 0, 0); // one edge is in front of the sphere, but the center counts
        mesh.Node.LocalPosition = new Vector3(0, 0, -0.1f);
        Assert.Equal(0, At(160, 90).Blue);
        mesh.Node.LocalPosition = new Vector3(0, 0, 0.1f);
        Assert.Equal(255, At(160, 90).Blue);

        SKColor At(int x, int y)
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(x, y);
        }
    }

    [Fact]
    public void Pictures_cover_their_place_at_rest_and_in_motion()
    {
        AddCamera(0);
        var picture = new Node("picture").Add<StageSprite>();
        picture.Sprite = new Sprite(50, 25, static canvas => canvas.Clear(SKColors.White));
        picture.Color = new Color(1, 0.5f, 0);
        picture.Node.LocalPosition = new Vector3(-0.25f, 0.125f, 3);
        for (var frame = 0; frame < 3; frame++)
        {
            using var screen = host.TakeScreenshot();
            Assert.Equal(new SKColor(255, 128, 0), screen.GetPixel(102, 62));
            Assert.Equal(new SKColor(255, 128, 0), screen.GetPixel(157, 88));
            Assert.Equal(SKColors.Black, screen.GetPixel(98, 62));
            Assert.Equal(SKColors.Black, screen.GetPixel(102, 92));
        }
    }

    [Fact]
    public void Particles_stay_where_they_are_when_the_camera_moves_with_the_air()
    {
        var camera = AddCamera(50);
        var snow = new Node("snow").Add<Particles>();
        snow.Count = 3000;
        using var before = host.TakeScreenshot();
        snow.Drift = new Vector3(3, -2, 40);
        camera.Node.Position += snow.Drift;
        using var along = host.TakeScreenshot();
        Assert.True(Count(before) > 200);
        Assert.InRange(Differences(before, along), 0, 20);
        snow.Drift += new Vector3(0, -0.5f, 0);
        using var after = host.TakeScreenshot();
        Assert.True(Differences(along, after) > 200);

        static int Count(SKBitmap picture) => picture.Pixels.Count(static p => p.Red > 60);
        static int Differences(SKBitmap a, SKBitmap b) =>
            a.Pixels.Zip(b.Pixels).Count(static p => Math.Abs(p.First.Red - p.Second.Red) > 60);
    }

    [Fact]
    public void The_sky_turns_with_the_camera()
    {
        var camera = AddCamera(40);
        camera.Sky = new Material("Test.Place");
        Assert.Equal(0.75f * 255, Red(), 2f); // looking along the z-axis
        camera.Node.LocalAngles = new Vector3(0, 90, 0);
        Assert.Equal(0.5f * 255, Red(), 2f); // looking along the x-axis

        float Red()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Red;
        }
    }
}
