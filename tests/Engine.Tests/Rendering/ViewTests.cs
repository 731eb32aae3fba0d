/*
 * Checks the numbers and states behind a view without reading any drawn pixels: where the picture
 * lies in a window, how world, screen and widget positions convert into each other, how renderers
 * share materials, how quality follows speed, and how a picture passes through PNG. Quality and
 * Screen are static, so a test sets the values it depends on before it calls what it checks.
 * Changes of quality that take time are followed by stepping frames.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ViewTests : EngineTest
{
    /// <summary>
    /// At 5120 by 1440 the picture is 3456 wide, 2.4 times its height, which leaves (5120 - 3456) /
    /// 2 = 832 on each side. At 500 by 1600 it is 500 * 16 / 9, rounded to 889, high, and the odd
    /// remainder of 711 gives 355 below.
    /// </summary>
    [Theory]
    [InlineData(900, 1600, 0, 0, 900, 1600)]
    [InlineData(1920, 1080, 0, 0, 1920, 1080)]
    [InlineData(3440, 1440, 0, 0, 3440, 1440)]
    [InlineData(5120, 1440, 832, 0, 3456, 1440)]
    [InlineData(500, 1600, 0, 355, 500, 889)]
    [InlineData(1, 1, 0, 0, 1, 1)]
    public void The_picture_fills_every_window_but_the_strangest_and_is_centred_there(int width, int height, int x, int y, int pictureWidth, int pictureHeight) =>
        Assert.Equal(new PictureFit(x, y, pictureWidth, pictureHeight), PictureFit.In(width, height));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Screen_points_and_world_points_lead_to_each_other(bool isOrthographic)
    {
        // Shift, position and a turn about all three axes are set together, so that a wrong sign
        // or order in one conversion shows.
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.IsOrthographic, camera.Shift) = (isOrthographic, new Vector2(-0.4f, 0.1f));
        camera.Transform.SetWorldPose(new Vector3(3, 2, -8), Maths.FromEuler(12, -20, 5));
        var point = new Vector3(1, 1.5f, 4);
        // The result carries a depth in Z. ScreenToWorld needs it to find the point again, while
        // ScreenRay gets only X and Y.
        var screen = camera.WorldToScreen(point);
        Assert.True(Vector3.Distance(point, camera.ScreenToWorld(screen)) < 1e-3f);
        var ray = camera.ScreenRay(new Vector2(screen.X, screen.Y));
        // The length of the cross product is zero only if the point lies on the line of the ray.
        Assert.True(Vector3.Cross(point - ray.Origin, ray.Direction).Length() < 1e-3f);

        // Dividing by W gives -1 to 1 across the picture. Screen X and Y are brought to the same
        // range, with Y growing the same way in both.
        var drawn = Vector4.Transform(new Vector4(point, 1), camera.ViewProjection);
        Assert.Equal(screen.X / Screen.Width * 2 - 1, drawn.X / drawn.W, 1e-4f);
        Assert.Equal(screen.Y / Screen.Height * 2 - 1, drawn.Y / drawn.W, 1e-4f);
    }

    /// <summary>Screens are as wide on a squarer monitor as at 16:9, and no higher on a wider one: a figure stands where they leave room for it.</summary>
    [Theory]
    [InlineData(1280, 720, -652)]
    [InlineData(1440, 1080, -652)]
    [InlineData(2560, 1080, -652)]
    public void What_a_camera_moves_aside_keeps_its_place_among_the_widgets(int width, int height, float units)
    {
        (Screen.Width, Screen.Height) = (width, height);
        var camera = new SceneObject("Camera").Add<Camera>(c => c.Shift = new Vector2(-0.4246f, 0));
        var screen = WidgetRoot.Create();
        Step();
        // The point lies on the camera's axis, so without the shift it would be at 0.5. What
        // remains, times the root's width, is the shift in widget units.
        Assert.Equal(units, (camera.WorldToViewport(new Vector3(0, 0, 5)).X - 0.5f) * screen.Width, 1f);
    }

    [Fact]
    public void A_renderer_gets_its_own_copy_of_a_material_when_it_asks_for_it()
    {
        var shared = new Material("Lit", "Grass").Set("_Gloss", 0.5f);
        var first = new SceneObject("A").Add<MeshRenderer>(r => r.SharedMaterial = shared);
        var second = new SceneObject("B").Add<MeshRenderer>(r => r.SharedMaterial = shared);
        // Asking for Material makes the copy once and returns it from then on. SharedMaterial
        // makes none, so the second renderer still reads 0.5 after the copy is set to 0.9.
        var own = first.Material!;
        Assert.Equal("Grass (Instance)", own.Name);
        Assert.Same(own, first.Material);
        own.Set("_Gloss", 0.9f);
        Assert.Equal(0.5f, second.SharedMaterial!.GetFloat("_Gloss"));
    }

    [Fact]
    public void A_material_has_the_properties_of_its_shader_with_their_first_values()
    {
        var material = new Material("Unlit/Transparent");
        Assert.True(material.Has("_TintColor"));
        Assert.True(material.Has("_MainTex"));
        Assert.False(material.Has("_Speed"));
        Assert.Equal(Color.White, material.GetColor("_TintColor"));
    }

    [Fact]
    public void Unknown_quality_levels_change_nothing()
    {
        Quality.Set(4);
        Quality.Set(-1);
        // Both -1 and 6 are ignored, and the name is still that of level 4.
        Quality.Set(6);
        Assert.Equal("Beautiful", Quality.Name);
    }

    /// <summary>Else the two would chase each other: pixels come back when the level falls, and the level when they go.</summary>
    [Theory]
    [InlineData(1, 4, 4)]
    [InlineData(1, 2, 3)]
    [InlineData(0.8f, 4, 3)]
    [InlineData(0.8f, 2, 3)]
    [InlineData(0.7f, 4, 3)]
    [InlineData(0.7f, 2, 2)]
    public void Where_the_processor_draws_the_level_waits_for_the_worlds_scale(float scale, int wanted, int level)
    {
        (Quality.IsDrawnByProcessor, Quality.WorldScale) = (true, scale);
        // A refused change leaves level 3. Of these scales, only 1 lets it rise to 4 and only 0.7
        // lets it fall to 2; at 0.8 it stays either way.
        Quality.SetForSpeed(wanted);
        Assert.Equal(level, Quality.Level);
    }

    /// <summary>
    /// Thirty pictures a second allow 33.3 ms each. If time grows with the pixels, 14 ms at 400
    /// rows becomes about 14 * (540 / 400)² = 25.5 ms at 540, which fits, while 17 ms becomes 31
    /// and is too close.
    /// </summary>
    [Theory]
    [InlineData(640, 42, 540)] // a film with two teams
    [InlineData(540, 35, 400)] // the same on a slow machine
    [InlineData(400, 35, 400)]
    [InlineData(400, 17, 400)]
    [InlineData(400, 14, 540)]
    [InlineData(540, 22, 540)] // or it would soon be too slow again
    [InlineData(540, 18, 640)]
    [InlineData(640, 30, 640)]
    [InlineData(640, 8, 712)]
    public void Where_the_processor_draws_the_world_has_the_rows_that_thirty_pictures_a_second_allow(int rows, double milliseconds, int then)
    {
        (Quality.IsDrawnByProcessor, Screen.Height) = (true, 720);
        Assert.Equal(then, WorldScaler.Choose(rows / 720f, milliseconds / 1000) * 720, 0.1f);
    }

    [Fact]
    public void What_is_on_the_screen_keeps_its_shaders_until_the_next_world_is_shown()
    {
        Quality.IsDrawnByProcessor = true;
        Quality.Set(2);
        Quality.Set(1, withExpensive: false);
        // Even once settled, the new level only waits in Coming; ShowComing is what makes it the
        // compiled one.
        Quality.Settle();
        Assert.Equal(("Simple", "Fast"), (Quality.Compiled!.Name, Quality.Coming!.Name));
        Quality.ShowComing();
        Assert.Equal("Fast", Quality.Compiled!.Name);
    }

    [Fact]
    public void A_level_chosen_for_speed_comes_gradually_and_one_asked_for_at_once()
    {
        Quality.Set(2);
        Quality.SetForSpeed(0);
        // Nothing has moved yet, as no frame has been stepped since the level was chosen.
        Assert.Equal((1, 0.65f), (Quality.ShadowStrength, Quality.Detail));
        StepSeconds(0.75f);
        // Half the shadow is gone after 0.75 seconds, so the whole change takes about 1.5 and is
        // over after the next second.
        Assert.Equal(0.5f, Quality.ShadowStrength, 0.05f);
        StepSeconds(1);
        Assert.Equal((0, 0.25f), (Quality.ShadowStrength, Quality.Detail));
        Quality.SetForSpeed(2);
        // Set overrides the gradual rise just begun: both values are full without a step.
        Quality.Set(5);
        Assert.Equal((1, 1), (Quality.ShadowStrength, Quality.Detail));
    }

    [Fact]
    public void A_picture_survives_its_png()
    {
        // The first pixel has an alpha of only 40, so its colours must come back exactly in spite
        // of being nearly transparent.
        var texture = new Texture(2, 1, [10, 20, 30, 40, 250, 128, 0, 255]);
        var read = Picture.Decode(Picture.EncodePng(texture))!;
        Assert.Equal((2, 1), (read.Width, read.Height));
        Assert.Equal(texture.Pixels, read.Pixels);
        Assert.Null(Picture.Decode([]));
        Assert.Null(Picture.Decode([1, 2, 3]));
        // The data is valid, but the picture is 2 wide and the limit is 1, so it is refused with
        // null just like unreadable bytes.
        Assert.Null(Picture.Decode(Picture.EncodePng(texture), largest: 1));
    }
}
