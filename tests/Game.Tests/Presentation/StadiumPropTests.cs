/*
 * Checks the things that stand or move around the pitch: advertising boards, a bottle, ball and
 * player shadows, gulls, rays and lamps. Each test builds its own small scene, steps it and reads
 * positions, materials or renderers. Several shadow tests share the Shadow helper, while the
 * bottle is cloned from the shipped stadium bundle and so depends on that data being present.
 */
namespace Ostrelle.Game.Tests;

public sealed class StadiumPropTests : GameTest
{
    [Fact]
    public void Groups_of_boards_take_the_pictures_in_turn()
    {
        Texture[] pictures = [new(1, 1), new(1, 1), new(1, 1)];
        // The pattern is static and so shared by all cyclers; it is set before the cycler is
        // created and started.
        BillboardCycler.pattern = [.. pictures];
        var boards = Enumerable.Range(0, 4).Select(_ => Board()).ToArray();
        var cycler = new SceneObject("Cycler").Add<BillboardCycler>(c =>
        {
            c.mode = BillboardCycler.Mode.PreconfigPattern;
            c.billboardGroups = [.. boards.Select(b => new BillboardAdGroup { billboards = [b] })];
        });
        cycler.FinishStarting();
        // Four groups share three pictures, so the fourth begins again with the first.
        Assert.Equal([pictures[0], pictures[1], pictures[2], pictures[0]], boards.Select(b => b.SharedMaterial!.MainTexture));

        static Renderer Board() => new SceneObject("Board").Add<MeshRenderer>(r => r.SharedMaterial = new Material("Unlit"));
    }

    [Fact]
    public void A_bottle_stands_until_a_ball_knocks_it_over()
    {
        var bottle = Bundle.Open(Path.Combine(ShippedData.Files, "stadium.gpak"), out _)!.Get<SceneObject>("Bottle")!.Clone().Transform;
        // There is no ground yet, so a bottle that was free to move would fall in this half
        // second. Staying at exactly zero shows that it is held until something hits it.
        StepSeconds(0.5f);
        Assert.Equal(Vector3.Zero, bottle.Position);
        // Centred at -1 and 2 high, the box has its upper face at height 0, where the bottle
        // stands.
        new SceneObject("Ground") { Transform = { Position = new Vector3(0, -1, 0) } }.Add<BoxCollider>(c => c.Size = new Vector3(200, 2, 200));
        PracticeBall.Build(new Vector3(0, 0.2f, -3)).IsKinematic = false;
        // The ball was built last, so its body is the last in the list. A body added between these
        // two lines would get the speed instead. At 15 a second the ball covers the 3 to the
        // bottle in about 0.2 seconds.
        Physics.Bodies[^1].Velocity = new Vector3(0, 0, 15);
        StepSeconds(4);
        Assert.InRange(bottle.Position.Z, 1, 10);
        // An up direction this close to level means the bottle lies within about 12 degrees of
        // flat.
        Assert.InRange(bottle.Up.Y, -0.2f, 0.2f);
        Assert.True(bottle.Get<Body>()!.IsAsleep);
    }

    [Fact]
    public void A_blob_shadow_follows_its_ball_and_hides_without_one()
    {
        var shadow = Shadow();
        var ball = new SceneObject("Ball") { Transform = { Position = new Vector3(2, 5, 3) } };
        shadow.Initialize(0.645f, ball.Transform, useInitialPosition: false, manualGroundHeight: 0.015f);
        Step();
        // X and Z come from the ball, but the height is the one given by hand and not the ball's
        // 5.
        Assert.Equal(new Vector3(2, 0.015f, 3), shadow.Transform.Position);
        ball.Destroy();
        Step(2);
        Assert.False(shadow._renderer.Enabled);
        // A new target is enough to bring the shadow back; Initialize is not called again.
        shadow.target = new SceneObject("Another").Transform;
        Step();
        Assert.True(shadow._renderer.Enabled);
    }

    [Fact]
    public void Shadows_are_lent_and_given_back()
    {
        ContentLoader.Instance.contentParent = new SceneObject("Content");
        var template = Shadow().Object;
        var manager = new SceneObject("Shadows").Add<BlobShadowManager>(m => m.BlobShadowTemplate = template);
        var (player, ball) = (new SceneObject("Player").Transform, new SceneObject("Ball").Transform);
        manager.RequestShadow(BlobShadowType.Player, player, useInitialPosition: true);
        manager.RequestShadow(BlobShadowType.Ball, ball, useInitialPosition: true);
        Assert.Equal(0.645f, manager.registeredShadows[ball].Transform.LocalScale.X);
        BlobShadowManager.RevokeShadow(ball);
        Step();
        // Two shadows were lent and one was revoked, which leaves one in the count and one under
        // the content parent.
        Assert.Equal((1, 1), (manager.shadowCount, ContentLoader.Instance.contentParent.Children.Count));
        // A missing transform is logged as an error and does not throw.
        BlobShadowManager.RevokeShadow(null!);
        Assert.Contains((LogKind.Error, "_RevokeShadow transform is null"), Logged);
    }

    [Fact]
    public void A_shadow_is_found_whatever_the_case()
    {
        var shadow = Shadow();
        // Names and shadows belong together by index, so Ball finds the second shadow.
        var collection = new SceneObject("Shadows").Add<BlobShadowCollection>(c => (c.names, c.shadows) = (["Player", "Ball"], [Shadow(), shadow]));
        Assert.Same(shadow, collection.GetShadow("BALL"));
        Assert.False(collection.ContainsName("Keeper"));
    }

    [Fact]
    public void A_sleeping_ball_leaves_its_tracking_shadow_where_it_was()
    {
        // Without gravity the ball stays at the origin, so the 5 read below is the shadow's own
        // height above it.
        var ball = new SceneObject("Ball").Add<Body>(b => b.UsesGravity = false);
        var shadow = new SceneObject("Shadow").Add<TrackingShadow>(s => s.trackingTarget = ball);
        Step();
        Assert.Equal(5, shadow.Transform.Position.Y);
        ball.Sleep();
        // The shadow is moved by hand to show that a sleeping target no longer updates it: a live
        // one would lift it back to 5.
        shadow.Transform.Position = Vector3.Zero;
        Step();
        Assert.Equal(0, shadow.Transform.Position.Y);
    }

    [Fact]
    public void Gulls_follow_a_ferry_that_was_put_to_sleep_before_the_match()
    {
        // A kinematic body is moved by its component and not by forces, so its sleep must not stop
        // the gulls as it stops the ball's shadow.
        var ferry = new SceneObject("Ferry").Add<Body>(b => b.IsKinematic = true);
        ferry.Object.Add<BackAndForth>(b => (b.distanceLeft, b.moveTime) = (10, 4));
        var gulls = new SceneObject("Gulls").Add<TrackingShadow>(s => s.trackingTarget = ferry);
        Step();
        ferry.Sleep();
        StepSeconds(2);
        Assert.InRange(gulls.Transform.Position.X, -1, 1);
        // One reading near 0 could also mean standing still; the second, near 5 a second later,
        // proves that the gulls move.
        StepSeconds(1);
        Assert.InRange(gulls.Transform.Position.X, 4, 6);
    }

    [Fact]
    public void A_rotating_sprite_fades_in_and_a_light_follows_its_tween()
    {
        // With the random start off, 90 degrees a second lead to a known angle after one second.
        // The range leaves room for the extra step.
        var sprite = new SceneObject("Rays").Add<SpriteRotator>(r => (r.rotationSpeed, r.randomStartRotation) = (90, false));
        var lamp = new SceneObject("Lamp");
        lamp.Add<MeshRenderer>(r => r.SharedMaterial = new Material("Unlit/Transparent"));
        // The tween is added disabled and takes half a second, so black after one second shows
        // that it was started and ran to its end.
        lamp.Add<TintTween>(t => (t.Enabled, t.From, t.To, t.Duration) = (false, Color.White, Color.Black, 0.5f));
        var light = lamp.Add<StadiumLightFlicker>();
        Step();
        Assert.True(sprite._tweenAlpha.Enabled);
        StepSeconds(1);
        Assert.InRange(sprite.Transform.Euler.Z, 89, 93);
        Assert.Equal(Color.Black, light._flickerMaterial.GetColor("_TintColor"));
    }

    /// <summary>
    /// The renderer is added first so that it is already there when the BlobShadow joins the
    /// object.
    /// </summary>
    private static BlobShadow Shadow()
    {
        var shadow = new SceneObject("Shadow");
        shadow.Add<MeshRenderer>();
        return shadow.Add<BlobShadow>();
    }
}
