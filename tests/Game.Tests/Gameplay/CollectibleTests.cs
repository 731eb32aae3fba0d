/*
 * Exercises the things a ball can hit for a reward on its way to the goal, from single items to
 * target boards with several zones, along with the amounts shown on cards and the relay that
 * passes trigger contacts on. Most tests place items around Z = -3, throw a real ball through them
 * and read which types were reported to the collecting callback. Others step the clock to follow
 * an item's own movement. The shot and its scenario logic are made once per test in the
 * constructor, and items are initialised with that logic.
 */
namespace Ostrelle.Game.Tests;

public sealed class CollectibleTests : PitchTest
{
    private readonly List<CollectibleType> collected = [];
    private readonly PracticeShot shot;
    private readonly ScenarioLogic logic;

    public CollectibleTests()
    {
        shot = Pitch();
        logic = shot.Get<ScenarioLogic>();
    }

    /// <summary>
    /// Builds an item in code: the layer and the trigger collider are set before Init, so that the
    /// ball can touch the item without being deflected. The callback notes only the type, which is
    /// all the tests compare.
    /// </summary>
    private Collectibles Place(CollectibleType type, Vector3 place, Vector2 floating = default, Vector3 direction = default)
    {
        var item = new SceneObject(type.ToString()) { Layer = Layers.Number(PitchLayers.Collectible) };
        item.Add<SphereCollider>(c => (c.Radius, c.IsTrigger) = (0.3f, true));
        var collectible = item.Add<Collectibles>();
        collectible.Init(
            new CollectibleData { _Type = type, _StartingPosition = place, _FloatingValues = floating, _MovementDirection = direction },
            (_, kind, _, _) => collected.Add(kind), logic);
        return collectible;
    }

    /// <summary>
    /// Flies straight at the goal along X = 0. At 35 units a second the ball needs 3 / 35, about
    /// 0.09 s, to reach the items at Z = -3, so it has risen by less than 0.1 and still meets an
    /// item of radius 0.3 at height 1. Half a second is enough to reach the goal as well. The ball
    /// must stop being kinematic first, or the velocity wouldn't carry it.
    /// </summary>
    private void Throw()
    {
        shot.ball.IsKinematic = false;
        shot.ball.Transform.Position = new Vector3(0, 1, -6);
        shot.ball.Velocity = new Vector3(0, 1, 35);
        Step(30);
    }

    [Fact]
    public void The_ball_collects_what_it_flies_through()
    {
        // A collected item is moved under this parent, which the test can check afterwards.
        var holder = new SceneObject("Holder");
        holder.SetActive(false);
        logic._CollectibleParent = holder.Transform;
        var item = Place(CollectibleType.STUDS, new Vector3(0, 1, -3));
        // Two units to the side of the ball's path, this one must stay uncollected.
        Place(CollectibleType.ENERGY, new Vector3(2, 1, -3));
        Throw();
        Assert.Equal([CollectibleType.STUDS], collected);
        Assert.Equal(holder, item.Object.Parent);
        // Collecting must not stop the ball, which goes on to score.
        Assert.True(Goal.goal);
    }

    [Fact]
    public void After_the_shot_is_decided_there_is_nothing_to_collect()
    {
        Place(CollectibleType.STUDS, new Vector3(0, 1, -3));
        // Decides the shot before the ball moves, so the contact that follows must be ignored.
        shot.goal.Miss();
        Throw();
        Assert.Empty(collected);
    }

    [Fact]
    public void An_item_glides_to_its_place_within_its_time()
    {
        var item = Place(CollectibleType.STUDS, new Vector3(0, 1, 0));
        // The argument is where the glide begins, not where it ends; the end is the starting
        // position from the item's data. Going from X = 4 to 0, it is near 2 after 0.5 s and
        // exactly in place by 1.1 s.
        item.MoveToStartingPosition(new Vector3(4, 1, 0));
        StepSeconds(0.5f);
        Assert.Equal(2, item.Transform.Position.X, 0.2f);
        StepSeconds(0.6f);
        Assert.Equal(new Vector3(0, 1, 0), item.Transform.Position);
    }

    [Fact]
    public void An_item_floats_between_its_ends_and_turns_at_posts()
    {
        var item = Place(CollectibleType.STUDS, new Vector3(0, 1, 0), new Vector2(0.2f, 0), Vector3.UnitX);
        var farthest = 0f;
        for (var i = 0; i < 200; i++)
        {
            // Steps by the clock's own step length and keeps the largest distance seen, which has
            // to come close to the floating value of 0.2 without clearly passing it.
            Step(1, Clock.StepLength);
            farthest = MathF.Max(farthest, MathF.Abs(item.Transform.Position.X));
        }
        Assert.InRange(farthest, 0.19f, 0.22f);
        // Without floating values nothing limits the item, so it travels along its direction until
        // a post turns it. One second out and half a second back end at 0.25, which means 0.5
        // units a second: 0.5 - 0.25.
        var free = Place(CollectibleType.STUDS, new Vector3(0, 1, 0), default, Vector3.UnitX);
        StepSeconds(1);
        free.OnCollidedWithPost("Right_Post");
        StepSeconds(0.5f);
        Assert.Equal(0.25f, free.Transform.Position.X, 0.02f);
    }

    [Theory]
    [InlineData("Middle", true)]
    [InlineData("Ring", false)]
    public void Only_the_first_zone_of_a_board_counts(string first, bool isMiddle)
    {
        var board = new SceneObject("Board") { Transform = { Position = new Vector3(0, 1, -3) } };
        board.Add<Body>(b => b.IsKinematic = true);
        board.Add<TargetBoard>().Init(
            new CollectibleData { _Type = CollectibleType.TARGET_BOARD, _StartingPosition = new Vector3(0, 1, -3) }, (_, kind, _, _) => collected.Add(kind), logic);
        // The zone worth 3 is added last but stands at Z = -3, one unit ahead of the zone worth 2,
        // so the ball meets it first. The farther zone is always named "Middle": in the "Ring"
        // case the ball passes through it too, and HasHitMiddle must still stay false.
        foreach (var (multiplier, depth) in new[] { (2f, 1f), (3f, 0f) })
        {
            var zone = new SceneObject(depth == 0 ? first : "Middle", board) { Layer = Layers.Number(PitchLayers.TargetBoard), Transform = { LocalPosition = new Vector3(0, 0, depth) } };
            zone.Add<BoxCollider>(c => (c.Size, c.IsTrigger) = (Vector3.One, true));
            zone.Add<TargetBoardAnnouncer>(z => z._ScoreMultiplier = multiplier);
        }
        var counted = 0;
        // Reads the multiplier at the moment of the goal, the time at which it has to be right.
        ScenarioLogic.OnGoal.Add((_, _, _, _) => counted = ScenarioLogic.mScoreMultiplier);
        Throw();
        Assert.Equal([CollectibleType.TARGET_BOARD], collected);
        Assert.Equal((3, isMiddle), (counted, logic.HasHitMiddle));
    }

    /// <summary>
    /// Zero stands for a joker and uses a smaller font. Amounts below 1000 are written out; from
    /// there on they are divided by 1000 and marked K, so 1234 becomes 1.234K.
    /// </summary>
    [Theory]
    [InlineData(0, "joker", 120)]
    [InlineData(999, "999", 200)]
    [InlineData(1000, "1K", 200)]
    [InlineData(1234, "1.234K", 200)]
    public void A_card_shows_its_amount(int quantity, string text, int size)
    {
        var card = new SceneObject("Card").Add<Collectibles>(c =>
        {
            c._TextMesh = new SceneObject("Text", c.Object).Add<TextMesh>();
            c._MeshRenderer = new SceneObject("Face", c.Object).Add<MeshRenderer>();
        });
        card.Init(new CollectibleData(), null, logic);
        Assert.False(card._TextMesh.Object.Active);
        card.Show3DText(quantity, null, inPlayHit: true);
        // This second call must change neither the text nor the size set by the first.
        card.Show3DText(5, null, inPlayHit: false);
        Assert.Equal((text, size), (card._TextMesh.Text, card._TextMesh.FontSize));
        Assert.True(card._MeshRenderer.Object.Active);
    }

    [Fact]
    public void A_relay_can_ask_for_a_tag_and_fall_silent_until_reset()
    {
        var heard = 0;
        // Both conditions apply together: a visitor with another tag is ignored and doesn't use up
        // the single report, and after a "Ball" the relay stays silent until Reset.
        var relay = new SceneObject("Relay").Add<CollisionAnnouncer>(r => (r.mustHaveTag, r.tagToHave, r.mustBeReset) = (true, "Ball", true));
        relay.Object.Add<BoxCollider>(c => c.IsTrigger = true);
        relay.OnTrigger.Add((_, _) => heard++);
        Enter("Other");
        Enter("Ball");
        Enter("Ball");
        Assert.Equal(1, heard);
        relay.Reset();
        Enter("Ball");
        Assert.Equal(2, heard);

        static void Enter(string tag)
        {
            // Neither the visitor nor the relay is given a position, so they overlap at once. Two
            // frames let the contact be noticed, and the visitor is destroyed so that the next one
            // makes a new contact.
            var visitor = new SceneObject("Visitor") { Tag = tag };
            visitor.Add<SphereCollider>();
            visitor.Add<Body>(b => b.IsKinematic = true);
            Step(2);
            visitor.DestroyNow();
        }
    }
}
