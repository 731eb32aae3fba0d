/*
 * Draws small scenes and looks at single places of the picture, to check cameras, canvases,
 * materials, textures, skins, light and shaders together. Draw hands the body of a test to the one
 * thread that owns the hidden window, and brings a failed assertion back from there. TakeShot
 * steps frames until a new picture is there, so settings made before it are in that picture,
 * unless the test is about a world that is kept standing still. Places run from -1 to 1 with y up.
 * The camera of AddCamera stands at z -10 and looks along z, so a smaller z is nearer.
 */
namespace Ostrelle.Engine.Tests;

public sealed class PictureTests : DrawnTest
{
    private static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    [DrawnFact]
    public void The_world_is_left_handed_and_near_things_cover_far_ones() => Draw(() =>
    {
        AddCamera();
        AddBox(new Vector3(0.5f, 0, 0), 0.4f, red);
        AddBox(new Vector3(0, 0.5f, 0), 0.4f, green);
        // Blue reaches from 0.1 to 0.9 and red from 0.3 to 0.7, so blue shows at 0.8 while the
        // nearer red covers it at 0.5.
        AddBox(new Vector3(0.5f, 0, 2), 0.8f, blue);
        var shot = TakeShot();
        Assert.Equal("red", shot.NameAt(0.5f, 0));
        Assert.Equal("green", shot.NameAt(0, 0.5f));
        Assert.Equal("blue", shot.NameAt(0.8f, 0));
        // A mirrored picture would have its boxes here.
        Assert.Equal("black", shot.NameAt(-0.5f, 0));
    });

    [DrawnFact]
    public void Cameras_draw_in_order_of_depth_and_only_their_layers() => Draw(() =>
    {
        // The camera that draws last is made first, so the order in which they are made cannot
        // help.
        var last = AddCamera(depth: 5);
        (last.Clear, last.Layers) = (ClearMode.DepthOnly, 1 << 3);
        AddCamera(depth: 1).Layers = 1;
        AddBox(Vector3.Zero, 1, red);
        // Green lies behind red and wins only because its camera clears the depth before it draws.
        AddBox(new Vector3(0, 0, 3), 0.4f, green).Object.Layer = 3;
        // Neither mask holds layer 4, so the nearest and largest box must not show.
        AddBox(new Vector3(0, 0, -3), 2, blue).Object.Layer = 4;
        var shot = TakeShot();
        Assert.Equal("green", shot.NameAt(0, 0));
        Assert.Equal("red", shot.NameAt(0.4f, 0));
    });

    /// <summary>Also where the world has fewer pixels than the screen.</summary>
    [DrawnFact]
    public void A_world_stands_between_a_background_and_the_screens() => Draw(() =>
    {
        // The world is drawn at half the size and has to be stretched to the place it would fill
        // anyway.
        Quality.WorldScale = 0.5f;
        AddCamera(depth: -10).Layers = 1 << 3;
        var world = AddCamera();
        (world.Clear, world.IsOrthographic, world.Layers) = (ClearMode.DepthOnly, false, 1);
        var screens = AddCamera(depth: 10);
        (screens.Clear, screens.Layers) = (ClearMode.DepthOnly, 1 << 4);
        AddBox(Vector3.Zero, 2, blue).Object.Layer = 3;
        AddBox(Vector3.Zero, 3, red);
        AddBox(Vector3.Zero, 0.4f, green).Object.Layer = 4;
        var shot = TakeShot();
        Assert.Equal("green", shot.NameAt(0, 0));
        // Here the green box has ended but the red one has not; at 0.9 only the background is
        // left.
        Assert.Equal("red", shot.NameAt(0.25f, 0));
        Assert.Equal("blue", shot.NameAt(0.9f, 0));
    });

    /// <summary>The quick way of a processor that draws took parts of one colour for another's.</summary>
    [DrawnFact]
    public void Flat_pictures_keep_their_colours_where_the_processor_draws() => Draw(() =>
    {
        AddCamera();
        Quality.IsDrawnByProcessor = true;
        var texture = new Texture(8, 8, [.. Enumerable.Repeat<byte[]>([255, 204, 153, 255], 64).SelectMany(static pixel => pixel)]);
        // The left half is drawn plainly, the right half through a layer with an alpha of 0.5.
        foreach (var (left, share) in new[] { (-1, 1f), (0, 0.5f) })
        {
            var canvas = new SceneObject("Canvas").Add<Canvas>();
            if (share < 1) (canvas.DrawOrder, canvas.Layer) = (1, new CanvasLayer { Alpha = share, Area = new Rect(0, 0, 1, 1) });
            canvas.AddPicture(texture, new Rect(left, -1, 1, 2), new Rect(0, 0, 1, 1), new Color(0.25f, 0.5f, 1, 0.8f));
        }
        var shot = TakeShot();
        foreach (var (x, share) in new[] { (-0.5f, 1f), (0.5f, 0.5f) })
        {
            var color = shot.At(x, 0);
            // Texture, tint and the alpha of 0.8 multiply over black: 1 * 0.25 * 0.8 is 0.2, 0.8 *
            // 0.5 * 0.8 is 0.32, and 0.6 * 1 * 0.8 is 0.48. The layer halves each.
            Assert.Equal(0.2f * share, color.R, 0.01f);
            Assert.Equal(0.32f * share, color.G, 0.01f);
            Assert.Equal(0.48f * share, color.B, 0.01f);
        }
    });

    /// <summary>The career's map was gone at once when the shop came before it, and back as suddenly.</summary>
    [DrawnFact]
    public void A_world_that_goes_or_comes_with_a_soft_cut_does_so_gently() => Draw(() =>
    {
        // This camera draws only the blue box, which shows wherever the world is missing.
        AddCamera(depth: -10).Layers = 1 << 3;
        var world = AddCamera();
        (world.IsOrthographic, world.Layers) = (false, 1);
        AddBox(Vector3.Zero, 2, blue).Object.Layer = 3;
        AddBox(Vector3.Zero, 9, red);
        Assert.Equal("red", TakeShot().NameAt(0, 0));
        foreach (var (isSeen, before, after) in new[] { (false, "red", "blue"), (true, "blue", "red") })
        {
            // The cut starts before the world is switched, as it has to keep the picture from
            // before the change.
            SoftCut.Start();
            world.Enabled = isSeen;
            // The first picture after the switch still looks like the old one, and half a second
            // later the cut is over.
            Assert.Equal(before, TakeShot().NameAt(0, 0));
            StepSeconds(0.5f);
            Assert.Equal(after, TakeShot().NameAt(0, 0));
        }
    });

    /// <summary>A dialog over a match made the game stop where the processor draws.</summary>
    [DrawnFact]
    public void While_a_dialog_fades_in_the_world_stands_still_for_every_other_picture() => Draw(() =>
    {
        Quality.IsDrawnByProcessor = true;
        var wall = AddWallBehindScreens();
        Assert.Equal("red", TakeShot().NameAt(0.5f, 0));
        var dialog = new SceneObject("Dialog") { Layer = 4 }.Add<Canvas>();
        // The dialog gets a layer of its own, as one that fades has.
        dialog.Layer = new CanvasLayer { Area = new Rect(0, 0, 1, 1) };
        // Only the left half is covered, so the world can be watched in the right one.
        dialog.AddPicture(new Texture(1, 1, [255, 255, 255, 255]), new Rect(-1, -1, 1, 2), new Rect(0, 0, 1, 1), green);
        wall.Enabled = false;
        // The wall is gone already, but the first picture shows the world as it was and only the
        // second draws it anew. The dialog is there in both.
        foreach (var seen in new[] { "red", "black" })
        {
            var shot = TakeShot();
            Assert.Equal(("green", seen), (shot.NameAt(-0.5f, 0), shot.NameAt(0.5f, 0)));
        }
    });

    /// <summary>A bag was opened before a locker room that took most of the processors, and that nobody saw.</summary>
    [DrawnFact]
    public void A_hidden_world_stands_still_until_it_is_seen_again() => Draw(() =>
    {
        var wall = AddWallBehindScreens();
        Assert.Equal("red", TakeShot().NameAt(0, 0));
        var screen = new SceneObject("Screen") { Layer = 4 }.Add<Canvas>();
        // The canvas has no pictures, so what is seen is the world's last picture, although its
        // wall is switched off.
        screen.HidesWorld = true;
        wall.Enabled = false;
        for (var i = 0; i < 3; i++) Assert.Equal("red", TakeShot().NameAt(0, 0));
        screen.HidesWorld = false;
        // The very next picture must show the world as it is now.
        Assert.Equal("black", TakeShot().NameAt(0, 0));
    });

    /// <summary>Behind a dialog everything moved in each picture, at the cost of what moves in the dialog.</summary>
    [DrawnFact]
    public void What_lies_out_of_focus_is_blurred_and_moves_in_one_picture_of_several() => Draw(() =>
    {
        var wall = AddWallBehindScreens();
        var screen = new SceneObject("Screen") { Layer = 4 }.Add<Canvas>();
        screen.AddPicture(new Texture(1, 1, [255, 255, 255, 255]), new Rect(-1, -1, 1, 2), new Rect(0, 0, 1, 1), green);
        // Of 64 columns this is column 32, the first one right of the green edge.
        Assert.Equal("red", TakeShot().NameAt(0.02f, 0));
        // This dialog draws nothing itself; its softness alone blurs what has a lower draw order.
        var dialog = new SceneObject("Dialog") { Layer = 4 }.Add<Canvas>();
        (dialog.DrawOrder, dialog.Softness) = (1, 1);
        var edge = TakeShot().At(0.02f, 0);
        // Next to the edge both colours must have run into each other.
        Assert.True(edge is { R: > 0.2f and < 0.8f, G: > 0.2f and < 0.8f }, $"{edge}");

        Quality.IsDrawnByProcessor = true;
        // Makes the blurred picture once with the wall in it, so that there is an old one to keep.
        TakeShot();
        wall.Enabled = false;
        Assert.Equal("red", TakeShot().NameAt(0.9f, 0));
        // With the pictures before and after, six have passed since the wall went, and by then the
        // background must have been drawn anew.
        for (var i = 0; i < 4; i++) TakeShot();
        Assert.Equal("black", TakeShot().NameAt(0.9f, 0));
    });

    /// <summary>The game ended when a dialog came up at the start, before the world's pictures had been there.</summary>
    [DrawnFact]
    public void A_dialog_may_come_before_the_pictures_of_what_lies_behind_it() => Draw(() =>
    {
        AddWallBehindScreens();
        TakeShot();
        Quality.IsDrawnByProcessor = true;
        // Each texture takes 16 MB and all of them about 200, far more than one frame should bring
        // to the card. The boxes lie inside the wall and change nothing in the picture.
        for (var i = 0; i < 12; i++)
            Add(Primitives.Box(), Vector3.Zero, 1, new Material("Unlit") { MainTexture = new Texture(2048, 2048, new byte[2048 * 2048 * 4]) });
        // The dialog wants a blurred background before there is a finished picture of the world to
        // blur.
        new SceneObject("Dialog") { Layer = 4 }.Add<Canvas>().Softness = 1;
        for (var i = 0; i < 20; i++) TakeShot();
        Assert.Equal("red", TakeShot().NameAt(0.9f, 0));
    });

    /// <summary>The game ended when it lost its connection while it was loading.</summary>
    [DrawnFact]
    public void A_dialog_may_come_under_a_loading_screen() => Draw(() =>
    {
        AddWallBehindScreens();
        Quality.IsDrawnByProcessor = true;
        new SceneObject("Dialog") { Layer = 4 }.Add<Canvas>().Softness = 1;
        // This camera draws after all others, clears to black and finds nothing on layer 5, so it
        // covers the world and the dialog.
        var loading = AddCamera(depth: 20);
        loading.Layers = 1 << 5;
        for (var i = 0; i < 3; i++) Assert.Equal("black", TakeShot().NameAt(0.9f, 0));
        // Without the loading screen the blurred world has to be there in the next picture.
        loading.Enabled = false;
        Assert.Equal("red", TakeShot().NameAt(0.9f, 0));
    });

    /// <summary>A red wall that fills the world, and before it a camera for what has the layer 4.</summary>
    private static MeshRenderer AddWallBehindScreens()
    {
        // In these tests the camera with perspective draws the world, which is the part that can
        // be blurred, hidden or kept from the last picture.
        AddCamera().IsOrthographic = false;
        var screens = AddCamera(depth: 10);
        (screens.Clear, screens.Layers) = (ClearMode.DepthOnly, 1 << 4);
        return AddBox(Vector3.Zero, 9, red);
    }

    /// <summary>A duel's result was loaded for so long that the film before it ended hard.</summary>
    [Fact]
    public void A_soft_cut_outlasts_the_frame_that_loads_what_comes()
    {
        SoftCut.Start();
        // This one frame is longer than the cut, which half a second ends below, yet more than
        // half of the cut must be left.
        FrameLoop.Step(0.6f);
        Assert.True(SoftCut.Share > 0.5f);
        StepSeconds(0.5f);
        Assert.Equal(0, SoftCut.Share);
    }

    [DrawnFact]
    public void Fog_hides_what_is_far_from_cameras_that_see_it() => Draw(() =>
    {
        // The box is more than 9 away and the fog is full at 2, so nothing of its red is left.
        new SceneObject("Air").Add<Atmosphere>(a => (a.FogColor, a.FogStart, a.FogEnd) = (blue, 1, 2));
        var camera = AddCamera();
        AddBox(Vector3.Zero, 1, red);
        Assert.Equal("blue", TakeShot().NameAt(0, 0));
        camera.HasFog = false;
        Assert.Equal("red", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void Materials_beyond_the_parts_draw_the_last_part_again() => Draw(() =>
    {
        AddCamera();
        // The left pixel is blue, the right one clear. Without mips and with clamped edges the two
        // do not mix at the outer sides.
        var mark = new Texture(2, 1, [0, 0, 255, 255, 0, 0, 0, 0]) { HasMips = false, Wrap = TextureWrap.Clamp };
        // The box has one part and two materials, so the second one is drawn over the first, and
        // red shows through its clear half.
        var box = Add(Primitives.Box(), Vector3.Zero, 1, new Material("Unlit").Set("_Color", red), new Material("Unlit/Transparent") { MainTexture = mark });
        var shot = TakeShot();
        Assert.Equal("blue", shot.NameAt(-0.4f, 0));
        Assert.Equal("red", shot.NameAt(0.4f, 0));
        // Without materials there is nothing to draw, not even in a default colour.
        box.Materials = [];
        Assert.Equal("black", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void Three_dimensional_things_stand_between_canvases() => Draw(() =>
    {
        AddCamera();
        AddCard(0, new Rect(-1, -1, 2, 2), red);
        // Draw order decides here, not depth: the box comes after card 0 and before card 2.
        AddBox(Vector3.Zero, 1, green).DrawOrder = 1;
        AddCard(2, new Rect(-1, -1, 2, 1), blue);
        var shot = TakeShot();
        Assert.Equal("red", shot.NameAt(0, 0.8f));
        Assert.Equal("green", shot.NameAt(0, 0.3f));
        // The last card is cut to the lower half, so it covers the box only there.
        Assert.Equal("blue", shot.NameAt(0, -0.3f));

        static void AddCard(int order, Rect area, Color color)
        {
            var canvas = new SceneObject("Card").Add<Canvas>();
            canvas.DrawOrder = order;
            // The cut is set first because it holds for the pictures that are added after it.
            canvas.ClipTo(area);
            canvas.AddPicture(Texture.Default("white"), new Rect(-1, -1, 2, 2), new Rect(0, 0, 1, 1), color);
        }
    });

    /// <summary>Most pictures take a quicker way than those that are cut or lit.</summary>
    [DrawnFact]
    public void A_picture_looks_alike_whether_something_cuts_it_or_not() => Draw(() =>
    {
        AddCamera();
        var canvas = new SceneObject("Card").Add<Canvas>();
        var glass = new Texture(1, 1, [200, 100, 50, 128]);
        canvas.AddPicture(glass, new Rect(-1, 0, 2, 1), new Rect(0, 0, 1, 1), new Color(0.5f, 1, 1, 0.8f));
        // The cut begins at -0.5, so it takes away half of the lower picture and the upper one was
        // added before it.
        canvas.ClipTo(new Rect(-1, -0.5f, 2, 2));
        canvas.AddPicture(glass, new Rect(-1, -1, 2, 1), new Rect(0, 0, 1, 1), new Color(0.5f, 1, 1, 0.8f));
        var shot = TakeShot();
        // 200/255 * 0.5 * 0.8 * 128/255 is 0.157, over black.
        Assert.Equal(0.157f, shot.At(0, 0.5f).R, 0.01f);
        // The pictures differ only in the cut, so their colours must be exactly equal.
        Assert.Equal(shot.At(0, 0.5f), shot.At(0, -0.2f));
        Assert.Equal("black", shot.NameAt(0, -0.8f));
    });

    [DrawnFact]
    public void A_render_texture_keeps_its_picture_upright_and_clear_where_nothing_was_drawn() => Draw(() =>
    {
        var target = new RenderTexture(32, 32);
        var inner = AddCamera();
        (inner.Target, inner.Background, inner.Layers, inner.Enabled) = (target, Color.Clear, 1 << 3, false);
        // The box fills the upper right quarter, so a picture that is upside down or mirrored
        // would show.
        AddBox(new Vector3(0.5f, 0.5f, 0), 0.9f, red).Object.Layer = 3;
        inner.RenderNow();
        var read = new Shot(target.ReadBack());
        Assert.Equal("red", read.NameAt(0.5f, 0.5f));
        Assert.Equal(0, read.At(-0.5f, -0.5f).A);

        var screen = AddCamera();
        (screen.Layers, screen.Background) = (1, green);
        // The box fills the view with the target's picture, and the green background shows where
        // that is clear.
        Add(Primitives.Box(), Vector3.Zero, 2, new Material("Unlit/Transparent") { MainTexture = target });
        var shot = TakeShot();
        Assert.Equal("red", shot.NameAt(0.5f, 0.5f));
        Assert.Equal("green", shot.NameAt(-0.5f, 0.5f));
        // Red would be here if the picture were turned over on its way through the texture.
        Assert.Equal("green", shot.NameAt(0.5f, -0.5f));
    });

    [DrawnFact]
    public void Merged_meshes_look_like_their_pieces_mirrored_ones_too() => Draw(() =>
    {
        AddCamera();
        // The second piece is mirrored by its negative scale, which reverses the turn of its
        // triangles. Merge has to make up for that, or their fronts would face inwards.
        var merged = Mesh.Merge(
            (Primitives.Box(), Matrix4x4.CreateScale(0.4f) * Matrix4x4.CreateTranslation(-0.5f, 0, 0)),
            (Primitives.Box(), Matrix4x4.CreateScale(-0.4f, 0.4f, 0.4f) * Matrix4x4.CreateTranslation(0.5f, 0, 0)));
        Add(merged, Vector3.Zero, 1, new Material("Unlit").Set("_Color", red));
        var shot = TakeShot();
        Assert.Equal("red black red", $"{shot.NameAt(-0.5f, 0)} {shot.NameAt(0, 0)} {shot.NameAt(0.5f, 0)}");
        // The pieces reach from -0.7 to -0.3 and from 0.3 to 0.7, which makes 1.4 in all.
        Assert.Equal(new Vector3(1.4f, 0.4f, 0.4f), merged.Bounds.Size);
        // The sign of x tells the piece of a vertex and so its middle at -0.5 or 0.5; seen from
        // there, each normal must point outwards.
        Assert.All(merged.Normals.Zip(merged.Vertices), n => Assert.True(Vector3.Dot(n.First, n.Second - new Vector3(MathF.Sign(n.Second.X) * 0.5f, 0, 0)) > 0));
    });

    [DrawnFact]
    public void A_cover_replaces_what_the_camera_drew() => Draw(() =>
    {
        // The first row of a texture is the upper one, so red belongs at the top.
        AddCamera().Cover = new Texture(1, 2, [255, 0, 0, 255, 0, 0, 255, 255]) { HasMips = false, Wrap = TextureWrap.Clamp };
        // The box would fill the view with green if the cover did not replace it.
        AddBox(Vector3.Zero, 2, green);
        var shot = TakeShot();
        Assert.Equal("red", shot.NameAt(0, 0.9f));
        Assert.Equal("blue", shot.NameAt(0, -0.9f));
    });

    [DrawnFact]
    public void A_changed_texture_shows_its_new_rows() => Draw(() =>
    {
        AddCamera();
        var texture = new Texture(1, 2, [255, 0, 0, 255, 255, 0, 0, 255]) { HasMips = false, Wrap = TextureWrap.Clamp };
        Add(Primitives.Box(), Vector3.Zero, 2, new Material("Unlit") { MainTexture = texture });
        // The texture must have been drawn once, or its change would simply be part of the first
        // upload.
        Assert.Equal("red", TakeShot().NameAt(0, 0.8f));
        (texture.Pixels![0], texture.Pixels[1]) = (0, 255);
        // The first pixel was turned from red to green above; the second row is untouched and must
        // stay red.
        texture.Update(0, 1);
        var shot = TakeShot();
        Assert.Equal("green", shot.NameAt(0, 0.8f));
        Assert.Equal("red", shot.NameAt(0, -0.8f));
    });

    /// <summary>Or each picture would lie in memory twice.</summary>
    [DrawnFact]
    public void A_drawn_picture_keeps_no_pixels_but_can_still_be_read() => Draw(() =>
    {
        AddCamera();
        var times = 0;
        var texture = new Texture(1, 1, pixels =>
        {
            times++;
            PaintRed(pixels);
        });
        Add(Primitives.Box(), Vector3.Zero, 2, new Material("Unlit") { MainTexture = texture });
        Assert.Equal("red", TakeShot().NameAt(0, 0));
        // This has to be asked before Pixels is read, as reading paints the picture a second time.
        Assert.Equal(1, times);
        Assert.Equal([255, 0, 0, 255], texture.Pixels);
        Assert.Equal(2, times);
    });

    /// <summary>
    /// Only red and alpha are set, so the pixel has to arrive filled with zeros.
    /// </summary>
    private static void PaintRed(Span<byte> pixel) => (pixel[0], pixel[3]) = (255, 255);

    /// <summary>Or an hour of play would fill the memory with all screens that were ever open.</summary>
    [DrawnFact]
    public void A_picture_and_a_shader_that_made_room_come_back_when_they_are_used_again() => Draw(() =>
    {
        AddCamera();
        // A texture with a function that paints it can be made again after it was let go.
        var texture = new Texture(1, 1, PaintRed);
        Add(Primitives.Box(), new(-0.5f, 0, 0), 1, new Material("Unlit") { MainTexture = texture });
        Add(Primitives.Box(), new(0.5f, 0, 0), 1, new Material("Lamp"));
        Check();
        LetGoOfUnused();
        // Shows that it really left the card, or the second check would prove nothing.
        Assert.Null(texture.Gpu);
        Check();

        static void Check()
        {
            var shot = TakeShot();
            Assert.Equal(("red", "white"), (shot.NameAt(-0.5f, 0), shot.NameAt(0.5f, 0)));
        }
    });

    /// <summary>Or a window that comes back would lack texts and pictures for a moment.</summary>
    [DrawnFact]
    public void A_picture_makes_room_for_others_but_not_while_nobody_can_see_any() => Draw(() =>
    {
        const int seconds = 200;
        AddCamera();
        var texture = new Texture(1, 1, PaintRed);
        var box = Add(Primitives.Box(), Vector3.Zero, 1, new Material("Unlit") { MainTexture = texture });
        TakeShot();
        var onCard = texture.Gpu;
        // A single frame of 200 seconds, as after a long halt, must not count as long disuse.
        FrameLoop.Step(seconds);
        Assert.Same(onCard, texture.Gpu);
        // Frames have to go on while the window is minimised, or the waiting below would prove
        // nothing.
        Application.RunInBackground(texture, true);
        Application.FollowWindow(focused: false, minimised: true);
        // Nothing is drawn for 200 frames of a second each, yet the picture stays because nobody
        // could have seen any.
        Wait();
        Assert.Same(onCard, texture.Gpu);
        Application.FollowWindow(focused: true, minimised: false);
        // Now the window is seen but nothing uses the picture, so the same wait lets it go.
        box.Object.SetActive(false);
        Wait();
        Assert.Null(texture.Gpu);

        static void Wait()
        {
            for (var i = 0; i < seconds; i++) FrameLoop.Step(1);
        }
    });

    /// <summary>They are made beside the frames, each from the one before, whatever the sides.</summary>
    [DrawnFact]
    public void A_packed_picture_shows_upright_near_and_as_its_mean_from_afar() => Draw(() =>
    {
        var camera = AddCamera();
        // Red above, blue below, in rows of one pixel that are clear in turn.
        const int width = 37, height = 24;
        var texture = new Texture(width, height, static pixels =>
        {
            // The first 12 rows set byte 0, red, and the others byte 2, blue. i / width is the
            // row: pixel 37 begins row 1, which is odd and therefore clear.
            for (var i = 0; i < width * height; i++) (pixels[i * 4 + (i < width * height / 2 ? 0 : 2)], pixels[i * 4 + 3]) = (255, i / width % 2 == 0 ? (byte)255 : (byte)0);
        })
        { Wrap = TextureWrap.Clamp };
        var card = new SceneObject("Card").Add<Canvas>();
        card.AddPicture(texture, new Rect(-1, -1, 2, 2), new Rect(0, 0, 1, 1), Color.White);
        var shot = TakeShot();
        Assert.Equal("red", shot.NameAt(0, 0.98f));
        // A row of the texture is under three pixels high here, so the places are chosen to hit
        // rows that are not clear: row 0 above and row 22 here.
        Assert.Equal("blue", shot.NameAt(0, -0.87f));
        // The card shrinks to 8 pixels for 24 rows, so each pixel has to show the mean of opaque
        // and clear rows, which is half the colour.
        camera.OrthographicSize = 8;
        shot = TakeShot();
        Assert.Equal(0.5f, shot.At(0, 0.06f).R, 0.1f);
        Assert.Equal(0.5f, shot.At(0, -0.06f).B, 0.1f);
    });

    /// <summary>Without a graphics card things in the world do without the largest copy.</summary>
    [DrawnFact]
    public void A_picture_from_the_world_is_as_sharp_as_ever_on_a_widget() => Draw(() =>
    {
        AddCamera();
        const int side = 512;
        var texture = new Texture(side, side, static pixels =>
        {
            for (var i = 0; i < side * side; i++) (pixels[i * 4], pixels[i * 4 + 3]) = (i / side % 2 == 0 ? (byte)255 : (byte)0, 255);
        });
        var box = Add(Primitives.Box(), Vector3.Zero, 2, new Material("Unlit") { MainTexture = texture });
        // 512 rows fall on 64 pixels, 8 on each, so red and black mix to a half.
        Assert.Equal(0.5f, TakeShot().At(0, 0).R, 0.1f);
        // With the box gone only the canvas uses the texture, and it needs the largest copy.
        box.Object.SetActive(false);
        // Shows only 4 by 4 pixels of the texture, each half a unit high.
        new SceneObject("Card").Add<Canvas>().AddPicture(texture, new Rect(-1, -1, 2, 2), new Rect(0, 0, 4f / side, 4f / side), Color.White);
        var shot = TakeShot();
        // From the bottom up the rows take turns; a smaller copy would give a mixed red that has
        // no name.
        Assert.Equal(["black", "red", "black", "red"], new[] { -0.75f, -0.25f, 0.25f, 0.75f }.Select(y => shot.NameAt(0, y)));
    });

    [DrawnFact]
    public void Skin_follows_its_bones_and_mixes_its_shapes() => Draw(() =>
    {
        AddCamera();
        var mesh = Primitives.Box();
        mesh.BoneNames = ["Bone"];
        // Moves the mesh down by 1 before the bone acts. Scaled by 0.4 and set to 0.9 its middle
        // comes to 0.5, which is where the first shot looks.
        mesh.BindPoses = [Matrix4x4.CreateTranslation(0, -1, 0)];
        // Each vertex hangs with its full weight on the only bone.
        mesh.Weights = [.. mesh.Vertices.Select(_ => new BoneWeights(0, 0, 0, 0, new Vector4(1, 0, 0, 0)))];
        // The first shape moves nothing, so a wrong index would leave the box where it was. The
        // array has one entry for each of the box's 24 vertices.
        mesh.Shapes = [new BlendShape("None", new Vector3[24]), new BlendShape("Aside", [.. mesh.Vertices.Select(_ => new Vector3(2, 0, 0))])];
        var bone = new SceneObject("Bone").Transform;
        (bone.LocalPosition, bone.LocalScale) = (new Vector3(-0.5f, 0.9f, 0), new Vector3(0.4f));
        var skin = new SceneObject("Skin").Add<SkinnedRenderer>(r =>
            (r.Mesh, r.Bones, r.SharedMaterial) = (mesh, [bone], new Material("Unlit").Set("_Color", red)));
        Assert.Equal("red", TakeShot().NameAt(-0.5f, 0.5f));
        // 50 is half of the shape: 1 of its 2 units, which the bone scales to 0.4. The middle goes
        // from -0.5 to -0.1.
        skin.SetShape(1, 50);
        var shot = TakeShot();
        Assert.Equal("black", shot.NameAt(-0.5f, 0.5f));
        Assert.Equal("red", shot.NameAt(-0.1f, 0.5f));
    });

    [DrawnFact]
    public void The_sun_throws_shadows_that_lower_levels_do_without() => Draw(() =>
    {
        var camera = AddCamera();
        camera.Transform.LocalPosition = new Vector3(0, 10, 0);
        // The camera looks straight down, so x stays to the right and z points up in the picture.
        camera.Transform.LocalEuler = new Vector3(90, 0, 0);
        var sun = new SceneObject("Sun").Add<Light>();
        // The light falls at 45 degrees towards positive x, so the box at height 0.5 and x -0.5
        // throws its shadow on the middle of the view.
        sun.Transform.LocalEuler = new Vector3(45, 90, 0);
        Add(Primitives.Plane(), Vector3.Zero, 4, new Material("Lit").Set("_Rim", 0));
        AddBox(new Vector3(-0.5f, 0.5f, 0), 0.3f, red);
        // The shadow below depends on this level, so a changed default is told here and not by a
        // wrong colour.
        Assert.Equal(3, Quality.Level);
        var shot = TakeShot();
        Assert.True(shot.At(0, 0).G < shot.At(0, 0.8f).G * 0.8f, $"shadow {shot.At(0, 0)}, light {shot.At(0, 0.8f)}");
        Quality.Set(0);
        shot = TakeShot();
        // At level 0 the middle is as bright as the open ground.
        Assert.Equal(shot.At(0, 0.8f).G, shot.At(0, 0).G, 0.05f);
    });

    [DrawnFact]
    public void Every_shader_draws_things_skins_swarms_and_quads() => Draw(() =>
    {
        var errors = new List<string>();
        // Errors met while drawing go to the log instead of stopping the test, so they are
        // gathered here.
        Log.Written.Add((text, _, kind) => { if (kind == LogKind.Error) errors.Add(text); });
        AddCamera().Clear = ClearMode.Sky;
        new SceneObject("Sun").Add<Light>();
        // Each shader has to serve a mesh, a swarm of instances and a flare.
        foreach (var name in SurfaceShader.Names)
        {
            var material = new Material(name);
            Add(Primitives.Box(), Vector3.Zero, 1, material);
            new SceneObject("Swarm").Add<InstancedRenderer>(r => (r.Mesh, r.SharedMaterial, r.Instances) = (Primitives.Box(), material, [new Instance(Matrix4x4.Identity)]));
            new SceneObject("Flare").Add<Flare>(r => r.SharedMaterial = material);
        }
        // The whole scene is drawn at each level, and only the log is judged, not the colours.
        for (var level = 0; level < Quality.Names.Count; level++)
        {
            Quality.Set(level);
            TakeShot();
        }
        Step();
        Assert.Empty(errors);
    });
}
