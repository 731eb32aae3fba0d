/*
 * Checks the components that change what a surface shows, such as scrolling, flip books, material
 * changes, saturation and lightmaps, and the camera capture that writes frames to disk. The
 * constructor gives every test one object with a renderer and a material, to which the test adds
 * the component in question. Most tests step to a chosen moment and read the renderer or material
 * there, so their step lengths belong to the timings they set.
 */
namespace Ostrelle.Game.Tests;

public sealed class VisualHelperTests : GameTest
{
    private readonly Material material;
    private readonly SceneObject thing;
    private readonly MeshRenderer renderer;

    public VisualHelperTests()
    {
        material = new Material("Lit", "Water");
        thing = new SceneObject("Thing");
        renderer = thing.Add<MeshRenderer>(r => r.SharedMaterial = material);
    }

    [Fact]
    public void A_picture_runs_over_its_surface_and_starts_anew()
    {
        var water = thing.Add<ScrollUV>(scroll => (scroll._Material, scroll._USpeed, scroll._VSpeed) = (material, 5, -5));
        // A speed of 5 over 0.25 seconds gives 1.25, which wraps to 0.25, and the negative speed
        // gives -0.25 in the same way.
        Step(1, 0.25f);
        Assert.Equal(new Vector2(0.25f, -0.25f), water.pMaterial.MainOffset);
        // The scrolling happens on the component's own material, so other users of the shared one
        // do not move.
        Assert.Equal(Vector2.Zero, material.MainOffset);
    }

    [Fact]
    public void A_flip_book_shows_its_cells_in_order()
    {
        thing.Add<PageFlip>(static book => (book._Sequence, book._TimeInterval) = ([0, 1, 2, 3], 0.2f));
        var seen = new List<Vector2>();
        for (var i = 0; i < 4; i++)
        {
            // The first step is half an interval, so the readings fall at 0.1, 0.3, 0.5 and 0.7
            // seconds, in the middle of each cell and clear of the changes.
            Step(1, i == 0 ? 0.1f : 0.2f);
            seen.Add(renderer.SharedMaterial.MainOffset);
        }
        // The cells form two rows of two. Cell 0 is at the top left, and since the offset counts
        // from below, the top row has 0.5.
        Assert.Equal([new(0, 0.5f), new(0.5f, 0.5f), new(0, 0), new(0.5f, 0)], seen);
    }

    [Fact]
    public void The_big_screen_shows_a_goal_and_goes_back_to_its_usual_pages()
    {
        thing.Add<PageFlip>(static book => (book._Sequence, book._TimeInterval) = ([0], 0.2f));
        thing.Add<GoalScreen>(static screen => screen._Goal = [3]);
        Step(2);
        Goal.OnCheer.Raise();
        // The goal page, cell 3, is still up after 3.5 seconds and gone by 4.5, when the book is
        // back at cell 0.
        StepSeconds(3.5f);
        Assert.Equal(new Vector2(0.5f, 0), renderer.SharedMaterial.MainOffset);
        StepSeconds(1);
        Assert.Equal(new Vector2(0, 0.5f), renderer.SharedMaterial.MainOffset);
    }

    [Fact]
    public void Pictures_come_slowly_to_rest_on_the_last_one()
    {
        var heard = new List<object>();
        var prize = new Material("Lit", "Prize");
        var flipper = thing.Add<RendererMaterialsFlipper>(f =>
            (f._MatTextureMapping._Renderer, f._MatTextureMapping._Materials) = (renderer, [new Material("Lit", "A"), new Material("Lit", "B")]));
        flipper.OnFlippingStopped.Add(heard.Add);
        flipper.Play();
        StepSeconds(0.25f);
        var first = renderer.SharedMaterial;
        StepSeconds(0.2f);
        Assert.NotEqual(first, renderer.SharedMaterial);
        // The prize must not appear at once: it is not yet there after 1.4 seconds, is there after
        // 1.7, and the listener has heard the given word by 2.2.
        flipper.StopAfterSlowingDown(prize, "gold");
        StepSeconds(1.4f);
        Assert.NotEqual(prize, renderer.SharedMaterial);
        StepSeconds(0.3f);
        Assert.Equal(prize, renderer.SharedMaterial);
        StepSeconds(0.5f);
        Assert.Equal(["gold"], heard);
    }

    [Fact]
    public void Colours_fade_to_what_is_lacking()
    {
        var fade = thing.Add<Saturation>(s => s._materials = [material]);
        fade.saturationAmount = 0.3f;
        StepSeconds(0.4f);
        // The amount says how much is lacking, so 0.3 leaves a saturation of 1 - 0.3 = 0.7.
        Assert.Equal(0.7f, material.GetFloat("_Saturation"), 3);
    }

    [Fact]
    public void Baked_light_comes_back_by_its_numbers()
    {
        var map = new Texture(1, 1);
        thing.Add<LightmapParams>(record => (record.lightmapFar, record.lightmapIndex) = (map, 3));
        LightMapUtilities.RestoreAll(thing);
        // The map goes to its recorded index 3, and the places before it stay null so that the
        // renderer's index still fits.
        Assert.Equal([null, null, null, map], Lightmaps.All);
        Assert.Equal(3, renderer.LightmapIndex);
        // An object without any records empties the list and does not leave the old maps in it.
        LightMapUtilities.RestoreAll(new SceneObject());
        Assert.Empty(Lightmaps.All);
    }

    /// <summary>The camera shows on the screen again afterwards.</summary>
    [Fact]
    public void A_capture_writes_its_frames_and_gives_the_camera_back()
    {
        CaptureInfo? done = null;
        var camera = thing.Add<Camera>();
        thing.Add<CameraCapture>().CaptureCamera(camera, 10, 0.35f, new Vector2(4, 4), "shot_", info => done = info);
        StepSeconds(1);
        Assert.Equal("userdata/CaptureData/shot_%03d.png", done?.frameDataLocation);
        // At 10 frames a second, 0.35 seconds make 3.5 frames, of which 3 are written, numbered
        // from 000.
        Assert.Equal(3, Files.List("userdata/CaptureData").Length);
        Assert.True(Files.Exists("userdata/CaptureData/shot_000.png"));
        Assert.False(camera.Target);
        // The frames are real files, and any left behind would be counted by the next run.
        Files.DeleteFolder("userdata/CaptureData");
    }

    [Fact]
    public void The_game_goes_on_when_its_capture_is_cut_short()
    {
        thing.Add<CameraCapture>().CaptureCamera(thing.Add<Camera>(), 60, 5, Vector2.One, "cut_", callback: null);
        // A capture stops the game clock while it works. The loop waits for that, and its limit of
        // 60 steps lets a capture that never starts fail at the assertion below.
        for (var frame = 0; frame < 60 && Clock.Scale > 0; frame++) Step();
        Assert.Equal(0, Clock.Scale);
        // Destroying the object in the middle of the capture must set the clock going again, or
        // the game would stay frozen.
        thing.DestroyNow();
        Assert.Equal(1, Clock.Scale);
        Files.DeleteFolder("userdata/CaptureData");
    }
}
