/*
 * Builds the small life of a stadium into its scene, while the movement itself is left to
 * components such as ObRotate, ObFloat and ObLookAt that are written into the XML. Add is the way
 * in: it puts down the shared material and the photographers, then chooses the rest by the style.
 * A helper typically shapes a mesh, hands it to works under a name, and then adds an element that
 * refers to that name and carries the moving component. So the name of a mesh and the name given
 * to Model must agree. The helpers share works, which collects the results, and style, from which
 * places and choices are derived.
 */
using System.Xml.Linq;
using static Ostrelle.Baker.Shape;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>What moves round a pitch while nobody kicks: photographers who follow the ball, birds, boats, a cable car, a balloon.</summary>
internal sealed partial class Life(Works works, StadiumStyle style)
{
    /// <summary>
    /// The height is half of this wherever the screen is built or placed, so a change here keeps
    /// its shape and its gap above the stand.
    /// </summary>
    public const float BigScreenWidth = 7.2f;
    public const float BalloonRadius = 4.2f;

    /// <summary>
    /// Arms are part of the trunk's mesh and legs are a mesh of their own; both take this colour so
    /// that they look like one suit.
    /// </summary>
    private static readonly Color jacket = Color.Parse("#5A6C8C");
    private static readonly Color bib = Color.Parse("#D6DE4A");
    private static readonly Color skin = Color.Parse("#B97A56");
    private static readonly Color black = Color.Parse("#17191E");

    /// <summary>Between two boards, where nobody hides a word.</summary>
    private readonly float seam = Seam(style);

    public void Add()
    {
        // Birds and kite refer to this material by name, so it is added before any of them and
        // whatever the surroundings are.
        works.AddMaterial("Birds", "Bird", "");
        AddPhotographers();
        // Screen is a switch and a distance in one: zero or less means no screen, and a positive
        // value puts it that far left of the middle.
        if (style.Screen > 0) AddScreen();
        // There is no default: surroundings without a case, or mountains whose Open is not above
        // zero, get just the photographers and perhaps the screen.
        switch (style.Surroundings)
        {
            case Surroundings.Quarter:
                AddBirds(9, new Vector3(-6, 15, 24), 11, 16, Color.Parse("#6E7384"));
                AddKite();
                AddPosters();
                break;
            case Surroundings.Sea:
                AddBirds(6, new Vector3(4, 10.5f, 26), 13, 11, Color.Parse("#F4F6F8"));
                AddBoats();
                AddFerry();
                AddDog();
                break;
            case Surroundings.Mountains when style.Open > 0:
                AddBirds(3, new Vector3(-10, 17, 42), 15, 9, Color.Parse("#3A3B44"));
                AddCableCar();
                AddSnowman();
                break;
            case Surroundings.Town:
                AddBalloon();
                // A positive Ring marks the great bowl. It also decides which photographers sit
                // down and where the balloon hangs, so the three places must keep to the same
                // test.
                if (style.Ring > 0)
                {
                    AddRailCamera();
                    AddTrophy();
                }
                else AddBigWheel();
                break;
            case Surroundings.Hall: AddFans(); break;
        }
    }

    /// <summary>They sit on stools before the boards, beside the goal, and turn with the ball.</summary>
    private void AddPhotographers()
    {
        // The hips begin at a height of 0.47, which Sitter uses again to set the trunk on them;
        // change both together.
        var legs = Moulding.Make(new(-0.35f, -0.01f, -0.25f), new(0.35f, 0.62f, 0.5f),
            new(static p => Limb(Mirrored(p), new(0.1f, 0.47f, 0), new(0.17f, 0.44f, 0.31f), 0.1f, 0.075f), 0.03f, 90, jacket),
            new(static p => Limb(Mirrored(p), new(0.17f, 0.44f, 0.31f), new(0.16f, 0.1f, 0.14f), 0.07f, 0.055f), 0.03f, 90, jacket),
            new(static p => Ellipsoid(Mirrored(p), new(0.16f, 0.05f, 0.2f), new(0.05f, 0.05f, 0.13f)), 0.03f, 60, black),
            new(static p => MathF.Min(Box(p, new(0, 0.36f, -0.04f), new(0.2f, 0.025f, 0.17f), 0.015f), Limb(Mirrored(p), new(0.17f, 0.35f, -0.04f), new(0.14f, 0, -0.15f), 0.02f, 0.02f)), 0.025f, 90, Color.Parse("#C23B2E")));
        legs.Name = "PhotographerLegs";
        works.AddMesh(legs);
        works.AddMesh(Trunk("Photographer0", bib, skin, Color.Parse("#4A3022")));
        works.AddMesh(Trunk("Photographer1", Color.Parse("#F08A3C"), Color.Parse("#6E4530"), black));
        // This is 0.9 in front of the line that BeforeStands leaves free, on the side of the
        // pitch.
        var place = style.EndRoom - BoardBuilder.BeforeStands - 0.9f;
        // In the Street a car is parked where the last two would sit. In the great bowl the cup stands before the first, and the last one films.
        var men = style.Surroundings == Surroundings.Quarter ? ..3 : style.Ring > 0 ? 1..4 : ..5;
        // Pairs sit 0.45 to either side of a joint. With a seam of 10 the places are -18, -10.45,
        // -9.55, 9.55 and 10.45. Index comes before Take, so a man keeps his number when others
        // are left out: the range 1..4 gives 1, 2 and 3, not 0, 1 and 2. Numbers 1 and 2 are in
        // all three ranges, which the CutSceneItemDisabler below relies on.
        foreach (var (i, x) in new[] { -seam - 8, -seam - 0.45f, 0.45f - seam, seam - 0.45f, seam + 0.45f }.Index().Take(men))
        {
            // The number also chooses the look, so neighbours in the row differ.
            var man = Sitter(i % 2, new Vector3(x, 0, place), x);
            man.SetAttributeValue("name", "Photographer_" + i);
            man.Add(XElement.Parse("""<CapsuleCollider Radius="0.3" Height="1.2" Center="0,0.6,0.1"/>"""));
            works.Root.Add(man);
        }
        // The first film looks at the keeper past these two, and would cut them in half.
        works.Root.Add(new XElement("CutSceneItemDisabler", new XElement("_ObjectsToDisable", new XElement("item", "#Photographer_1"), new XElement("item", "#Photographer_2"))));
    }

    /// <summary>A man on a stool whose camera follows the ball.</summary>
    /// <param name="look">Which of the two he is.</param>
    /// <param name="side">How far right of the goal he sits, which he faces.</param>
    /// <param name="held">What turns with him.</param>
    private static XElement Sitter(int look, Vector3 place, float side, params XElement[] held)
    {
        var man = Model("PhotographerLegs", "Building", castsShadows: true);
        // At 180 he looks back from the goal line to the pitch, and 2.4 degrees for each unit
        // sideways turn him in towards the middle. At x = 10.45 that makes 205.08 degrees; on the
        // left the sign turns him the other way.
        man.Add(Position(place.X, place.Y, place.Z), Euler(0, 180 + side * 2.4f, 0));
        var trunk = Model("Photographer" + look, "Building", castsShadows: true);
        // Only the trunk looks at the ball, so the legs stay on the stool. What is held hangs on
        // the trunk too, and is therefore placed relative to the hips.
        trunk.Add(Position(0, 0.47f, 0), XElement.Parse("""<ObLookAt _LookAtObjectName="Ball" OnlyAhead="true"/>"""), held);
        man.Add(trunk);
        return man;
    }

    /// <summary>Where the boards behind the goal meet, beside it but well away from its posts.</summary>
    private static float Seam(StadiumStyle style)
    {
        var end = new Footprint(style).End;
        // Steps from the first joint, board by board, to the first one that is not left of -12.5,
        // and returns its distance with the sign turned. Were the first joint at -30 and a board 4
        // long, it would pass -14, stop at -10 and return 10. The result is never above 12.5.
        var seam = end.Start.X + BoardBuilder.StartOf(end);
        while (seam < -12.5f) seam += BoardBuilder.Length;
        return -seam;
    }

    /// <summary>What turns with the ball: a man with his camera before his face.</summary>
    private static Mesh Trunk(string name, Color vest, Color face, Color cap)
    {
        // The parts are distance functions, where Min unites two shapes and Max keeps what they
        // have in common. So the cap is an ellipsoid cut off below 0.69, which leaves the face
        // free. The origin lies at the hips, about which the trunk turns.
        var trunk = Moulding.Make(new(-0.42f, -0.15f, -0.25f), new(0.42f, 0.85f, 0.85f),
            new(static p => Join(Ellipsoid(p, new(0, 0.24f, 0.02f), new(0.2f, 0.3f, 0.15f)), Ellipsoid(p, new(0, 0.4f, 0.03f), new(0.22f, 0.11f, 0.12f)), 0.08f), 0.035f, 170, vest),
            new(static p => Join(Limb(Mirrored(p), new(0.21f, 0.43f, 0.03f), new(0.29f, 0.24f, 0.22f), 0.065f, 0.055f), Limb(Mirrored(p), new(0.29f, 0.24f, 0.22f), new(0.1f, 0.53f, 0.33f), 0.052f, 0.042f), 0.03f), 0.03f, 160, jacket),
            new(static p => MathF.Min(Ellipsoid(p, new(0, 0.65f, 0.07f), new(0.095f, 0.12f, 0.11f)), Sphere(Mirrored(p), new(0.07f, 0.57f, 0.32f), 0.045f)), 0.025f, 150, face),
            new(static p => MathF.Max(Ellipsoid(p, new(0, 0.68f, 0.05f), new(0.112f, 0.12f, 0.125f)), 0.69f - p.Y), 0.025f, 90, cap),
            new(static p => Box(p, new(0, 0.62f, 0.27f), new(0.085f, 0.06f, 0.05f), 0.015f), 0.025f, 60, black),
            new(static p => Limb(p, new(0, 0.62f, 0.3f), new(0, 0.62f, 0.5f), 0.045f, 0.06f), 0.025f, 110, Color.Parse("#3C404A")));
        trunk.Name = name;
        return trunk;
    }

    /// <summary>
    /// This is the middle of the picture. A quarter of the width is half the height, 1.8, so the
    /// lower edge stays 2.8 above Rows times Rise however many rows there are.
    /// </summary>
    public static Vector3 ScreenPlace(StadiumStyle style) =>
        new(-style.Screen, 2.8f + style.Rows * style.Rise + BigScreenWidth / 4, style.EndRoom + style.Rows * StandBuilder.RowDepth + 0.7f);

    /// <summary>It asks for applause, and shows each goal.</summary>
    private void AddScreen()
    {
        const float width = BigScreenWidth, height = width / 2;
        var middle = ScreenPlace(style);
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        var frame = new Builder();
        // The back wall is 0.5 deep and its centre lies 0.3 behind the picture, so it begins 0.05
        // behind it. Without that gap the two surfaces would flicker through each other.
        frame.Box(middle + z * 0.3f, x * (width + 0.2f), y * (height + 0.2f), z * 0.5f, black, hasFloor: true);
        foreach (var side in new[] { -1, 1 })
        {
            frame.Box(middle + y * (side * (height / 2 + 0.15f)), x * (width + 0.6f), y * 0.3f, z * 0.4f, style.Steel, hasFloor: true);
            frame.Box(middle + x * (side * (width / 2 + 0.15f)), x * 0.3f, y * height, z * 0.4f, style.Steel);
        }
        // The posts reach 0.2 above the lower edge of the picture, behind it, so that no gap shows
        // between them and the wall.
        foreach (var side in new[] { -0.32f, 0.32f }) frame.Box(middle + x * (side * width) + z * 0.5f - y * (height / 2 + 1), x * 0.4f, y * 2.4f, z * 0.4f, style.Steel);
        works.Add("ScreenFrame", frame, "Paint");
        var face = new Builder();
        // The corners run from bottom left over the top to bottom right as seen from the pitch;
        // the other way round the picture would face away from it.
        face.Quad(middle - (x * width + y * height) / 2, middle + (y * height - x * width) / 2, middle + (x * width + y * height) / 2, middle + (x * width - y * height) / 2, Color.White);
        works.AddMaterial("Screen", "Unlit", $"""_MainTex="{StadiumImporter.Shared}/Screen" """);
        // Four columns and two rows give the cells 0 to 7. The idle sequence uses 0 to 3 in 26
        // steps, and a goal uses 4 to 7, so the two never share a cell.
        works.Add("Screen", face, "Screen").Add(
            new XElement("PageFlip", new XAttribute("_NumColumns", 4), new XAttribute("_NumRows", 2), Value("_TimeInterval", 0.32f), Pages("_Sequence", "01010101010122222233333333")),
            new XElement("GoalScreen", Pages("_Goal", "4545456767")));

        // Each character becomes an item of its own, so a sequence can name no cell above 9.
        static XElement Pages(string name, string cells) => new(name, cells.Select(static cell => new XElement("item", cell)));
    }

    /// <summary>Old ventilators turn in the outermost windows, before the evening light.</summary>
    private void AddFans()
    {
        const int corners = 28;
        // The factor darkens the colour, and the alpha is set to 1 again afterwards so that it
        // stays opaque.
        var dull = (style.Steel * 0.45f).WithAlpha(1);
        var blades = new Builder();
        for (var i = 0; i < 5; i++)
        {
            var (along, across) = Axes(MathF.Tau * i / 5);
            Vector3[] blade = [along * 0.1f - across * 0.1f, along * 0.76f - across * 0.16f, along * 0.74f + across * 0.3f, along * 0.1f + across * 0.12f];
            blades.Quad(blade[0], blade[1], blade[2], blade[3], dull);
            // The same corners in reverse order give the blade its back, since a quad shows from
            // one side only.
            blades.Quad(blade[3], blade[2], blade[1], blade[0], dull);
        }
        blades.Ball(Vector3.Zero, new Vector3(0.17f, 0.17f, 0.1f), 10, 5, style.Steel);
        works.AddMesh("Fan", blades);

        var frame = new Builder();
        var window = new Vector3(1.32f, 0.92f, 0);
        for (var i = 0; i < corners; i++)
        {
            // The window's outline comes from a circle of radius 2 clamped to the rectangle. It is
            // large enough that every point lands on the edge: at 45 degrees (1.41, 1.41) becomes
            // the corner (1.32, 0.92). Both coordinates clamp between about 27 and 49 degrees, and
            // a step is under 13, so no corner is cut off. With far fewer corners one could be.
            var (a, b) = (Axes(MathF.Tau * i / corners).Along, Axes(MathF.Tau * (i + 1) / corners).Along);
            frame.Quad(b * 0.86f, Vector3.Clamp(b * 2, -window, window), Vector3.Clamp(a * 2, -window, window), a * 0.86f, (style.Concrete * 0.5f).WithAlpha(1));
            frame.Tube(a * 0.86f, b * 0.86f, 0.06f, 6, style.Steel);
        }
        works.AddMesh("FanFrame", frame);

        foreach (var side in new[] { -1, 1 })
        {
            var fan = Model("FanFrame", "Building");
            fan.Add(Position(side * Hall.FanPlace, 9.3f, style.EndRoom + Hall.DepthOf(style) - 0.25f));
            var wheel = Model("Fan", "Building");
            // Only the wheel turns, inside a frame that stands still, and the sign of side makes
            // the two fans turn opposite ways.
            wheel.Add(new XElement("ObRotate", new XAttribute("_Speed", $"0,0,{side * 75}")));
            fan.Add(wheel);
            works.Root.Add(fan);
        }

        static (Vector3 Along, Vector3 Across) Axes(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return (new(cos, sin, 0), new(-sin, cos, 0));
        }
    }

    private void AddBirds(int count, Vector3 middle, float radius, float speed, Color color)
    {
        // The mesh is always called "Birds", so a stadium should call this once; a further flock
        // needs a name of its own through Flock.
        var birds = Flock("Birds", count, radius, speed, color);
        birds.Add(Position(middle.X, middle.Y, middle.Z));
        works.Root.Add(birds);
    }

    /// <summary>One mesh that turns about its middle. The uv tells the shader how far a point flaps, and when.</summary>
    private XElement Flock(string name, int count, float radius, float speed, Color color)
    {
        var flock = new Builder();
        // The fixed seed gives the same flock at each bake. The values are drawn in a set order,
        // so an extra draw in the loop changes all that follow.
        var chance = new Random(count);
        for (var i = 0; i < count; i++)
        {
            // Birds follow each other at about 20 degrees, with up to 14 more by chance, so they
            // fill an arc and not the whole circle. Nine of them stay within 173 degrees.
            var turn = MathF.Tau * (i * 0.055f + chance.NextSingle() * 0.04f);
            var (sin, cos) = MathF.SinCos(turn);
            var (ahead, side) = (new Vector3(-sin, 0, cos), new Vector3(cos, 0, sin));
            var body = side * (radius * (0.8f + 0.4f * chance.NextSingle())) + Vector3.UnitY * (chance.NextSingle() - 0.5f) * 3;
            var phase = chance.NextSingle();
            // Abs is needed because these are radii, and ahead has negative parts on much of the
            // circle. The body becomes longest along the flight. The phase is one for the whole
            // bird, so its wings beat together, and the body itself flaps by 0.
            flock.Ball(body, new Vector3(0.09f) + Vector3.Abs(ahead) * 0.2f, 6, 4, color, new Vector2(phase, 0));
            foreach (var way in new[] { -1, 1 })
            {
                var (front, back) = (Add(ahead * 0.13f, 0), Add(ahead * -0.13f, 0));
                // The elbow moves by 0.4 of what the tip does, so the wing bends as it beats.
                var (elbowFront, elbowBack) = (Add(ahead * 0.17f + side * way * 0.36f, 0.4f), Add(ahead * -0.08f + side * way * 0.36f, 0.4f));
                var tip = Add(ahead * -0.1f + side * way * 0.82f, 1);
                // Both wings take their corners in the same order, so the mirrored one winds the
                // other way round and needs a shader that draws both sides.
                foreach (var (a, b, c) in new[] { (front, elbowFront, elbowBack), (front, elbowBack, back), (elbowFront, tip, elbowBack) }) flock.Triangle(a, b, c);
            }

            int Add(Vector3 place, float flaps) => flock.Add(body + place, Vector3.UnitY, new Vector2(phase, flaps), color);
        }
        works.AddMesh(name, flock);
        var birds = Model(name, "Birds");
        birds.Add(new XElement("ObRotate", new XAttribute("_Speed", $"0,{Text(speed)},0")));
        return birds;
    }

    /// <summary>Somebody flies it behind the roofs. Its tail flutters as the birds' wings do, whose material it shares.</summary>
    private void AddKite()
    {
        var kite = new Builder();
        var (top, left, right, low) = (new Vector3(0, 1, 0.2f), new Vector3(-0.85f, 0.25f, 0), new Vector3(0.85f, 0.25f, 0), new Vector3(0, -1.3f, 0));
        var (red, yellow) = (Color.Parse("#E5352F"), Color.Parse("#FFC533"));
        // The four triangles meet in one point, but each adds its own three vertices; shared ones
        // would let red and yellow run into each other.
        foreach (var (a, b, c, color) in new[] { (left, top, new Vector3(0, 0.25f, 0), red), (top, right, new Vector3(0, 0.25f, 0), yellow), (right, low, new Vector3(0, 0.25f, 0), red), (low, left, new Vector3(0, 0.25f, 0), yellow) })
            kite.Triangle(Add(a, 0, color), Add(b, 0, color), Add(c, 0, color));
        for (var i = 0; i < 5; i++)
        {
            // The tail hangs from the lowest corner and drifts to the right. Flutter grows by 0.12
            // a knot, from 0 at the first, which must stay with the kite, to 0.48 at the fifth.
            var knot = low + new Vector3(0.16f * i, -0.45f * (i + 1), 0);
            var color = i % 2 == 0 ? yellow : red;
            foreach (var side in new[] { -0.24f, 0.24f })
                kite.Triangle(Add(knot, 0.12f * i, color), Add(knot + new Vector3(side, 0.14f, 0), 0.12f * i, color), Add(knot + new Vector3(side, -0.14f, 0), 0.12f * i, color));
        }
        var flying = works.Add("Kite", kite, "Birds");
        // No position is set, as the movement carries it between these two corners of a box.
        flying.Add(new XElement("PerlinMovement", new XAttribute("min", "8,11.5,30"), new XAttribute("max", "15,15.5,33"), new XAttribute("speed", "0.13,0.19,0.1")));

        int Add(Vector3 place, float flutters, Color color) => kite.Add(place, -Vector3.UnitZ, new Vector2(0.3f, flutters), color);
    }

    /// <summary>They roll on the swell and tack to and fro, beside the goal: behind it their sails would stand among the houses of the other shore.</summary>
    private void AddBoats()
    {
        var boat = new Builder();
        // It sails at a slant, with its cloth towards the light.
        var (x, y, white) = (new Vector3(0.75f, 0, 0.66f), Vector3.UnitY, Color.Parse("#F4F1E6"));
        // The slanted direction x is almost exactly of length 1, and the vector for the width is
        // at right angles to it, so the hull keeps its true size. If the slant changes, both must
        // change.
        boat.Box(y * 0.35f, x * 5.8f, y * 0.8f, new Vector3(-0.66f, 0, 0.75f) * 1.2f, white);
        boat.Tube(y * 0.7f, y * 9.8f, 0.09f, 4, white);
        // The top corner is given twice, which makes a triangle of the quad.
        boat.Quad(y * 1.1f + x * 0.1f, y * 9.6f, y * 9.6f, y * 1.1f + x * 3, white);
        boat.Quad(y * 1.1f - x * 2.5f, y * 8.2f, y * 8.2f, y * 1.1f - x * 0.1f, Color.Parse("#F0715A"));
        works.AddMesh("Boat", boat);
        foreach (var (left, away, speed) in new[] { (34f, 66f, 0.006f), (-42f, 104f, 0.005f), (-80f, 88f, 0.004f), (78f, 95f, 0.005f) })
            AddFloating("Boat", new Vector3(left, -0.5f, away), new Vector3(speed, 0.13f, 0), new Vector3(5, 0.14f, 0));
    }

    /// <summary>One cabin comes down while the other one goes up.</summary>
    private void AddCableCar()
    {
        var cabin = new Builder();
        // The origin is where the cabin hangs on the cable, so it can be placed on the cable
        // itself. The hanger ends 0.05 inside the roof.
        cabin.Tube(new(0, -1.3f, 0), Vector3.Zero, 0.06f, 5, black);
        cabin.Box(new(0, -2.2f, 0), Vector3.UnitX * 2.6f, Vector3.UnitY * 1.9f, Vector3.UnitZ * 1.8f, Color.Parse("#D9402A"), hasFloor: true);
        // The window band is 0.04 wider and deeper than the cabin, so it stands out by 0.02 on
        // each side and is not hidden in the wall.
        cabin.Box(new(0, -1.95f, 0), Vector3.UnitX * 2.64f, Vector3.UnitY * 0.8f, Vector3.UnitZ * 1.84f, Color.Parse("#22303C"));
        works.AddMesh("Cabin", cabin);
        var (from, to) = Alps.Cable(style.EndRoom);
        // Both start from the middle of the cable, and side turns the sign of the distance, so
        // they move against each other. X and y share one speed, which keeps a cabin on its line.
        foreach (var side in new[] { -1, 1 })
            AddFloating("Cabin", (from + to) / 2 + Vector3.UnitZ * side * Alps.CableGap, new Vector3(0.012f, 0.012f, 0), (to - from) * (0.45f * side));
    }

    /// <summary>Whole beside the floodlights, as seen from the kick; above the great bowl it is for the film.</summary>
    public static Vector3 BalloonPlace(StadiumStyle style) => style.Ring > 0 ? new(44, 46, 120) : new(116, 32.4f, 156);

    private void AddBalloon()
    {
        var balloon = new Builder();
        Color[] colors = [Color.Parse("#E5352F"), Color.Parse("#FFD25A"), Color.Parse("#F4F1E6"), Color.Parse("#2F62E0")];
        const int panels = 16, rings = 10;
        for (var panel = 0; panel < panels; panel++)
            for (var ring = 0; ring < rings; ring++)
            {
                // At the top ring b and c fall on the same point, so the first triangle is empty
                // there and the second closes the crown.
                var (a, b, c, d) = (Corner(panel, ring + 1), Corner(panel, ring), Corner(panel + 1, ring), Corner(panel + 1, ring + 1));
                balloon.Triangle(a, b, c);
                balloon.Triangle(a, c, d);

                int Corner(int side, int down)
                {
                    // The angle ends at 2.8, short of half a turn, which leaves the mouth open.
                    // There the radius is 0.33 * 4.2, about 1.4, and the height 7 - 1.32 * 4.2,
                    // about 1.5: just where the ropes end.
                    var ((sin, cos), (wide, high)) = (MathF.SinCos(MathF.Tau * side / panels), MathF.SinCos(2.8f * down / rings));
                    // Below its middle it narrows down to the mouth.
                    var place = new Vector3(sin * wide, high < 0 ? high * 1.4f : high, cos * wide);
                    // The colour goes by panel, not by side, so the two panels at a seam keep
                    // their own vertices and a sharp edge. Sixteen panels divide evenly by four
                    // colours, so no equal ones meet where the round closes.
                    return balloon.Add(place * BalloonRadius + Vector3.UnitY * 7, new Vector3(sin * wide, high, cos * wide), default, colors[panel % colors.Length]);
                }
            }
        foreach (var (x, z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) }) balloon.Tube(new(x * 0.7f, 0, z * 0.7f), new(x, 1.6f, z), 0.08f, 3, black);
        // The basket reaches up to 0.2, so the ropes, which start at 0, are rooted inside it.
        balloon.Box(new(0, -0.5f, 0), Vector3.UnitX * 1.8f, Vector3.UnitY * 1.4f, Vector3.UnitZ * 1.8f, Color.Parse("#6E4428"), hasFloor: true);
        works.AddMesh("Balloon", balloon);
        AddFloating("Balloon", BalloonPlace(style), new Vector3(0.01f, 0.02f, 0), new Vector3(3, 0.6f, 0));
    }

    /// <summary>
    /// The mesh must be added to works under the same name; several things may share one, as the
    /// boats do.
    /// </summary>
    private void AddFloating(string mesh, Vector3 place, Vector3 speed, Vector3 distance)
    {
        var thing = Model(mesh, "Building");
        thing.Add(Position(place.X, place.Y, place.Z), new XElement("ObFloat", new XAttribute("_Speed", List(speed)), new XAttribute("_Distance", List(distance)), new XAttribute("_Relative", true)));
        works.Root.Add(thing);

        // Commas part the three numbers, so each goes through Text, as a decimal comma would break
        // the list.
        static string List(Vector3 v) => $"{Text(v.X)},{Text(v.Y)},{Text(v.Z)}";
    }
}
