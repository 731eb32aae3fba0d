/*
 * Drives whole frames and checks what has reached the graphics card and what stands on the screen.
 * Rendering.Rehearse and Rendering.Send are asked for work, frames are then stepped, and a
 * callback or a task tells when it is done; a non-null Gpu shows that a mesh, texture or material
 * has arrived. Rehearsal spreads over frames, so TakeShotsUntil keeps drawing until the callback
 * has come. WhitePicture holds back a texture's pixels until the test releases them, which lets a
 * test look at the frames in between.
 */
using System.Diagnostics;

namespace Ostrelle.Engine.Tests;

public class RehearsalTests : DrawnTest
{
    [DrawnFact]
    public void What_is_rehearsed_is_ready_before_anybody_sees_it() => Draw(() =>
    {
        // The visible camera draws only layer 0 and the hidden one only layer 9, where both boxes
        // are put. A red pixel before the hidden camera is enabled would therefore mean that the
        // rehearsal itself had leaked onto the screen.
        AddCamera().Layers = 1;
        var hidden = AddCamera(depth: 1);
        hidden.Enabled = false;
        hidden.Layers = 1 << 9;
        // The second box stands 30 units to the side, and its mesh is expected on the card as
        // well: being off the middle of the picture does not exempt it.
        var (inView, aside) = (AddBox(default, 1, new Color(1, 0, 0)), AddBox(new Vector3(30, 0, 0), 1, new Color(1, 0, 0)));
        inView.Object.Layer = aside.Object.Layer = 9;
        var isReady = false;

        Rendering.Rehearse(hidden, () => isReady = true);
        // The look callback checks every shot, also the one during which the rehearsal ends.
        TakeShotsUntil(() => isReady, static shot => Assert.Equal("black", shot.NameAt(0, 0)));

        Assert.NotNull(inView.Mesh!.Gpu);
        Assert.NotNull(aside.Mesh!.Gpu);
        hidden.Enabled = true;
        Assert.Equal("red", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void Behind_a_minimised_window_only_what_is_to_come_is_drawn() => Draw(() =>
    {
        AddCamera();
        // This black frame is the one the screen must still hold after all the steps behind the
        // minimised window.
        Assert.Equal("black", TakeShot().NameAt(0, 0));
        var box = AddBox(default, 1, new Color(1, 0, 0));
        var isReady = false;
        Application.RunInBackground(this, true);
        Application.FollowWindow(focused: false, minimised: true);

        Rendering.Rehearse(AddCamera(), () => isReady = true);

        // The condition does the work: each poll steps one frame and then asks whether the
        // callback has come. After a minute SpinUntil gives false and the test fails.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Step();
            return isReady;
        }, TimeSpan.FromMinutes(1)));
        Assert.NotNull(box.Mesh!.Gpu);
        // Reads the screen without stepping again, so it shows what the minimised frames left
        // there: black, though the box's mesh is already on the card.
        Assert.Equal("black", new Shot(ScreenCapture.Read()).NameAt(0, 0));
        Application.FollowWindow(focused: true, minimised: false);
        Assert.Equal("red", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void A_new_screens_pictures_are_on_the_card_before_it_opens() => Draw(() =>
    {
        Texture[] pictures = [new(2, 1, new byte[8]), new(1, 2, new byte[8]), new(1, 1, new byte[4])];
        // The unloaded picture stands in the middle on purpose of the order: the third must still
        // arrive, so sending may not stop at the second.
        pictures[1].Unload();
        var sending = Rendering.Send(pictures);
        // One frame for each picture is all the sending gets. No frame is drawn during the wait
        // that follows, so it cannot depend on a fourth.
        for (var i = 0; i < pictures.Length; i++) TakeShot();
        Assert.True(sending.Wait(TimeSpan.FromSeconds(10)));
        Assert.NotNull(pictures[0].Gpu);
        Assert.NotNull(pictures[2].Gpu);
    });

    [DrawnFact]
    public void What_is_still_off_is_ready_where_it_is_named_or_needs_a_shader_of_its_own() => Draw(() =>
    {
        var (camera, red) = (AddCamera(), new Color(1, 0, 0));
        var (named, other) = (AddBox(default, 1, red), AddBox(default, 1, red));
        InstancedRenderer[] flocks = [AddFlock(), AddFlock()];
        foreach (var thing in (Renderer[])[named, other, .. flocks]) thing.Object.SetActive(false);
        var isReady = false;

        // Only the first box is named as hidden. The second is just as inactive, but neither named
        // nor in need of a new shader, so its mesh stays off the card.
        Rendering.Rehearse(camera, () => isReady = true, hidden: named.Object);
        TakeShotsUntil(() => isReady);

        Assert.NotNull(named.Mesh!.Gpu);
        Assert.Null(other.Mesh!.Gpu);
        // Both flocks use the same shader, so drawing one of them is enough: exactly one mesh may
        // have arrived, not two.
        Assert.Single(flocks, static flock => flock.Mesh!.Gpu is not null);

        // No other test draws a flock with this one.
        static InstancedRenderer AddFlock() =>
            new SceneObject("Flock").Add<InstancedRenderer>(r => (r.Mesh, r.Materials, r.Instances) = (Primitives.Box(), [new Material("Bag")], [default]));
    });

    /// <summary>The points of the first goal are copied when it falls, and get their mesh only then.</summary>
    [DrawnFact]
    public void A_template_whose_shader_is_new_is_ready_before_its_first_copy()
    {
        var file = Path.GetTempFileName();
        using (var stream = File.Create(file))
            BundleFile.Write(stream,
            [
                PackedAsset.OfText("Template", "Points", "", "<object><MeshRenderer SharedMaterial=\"Stars\"/></object>"),
                PackedAsset.OfText("Material", "Stars", "", "<material shader=\"Bulbs\"/>"),
            ]);
        var bundle = Bundle.Open(file, out _)!;
        // Only the template is fetched here and no copy is made, so the rehearsal has to find the
        // material through the template.
        Assert.NotNull(bundle.Get<SceneObject>("Points"));
        Draw(() =>
        {
            var isReady = false;
            Rendering.Rehearse(AddCamera(), () => isReady = true);
            TakeShotsUntil(() => isReady);
            Assert.NotNull(bundle.Get<Material>("Stars")!.Gpu);
        });
        bundle.Unload(withAssets: true);
        File.Delete(file);
    }

    /// <summary>Where the processor draws, a new screen's pictures would hold up its first frame. One that covers much is missed at once.</summary>
    [DrawnFact]
    public void New_pictures_on_small_widgets_come_a_few_with_each_frame() => Draw(() =>
    {
        AddCamera();
        Quality.IsDrawnByProcessor = true;
        Texture[] pictures = [new(1024, 1024, new byte[4 << 20]), .. Enumerable.Range(0, 6).Select(static _ => new Texture(512, 512, new byte[1 << 20]))];
        var card = new SceneObject("Card").Add<Canvas>();
        foreach (var picture in pictures)
        {
            // The last picture spans -1 to 1 in both directions, the others only -0.1 to 0.1.
            var size = picture == pictures[^1] ? 2 : 0.2f;
            card.AddPicture(picture, new Rect(-size / 2, -size / 2, size, size), new Rect(0, 0, 1, 1), Color.White);
        }
        // Of seven pictures two are there after the first frame, three more after the second and
        // the last two after the third. The counts are exact, so too many in one frame fails as
        // well as too few.
        foreach (var drawn in new[] { 2, 5, 7 })
        {
            TakeShot();
            Assert.Equal(drawn, pictures.Count(static picture => picture.Gpu is not null));
        }
    });

    /// <summary>With a whole team's new pictures in one frame the game itself would stand still.</summary>
    [DrawnFact]
    public void The_last_picture_of_the_game_stays_until_a_newcomers_own_is_there() => Draw(() =>
    {
        AddCamera();
        Quality.IsDrawnByProcessor = true;
        using var isUnpacked = new ManualResetEventSlim();
        var shirt = WhitePicture(8, 8, isUnpacked);
        AddBox(new Vector3(-0.5f, 0, 0), 0.4f, new Color(0, 1, 0));
        Assert.Equal("green", TakeShot().NameAt(-0.5f, 0));

        AddBox(new Vector3(0.5f, 0, 0), 0.4f, new Color(1, 0, 0)).Material!.Set("_MainTex", shirt);
        // The pixels are still held back, so this step must return without waiting for them.
        FrameLoop.Step(FrameTime);
        var waiting = new Shot(ScreenCapture.Read());
        // Both colours are those of the frame before: green on the left, and black where the red
        // box now stands.
        Assert.Equal(("green", "black"), (waiting.NameAt(-0.5f, 0), waiting.NameAt(0.5f, 0)));
        isUnpacked.Set();
        Assert.Equal("red", TakeShot().NameAt(0.5f, 0));
    });

    [DrawnFact]
    public void The_last_screen_stays_until_the_next_ones_background_is_there() => Draw(() =>
    {
        AddCamera();
        Quality.IsDrawnByProcessor = true;
        using var isUnpacked = new ManualResetEventSlim();
        AddBox(default, 0.4f, new Color(0, 1, 0));
        Assert.Equal("green", TakeShot().NameAt(0, 0));

        var next = new SceneObject("Screen").Add<Canvas>();
        next.DrawOrder = 1;
        next.AddPicture(WhitePicture(1024, 512, isUnpacked), new Rect(-1, -1, 2, 2), new Rect(0, 0, 1, 1), new Color(1, 0, 0));
        FrameLoop.Step(FrameTime);
        // The new background covers the whole view and is not ready, so the old green frame must
        // remain instead of a black or half-built one.
        Assert.Equal("green", new Shot(ScreenCapture.Read()).NameAt(0, 0));
        isUnpacked.Set();
        Assert.Equal("red", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void Who_waits_for_a_camera_that_has_gone_is_told_all_the_same() => Draw(() =>
    {
        AddCamera();
        var gone = AddCamera();
        var isTold = false;
        Rendering.Rehearse(gone, () => isTold = true);
        // The camera goes before any frame could rehearse it. The callback must come nonetheless,
        // or whoever waits for it would wait for ever.
        gone.Object.DestroyNow();
        TakeShotsUntil(() => isTold);
    });

    /// <summary>Another thread has a part in it, and a busy machine leaves that one waiting for many frames.</summary>
    private static void TakeShotsUntil(Func<bool> isDone, Action<Shot>? look = null)
    {
        // Nothing is drawn if the condition already holds. The minute is checked only between
        // shots, and the assertion after the loop turns running out of time into a failure.
        for (var start = Stopwatch.StartNew(); !isDone() && start.Elapsed.TotalMinutes < 1;)
        {
            var shot = TakeShot();
            look?.Invoke(shot);
        }
        Assert.True(isDone());
    }

    /// <summary>
    /// The filler blocks whichever thread runs it until the event is set. A test must set the event
    /// before disposing of it, and must not need the pixels on its own thread before that.
    /// </summary>
    private static Texture WhitePicture(int width, int height, ManualResetEventSlim isUnpacked) => new(width, height, pixels =>
    {
        isUnpacked.Wait();
        pixels.Fill(255);
    });
}
