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
    public void Other_window_proportions_show_more_around_the_same_picture(int width, int height)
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
    public void The_background_is_visible_up_to_the_edge_of_a_sphere(float x, float y, float size)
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
                if (IsOnSphere(column - 2, row - 2) == IsOnSphere(column + 2, row + 2)
                    && IsOnSphere(column - 2, row + 2) == IsOnSphere(column + 2, row - 2))
                    Assert.Equal(!IsOnSphere(column, row), picture.GetPixel(column, row) == SKColors.White);
            }
        }

        bool IsOnSphere(int column, int row) => sphere.Intersect(camera.RayAt(new Vector2(column, 180 - row))) != null;
    }

    [Fact]
    public void A_static_background_is_painted_only_once()
    {
        var camera = AddCamera(0);
        var background = new Node("far") { LocalPosition = new Vector3(0, 0, 20) }.Add<PropWithState>();
        AddSphere("sphere").Node.LocalPosition = new Vector3(1, 0, 0);
        for (var i = 0; i < 10; i++)
            Assert.Equal(SKColors.Red, GetColor());

        var painted = background.Painted;
        for (var i = 0; i < 10; i++)
            Assert.Equal(SKColors.Red, GetColor());
        Assert.Equal(painted, background.Painted);

        background.Color = SKColors.Lime;
        Assert.Equal(SKColors.Lime, GetColor());

        camera.Background = Color.White;
        background.Node.Active = false;
        Assert.Equal(SKColors.White, GetColor());

        SKColor GetColor()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(20, 90);
        }
    }

    [Fact]
    public void A_static_background_is_repainted_when_its_sprite_changes()
    {
        AddCamera(0);
        var background = new Node("far").Add<StageSprite>();
        var color = SKColors.Red;
        var sprite = background.Sprite = new Sprite(100, 100, canvas => canvas.Clear(color));
        Assert.Equal(SKColors.Red, GetCachedColor());

        color = SKColors.Lime;
        sprite.Invalidate();
        Assert.Equal(SKColors.Lime, GetCachedColor());

        var texture = Texture.Draw(100, 100, static canvas => canvas.Clear(SKColors.Red));
        background.Sprite = new Sprite(texture);
        Assert.Equal(SKColors.Red, GetCachedColor());

        texture.SetPixels([.. Enumerable.Repeat(SKColors.Blue, 100 * 100)]);
        Assert.Equal(SKColors.Blue, GetCachedColor());

        SKColor GetCachedColor()
        {
            for (var i = 0; i < 3; i++)
                host.TakeScreenshot().Dispose();
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90);
        }
    }

    sealed class PropWithState : Prop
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
    public void A_sphere_is_drawn_where_rays_hit_it(float fieldOfView, float pitch, float yaw, float depth)
    {
        var camera = AddCamera(fieldOfView);
        var sphere = AddSphere("sphere");
        sphere.Node.LocalScale = new Vector3(1, 1, depth);
        sphere.Node.LocalAngles = new Vector3(pitch, yaw, 15);
        sphere.Node.LocalPosition = new Vector3(0.3f, 0.1f, 0);
        using var picture = host.TakeScreenshot();

        var hits = 0;
        var misses = 0;
        for (var y = 5; y < 180; y += 10)
        {
            for (var x = 5; x < 320; x += 10)
            {
                var pixel = picture.GetPixel(x, y);
                var nearby = new[] { FindTextureCoordinates(x - 3, y), FindTextureCoordinates(x + 3, y),
                    FindTextureCoordinates(x, y - 3), FindTextureCoordinates(x, y + 3) };
                if (FindTextureCoordinates(x, y) is not { } uv)
                {
                    if (!nearby.All(n => n == null)) continue;

                    misses++;
                    Assert.Equal(SKColors.Black, pixel);
                    continue;
                }
                if (nearby.Any(n => n == null)) continue; // the coordinates change too quickly near the edge

                hits++;
                var redDifference = Math.Abs(pixel.Red / 255f - uv.X);
                Assert.True(Math.Min(redDifference, 1 - redDifference) < 0.02f && Math.Abs(pixel.Green / 255f - uv.Y) < 0.02f,
                    $"({x}, {y}): {pixel} is not {uv}");
            }
        }
        Assert.True(hits > 20 && misses > 20);

        Vector2? FindTextureCoordinates(int x, int y) => sphere.Intersect(camera.RayAt(new Vector2(x + 0.5f, 180 - y - 0.5f)));
    }

    [Fact]
    public void A_flat_sphere_is_visible_from_the_side()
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
    public void A_cached_camera_keeps_its_picture_and_draws_over_the_others()
    {
        AddCamera(0).Layers.Add("Live");
        var camera = AddCamera(0);
        camera.Order = 1;
        camera.Background = null;
        camera.CacheScale = 0.5f;
        camera.Layers.Add("Still");

        var behind = AddSphere("behind");
        var inFront = AddSphere("before", blue: 1);
        behind.Node.Layer = "Live";
        inFront.Node.Layer = "Still";
        inFront.Node.LocalScale = new(0.5f);

        using var first = host.TakeScreenshot();
        Assert.Equal((255, 0), (first.GetPixel(160, 90).Blue, first.GetPixel(160, 45).Blue));

        behind.Material!.Set("Blue", 1);
        inFront.Node.Active = false;
        using var second = host.TakeScreenshot();
        Assert.Equal(first.GetPixel(160, 90), second.GetPixel(160, 90));
        Assert.Equal(255, second.GetPixel(160, 45).Blue);

        behind.Material!.Set("Blue", 0);
        camera.CacheLifetime = 0.1f;
        Assert.Equal((255, 0), (GetBlueAfter(0.05), GetBlueAfter(0.06)));

        int GetBlueAfter(double seconds)
        {
            host.Step(seconds);
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Blue;
        }
    }

    [Fact]
    public void Rays_find_texture_coordinates_on_a_sphere()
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
    public void Near_objects_cover_far_ones_and_cameras_show_only_their_layers()
    {
        var camera = AddCamera(0);
        var near = AddSphere("near", 1);
        var far = AddSphere("far", 0.5f);
        near.Node.LocalPosition = new Vector3(0, 0, -3);
        Assert.Equal(255, GetBlue());

        near.Node.LocalPosition = new Vector3(0, 0, 3);
        Assert.Equal(128, GetBlue());

        far.Node.Layer = "other";
        camera.Layers.Add("Default");
        Assert.Equal(255, GetBlue());

        near.Node.LocalPosition = new Vector3(0, 0, -11); // behind the camera
        Assert.Equal(0, GetBlue());

        int GetBlue()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Blue;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    public void World_positions_can_be_converted_to_the_screen_and_back(float fieldOfView)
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
        using var log = new LogRecorder();
        Shaders.Add("Test.Broken", "half4 paint(Surface s) { return nothing; }");
        AddCamera(0);
        AddSphere("sphere").Material = new Material("Test.Broken");

        host.TakeScreenshot().Dispose();
        using var picture = host.TakeScreenshot();
        Assert.Null(new Material("Test.Broken").ToShader(new Vector2(10)));
        Assert.Equal(SKColors.Black, picture.GetPixel(160, 90));
        Assert.Equal(2, log.Lines.Count); // one for spheres and one for rectangles
        Assert.All(log.Lines, line => Assert.Contains("Test.Broken", line));
    }

    [Fact]
    public void A_sun_fades_behind_a_sphere()
    {
        AddCamera(0);
        var sphere = AddSphere("sphere").Node;
        sphere.LocalPosition = new Vector3(0, 0, 2);
        var sun = new Node("sun").Add<Flare>();
        Assert.True(GetLight(0, 0, 5) == 0, "it shines through the sphere");
        Assert.True(GetLight(0, 0, 1) > 200, "it does not shine before the sphere");

        var edge = GetLight(0.5f, 0, 5);
        var open = GetLight(0.9f, 0, 5);
        Assert.True(open > 200 && edge > 0 && edge < open, $"{edge} at the edge, {open} in the open");

        sphere.LocalScale = new(1, 1, 0.01f);
        sphere.LocalAngles = new(0, 90, 0); // flat and seen from the edge
        Assert.Equal((open, 0), (GetLight(0.3f, 0, 5), GetLight(0, 0.3f, 5)));

        sphere.LocalScale = default; // a sphere without a size hides nothing
        Assert.Equal(open, GetLight(0.3f, 0, 5));

        int GetLight(float x, float y, float z)
        {
            sun.Node.LocalPosition = new Vector3(x, y, z);
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160 + (int)(x * 120) + 3, 90 - (int)(y * 120)).Blue;
        }
    }

    /// <summary>For a moment, the mesh only touches the edge of the picture, and covers none of it.</summary>
    [Fact]
    public void A_mesh_at_the_edge_of_the_picture_causes_no_error()
    {
        AddCamera(0);
        var mesh = new Node("mesh").Add<Mesh>();
        mesh.SetShape([new(-0.02f, -0.02f, 0), new(-0.02f, 0.02f, 0), new(0.02f, 0.02f, 0)], [0, 1, 2]);
        using var log = new LogRecorder();
        for (var x = 1.3f; x < 1.45f; x += 0.004f)
        {
            mesh.Node.LocalPosition = new Vector3(x, 0, 0);
            host.TakeScreenshot().Dispose();
        }
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_mesh_shows_its_front_and_its_texture_and_is_sorted_by_its_center()
    {
        AddCamera(0);
        var mesh = new Node("square").Add<Mesh>();
        mesh.SetShape(
            [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)], [0, 1, 2, 0, 2, 3],
            [new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
        Assert.Equal(SKColors.White, GetColor(130, 90));

        mesh.Material = new Material("Test.Place");
        Assert.True(GetColor(105, 35) is { Red: < 20, Green: > 235 }, "the texture stands on its head");

        mesh.Node.LocalAngles = new Vector3(0, 180, 0);
        Assert.Equal(SKColors.Black, GetColor(130, 90));

        mesh.IsTwoSided = true;
        AddSphere("sphere", 1).Node.LocalScale = new Vector3(0.5f);
        mesh.Node.LocalAngles = new Vector3(60, 0, 0); // one edge is in front of the sphere, but the center counts
        mesh.Node.LocalPosition = new Vector3(0, 0, -0.1f);
        Assert.Equal(0, GetColor(160, 90).Blue);

        mesh.Node.LocalPosition = new Vector3(0, 0, 0.1f);
        Assert.Equal(255, GetColor(160, 90).Blue);

        SKColor GetColor(int x, int y)
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(x, y);
        }
    }

    [Fact]
    public void A_sprite_covers_exactly_its_area_in_every_frame()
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
    public void Particles_look_the_same_when_the_camera_drifts_with_them()
    {
        var camera = AddCamera(50);
        var snow = new Node("snow").Add<Particles>();
        snow.Count = 3000;
        using var before = host.TakeScreenshot();
        snow.Drift = new Vector3(3, -2, 40);
        camera.Node.Position += snow.Drift;
        using var along = host.TakeScreenshot();
        Assert.True(CountVisible(before) > 200);
        Assert.InRange(CountDifferences(before, along), 0, 20);

        snow.Drift += new Vector3(0, -0.5f, 0);
        using var after = host.TakeScreenshot();
        Assert.True(CountDifferences(along, after) > 200);

        static int CountVisible(SKBitmap picture) => picture.Pixels.Count(static p => p.Red > 60);
        static int CountDifferences(SKBitmap a, SKBitmap b) =>
            a.Pixels.Zip(b.Pixels).Count(static p => Math.Abs(p.First.Red - p.Second.Red) > 60);
    }

    [Fact]
    public void The_sky_turns_with_the_camera()
    {
        var camera = AddCamera(40);
        camera.Sky = new Material("Test.Place");
        Assert.Equal(0.75f * 255, GetRed(), 2f); // looking along the z-axis

        camera.Node.LocalAngles = new Vector3(0, 90, 0);
        Assert.Equal(0.5f * 255, GetRed(), 2f); // looking along the x-axis

        float GetRed()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(160, 90).Red;
        }
    }
}
