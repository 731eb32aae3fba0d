/*
 * Builds the showpieces that set one stadium apart, from a poster behind the goal to a fair's
 * wheel and a television car on rails. The methods shape meshes with builders, register them with
 * the shared works under a name, and hang places, colliders and scripts on the XML element they
 * get back. Things that move are shaped round their own origin and then placed, while the poster
 * and the rails are built where they stand. Parts that move differently are separate objects. Some
 * scripts find their target by its registered name, so the names in the XML must agree with those.
 */
using System.Xml.Linq;
using static Ostrelle.Baker.Shape;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>What only one place has.</summary>
internal sealed partial class Life
{
    public const float PosterWidth = 5;
    public const float BigWheelRadius = 9;

    /// <summary>Beside the goal, where no wall of opponents stands before him and an upright window shows him.</summary>
    private static readonly Vector3 SnowmanPlace = new(-5.6f, 0, 4.5f);

    /// <summary>
    /// This is the axle, not the foot: with a radius of 9 the rim reaches from 17.8 up to 35.8.
    /// </summary>
    public static readonly Vector3 BigWheelPlace = new(-20.5f, 26.8f, 122);

    public static Vector3 PosterPlace(StadiumStyle style) => new(-11.8f, 8.4f, style.EndRoom + 6);

    /// <summary>Before a roof of the quarter, where the kick's camera sees it whole, with another firm's poster every now and then.</summary>
    private void AddPosters()
    {
        // These are the full width and height of the picture, 5 by 2.5, hence the halves at its
        // corners. The corners already contain the place, so neither object gets a position.
        var (x, y, z) = (Vector3.UnitX * PosterWidth, Vector3.UnitY * PosterWidth / 2, Vector3.UnitZ);
        var middle = PosterPlace(style);
        var frame = new Builder();
        // Its front ends 0.03 behind the picture, since two faces in one plane would flicker. It
        // is 0.1 wider on either side, which leaves a rim to be seen.
        frame.Box(middle + z * 0.15f, x * 1.04f, y * 1.07f, z * 0.24f, (style.Steel * 0.7f).WithAlpha(1), hasFloor: true);
        foreach (var side in new[] { -0.36f, 0.36f }) frame.Box(middle + x * side + z * 0.2f - y, Vector3.UnitX * 0.2f, y, z * 0.2f, style.Steel);
        works.Add("PosterFrame", frame, "Paint");
        var face = new Builder();
        face.Quad(middle - (x + y) / 2, middle + (y - x) / 2, middle + (x + y) / 2, middle + (x - y) / 2, Color.White);
        works.AddMaterial("Poster", "Unlit", """_Color="#E6D6CA" """);
        // The cycler finds the picture by the name it is registered with here, so the two must
        // change together.
        works.Add("Poster", face, "Poster").Add(
            XElement.Parse("<BillboardCycler><billboardGroups><item><billboards><item>#Poster</item></billboards></item></billboardGroups></BillboardCycler>"),
            new XElement("BillboardRound", new XAttribute("_Pictures", StadiumImporter.Shared + "/Posters")));
    }

    /// <summary>A fair beyond the stands: its big wheel turns above them, between the screen and the floodlights, and shows its depth.</summary>
    private void AddBigWheel()
    {
        const int cabins = 12;
        // Both are half lengths: the two rims stand at z -1.3 and 1.3, and the legs meet the axle
        // at -2.1 and 2.1, outside them.
        const float half = 1.3f, axle = 2.1f;
        var (light, iron, z) = (Color.Parse("#FFE3AE"), Color.Parse("#4A3C52"), Vector3.UnitZ);
        Color[] paint = [Color.Parse("#F0513C"), Color.Parse("#FFC533"), Color.Parse("#2FB5A8"), Color.Parse("#F4F1E6")];
        var (wheel, hanging) = (new Builder(), new Builder());
        for (var i = 0; i < cabins; i++)
        {
            foreach (var side in new[] { -half, half })
            {
                // Two chords for each cabin make a rim of 24 straight pieces, 15 degrees each,
                // which looks rounder than 12 would.
                foreach (var part in new[] { i, i + 0.5f }) wheel.Tube(Rim(part) + z * side, Rim(part + 0.5f) + z * side, 0.26f, 4, light);
                wheel.Tube(z * side, Rim(i) + z * side, 0.12f, 3, iron);
            }
            wheel.Tube(Rim(i) - z * half, Rim(i) + z * half, 0.16f, 4, iron);
            Hang(Cabin(paint[i % paint.Length]), Rim(i));
        }
        wheel.Ball(Vector3.Zero, new Vector3(1.1f, 1.1f, half + 0.4f), 10, 6, paint[0]);
        works.AddMaterial("BigWheel", "Unlit", "");
        works.AddMaterial("Gondola", "Gondola", "");
        works.AddMesh("BigWheel", wheel);
        works.AddMesh("Gondolas", hanging);
        // The legs carry the wheel, and the wheel carries the gondolas. The rotator sits on the
        // wheel alone, so the legs stand still, while the place and the turn by 32 degrees, given
        // to the legs, hold for all three.
        var turning = Model("BigWheel", "BigWheel");
        turning.Add(XElement.Parse("""<SpriteRotator rotationSpeed="-5"/>"""), Model("Gondolas", "Gondola"));
        var legs = new Builder();
        // Coordinates count from the axle, so a foot at minus its height comes down to 0. The feet
        // stand 3.36 from the middle along z, the tops 2.1.
        foreach (var (side, away) in new[] { (-7, -axle), (7, -axle), (-7, axle), (7, axle) }) legs.Tube(new(side, -BigWheelPlace.Y, away * 1.6f), z * away, 0.32f, 5, iron);
        legs.Tube(z * -axle, z * axle, 0.4f, 6, iron);
        works.Add("BigWheelLegs", legs, "Building").Add(Position(BigWheelPlace.X, BigWheelPlace.Y, BigWheelPlace.Z), Euler(0, 32, 0), turning);

        static Vector3 Rim(float i)
        {
            // Cabins are 30 degrees apart, from Rim(0) at (9, 0) to Rim(3) at (0, 9). Fractions
            // are allowed and give points between two cabins.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / cabins);
            return new Vector3(cos, sin, 0) * BigWheelRadius;
        }

        Mesh Cabin(Color color)
        {
            // The origin is the point of the rim that the cabin hangs from, so it is built
            // downwards, to -3.15 at the underside of its body. Hang takes the vertices as offsets
            // from that point.
            var cabin = new Builder();
            cabin.Tube(Vector3.UnitY * -0.7f, Vector3.Zero, 0.12f, 4, iron);
            cabin.Cone(Vector3.UnitY * -1.1f, 1.6f, 0.7f, 8, color);
            cabin.Box(Vector3.UnitY * -1.6f, Vector3.UnitX * 2, Vector3.UnitY, z * 1.8f, light);
            foreach (var (x, away) in new[] { (-1, -0.9f), (1, -0.9f), (-1, 0.9f), (1, 0.9f) }) cabin.Tube(new(x, -2.1f, away), new(x, -1.1f, away), 0.13f, 4, color);
            cabin.Box(Vector3.UnitY * -2.6f, Vector3.UnitX * 2.4f, Vector3.UnitY * 1.1f, z * 2.2f, color, hasFloor: true);
            return cabin.ToMesh("Cabin");
        }

        // Its sides keep their shades, since it never turns.
        void Hang(Mesh cabin, Vector3 place)
        {
            var first = 0;
            for (var i = 0; i < cabin.Vertices.Length; i++)
            {
                // The light has to be worked into the colour here, because the slot of the normal
                // is given away in the next step. The factor runs from about 0.6 on sides turned
                // away to 1 on those that face the light.
                var shade = 0.8f + 0.2f * Vector3.Dot(cabin.Normals[i], new Vector3(-0.67f, 0.57f, -0.48f));
                // All corners of a cabin lie at its hanging point, and the slot of the normal
                // holds an eighth of their offset: the farthest corner, about 3.5 away, gives
                // 0.44. The Gondola material has to spread them again, for by position alone every
                // triangle shrinks to a point.
                var corner = hanging.Add(place, cabin.Vertices[i] / 8, default, (cabin.Colors[i] * shade).WithAlpha(1));
                if (i == 0) first = corner;
            }
            // The indices of a cabin start at 0, so they are shifted to where its corners went in
            // the shared mesh. This needs corners that were added in one unbroken run.
            foreach (var face in cabin.Triangles[0].Chunk(3)) hanging.Triangle(first + face[0], first + face[1], first + face[2]);
        }
    }

    /// <summary>
    /// It crosses the bay, forwards and backwards alike, and the gulls go with it. It is large enough to be seen above the
    /// hedge, where a narrow window shows nothing else of the sea.
    /// </summary>
    private void AddFerry()
    {
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        var (white, red, glass) = (Color.Parse("#F7F4EA"), Color.Parse("#E0452F"), Color.Parse("#24465C"));
        var ferry = new Builder();
        ferry.Box(y * 0.45f, x * 6, y * 0.9f, z * 2.2f, red);
        foreach (var end in new[] { -1, 1 }) ferry.Box(y * 0.75f + x * (end * 3.4f), x * 1.2f, y * 0.4f, z * 1.8f, red, hasFloor: true);
        ferry.Box(y * 1.4f, x * 4.2f, y, z * 1.8f, white);
        // The panes are one box that stands out 0.02 from the white walls on the long sides and
        // ends inside them at bow and stern, so no windows show there.
        ferry.Box(y * 1.45f, x * 3.8f, y * 0.42f, z * 1.84f, glass);
        ferry.Box(y * 1.97f, x * 4.8f, y * 0.14f, z * 2.2f, white, hasFloor: true);
        ferry.Box(y * 2.5f, x * 1.4f, y, z * 1.3f, white);
        ferry.Box(y * 2.62f, x * 1.44f, y * 0.36f, z * 1.34f, glass);
        ferry.Tube(new(0, 3, 0), new(0, 3.9f, 0), 0.27f, 7, red);
        // The scale turns a hull of 8 into one of 15.2. At this height its lowest 0.7 lies below
        // 0, and the funnel ends at about 6.7.
        works.Add("Ferry", ferry, "Building").Add(Position(3, -0.7f, style.EndRoom + 52), new XAttribute("scale", 1.9f), XElement.Parse("""<Body IsKinematic="true"/>"""), XElement.Parse("""<BackAndForth distanceLeft="21" moveTime="48"/>"""));
        // The flock follows the ferry by name instead of being its child, so it doesn't inherit
        // the scale of 1.9.
        var gulls = new XElement("object", new XAttribute("name", "Gulls"), XElement.Parse("""<TrackingShadow trackingTarget="#Ferry" height="11"/>"""));
        gulls.Add(Flock("FerryGulls", 5, 3.6f, 34, Color.Parse("#F4F6F8")));
        works.Root.Add(gulls);
    }

    /// <summary>It sits before the boards and longs for the beach ball, which the crowd has.</summary>
    private void AddDog()
    {
        var (fur, ear, white) = (Color.Parse("#C98A45"), Color.Parse("#6B4226"), Color.Parse("#F6EBD8"));
        // The parts are distance shapes, each with its own colour: body and haunches, forelegs,
        // tail, head with snout, ears, and last nose and eyes. Mirrored makes a pair out of one
        // limb. A part that grows has to stay between the two corners given first; the nose ends
        // at z 0.49 of 0.6.
        var dog = Moulding.Make(new(-0.4f, -0.02f, -0.5f), new(0.4f, 1.2f, 0.6f),
            new(static p => Join(Limb(p, new(0, 0.26f, -0.14f), new(0, 0.6f, 0.08f), 0.2f, 0.15f), Limb(Mirrored(p), new(0.13f, 0.14f, -0.1f), new(0.17f, 0.06f, 0.16f), 0.13f, 0.055f), 0.06f), 0.03f, 190, fur),
            new(static p => Limb(Mirrored(p), new(0.08f, 0.5f, 0.12f), new(0.09f, 0.05f, 0.2f), 0.065f, 0.05f), 0.03f, 90, white),
            new(static p => Limb(p, new(0, 0.12f, -0.3f), new(0.16f, 0.42f, -0.42f), 0.05f, 0.035f), 0.03f, 50, ear),
            new(static p => Join(Ellipsoid(p, new(0, 0.86f, 0.12f), new(0.17f, 0.16f, 0.17f)), Limb(p, new(0, 0.82f, 0.22f), new(0, 0.8f, 0.38f), 0.085f, 0.065f), 0.04f), 0.028f, 190, fur),
            new(static p => Limb(Mirrored(p), new(0.14f, 0.98f, 0.08f), new(0.22f, 0.76f, 0.1f), 0.05f, 0.07f), 0.03f, 90, ear),
            new(static p => MathF.Min(Sphere(p, new(0, 0.83f, 0.45f), 0.04f), Sphere(Mirrored(p), new(0.075f, 0.91f, 0.26f), 0.032f)), 0.016f, 90, black));
        dog.Name = "Dog";
        // This is almost the place of the snowman, only 0.1 off along x and z, so a stadium with
        // both would have them stand in each other.
        works.Add(dog, "Building").Add(Position(-5.5f, 0, 4.4f), XElement.Parse("""<LookatBall ball="#Below"/>"""));
    }

    /// <summary>Nobody saw it move, and yet it always looks at the ball.</summary>
    private void AddSnowman()
    {
        var (snow, coal, wool, carrot) = (Color.Parse("#F4F8FF"), Color.Parse("#23242C"), Color.Parse("#D9402A"), Color.Parse("#FF8A1E"));
        var trunk = new Builder();
        trunk.Ball(new(0, 0.42f, 0), new Vector3(0.52f, 0.46f, 0.52f), 12, 8, snow);
        trunk.Ball(new(0, 1.04f, 0), new Vector3(0.37f, 0.34f, 0.37f), 12, 7, snow);
        trunk.Ball(new(0, 1.31f, 0), new Vector3(0.26f, 0.07f, 0.26f), 10, 4, wool);
        foreach (var side in new[] { -1, 1 }) trunk.Tube(new(side * 0.3f, 1.1f, 0), new(side * 0.82f, 1.45f, -0.06f), 0.026f, 4, Color.Parse("#5C4032"));
        // The capsule reaches from the ground to 1.8 and so covers most of the head too, which has
        // no collider of its own.
        works.Add("Snowman", trunk, "Building", castsShadows: true).Add(Position(SnowmanPlace.X, 0, SnowmanPlace.Z), Euler(0, 165, 0), XElement.Parse("""<CapsuleCollider Radius="0.45" Height="1.8" Center="0,0.9,0"/>"""));
        // The head is an object apart, so that it turns while the trunk stays. Its origin is the
        // middle of the ball, which therefore turns on the spot and keeps touching the scarf.
        var head = new Builder();
        head.Ball(Vector3.Zero, new Vector3(0.27f), 12, 8, snow);
        head.Cone(new(0, 0.17f, 0), 0.33f, 0.05f, 12, coal);
        head.Tube(new(0, 0.18f, 0), new(0, 0.5f, 0), 0.2f, 10, coal);
        head.Cone(new(0, 0.5f, 0), 0.2f, 0.02f, 10, coal);
        head.Tube(new(0, -0.02f, 0.24f), new(0, -0.03f, 0.52f), 0.045f, 6, carrot);
        head.Ball(new(0, -0.03f, 0.52f), new Vector3(0.045f), 6, 4, carrot);
        foreach (var side in new[] { -0.1f, 0.1f }) head.Ball(new(side, 0.075f, 0.23f), new Vector3(0.05f), 6, 4, coal);
        // Five coals form a smile: the square lifts the outer ones, from y -0.125 in the middle to
        // -0.077 at the ends. At 0.26 from the centre, just under the surface at 0.27, they stick
        // out by about half.
        for (var piece = -2; piece <= 2; piece++)
            head.Ball(0.26f * Maths.Direction(new Vector3(piece * 0.26f, -0.55f + 0.05f * piece * piece, 1)), new Vector3(0.027f), 5, 4, coal);
        works.Add("SnowmanHead", head, "Building", castsShadows: true).Add(Position(SnowmanPlace.X, 1.57f, SnowmanPlace.Z), Euler(0, 165, 0), XElement.Parse("""<ObLookAt _LookAtObjectName="Ball"/>"""));
    }

    /// <summary>What all this is about stands in a light of its own, so far from the goal that it draws no eye away from it.</summary>
    private void AddTrophy()
    {
        var (gold, y) = (Color.Parse("#FFB92E"), Vector3.UnitY);
        var plinth = new Builder();
        // The three boxes overlap slightly, 0.01 at the base and 0.005 below the golden plate, so
        // no gap shows between them. The top lies at 1.015.
        plinth.Box(y * 0.08f, Vector3.UnitX * 1.5f, y * 0.16f, Vector3.UnitZ * 1.3f, style.Trim);
        plinth.Box(y * 0.55f, Vector3.UnitX * 0.9f, y * 0.8f, Vector3.UnitZ * 0.9f, (style.Trim * 1.6f).WithAlpha(1));
        plinth.Box(y * 0.98f, Vector3.UnitX * 1.02f, y * 0.07f, Vector3.UnitZ * 1.02f, gold);
        var stand = works.Add("Plinth", plinth, "Paint", castsShadows: true);
        // The glow hangs 0.5 behind the cup as seen from the pitch. The cup is placed on its own
        // further down, so x and z must be changed in both places.
        stand.Add(Position(-16.7f, 0, 3.6f), XElement.Parse("""<CapsuleCollider Radius="0.5" Height="2.4" Center="0,1.2,0"/>"""), Effects.Shine(new Vector3(0, 1.9f, 0.5f), new Vector2(5, 5), Color.Parse("#FFC65A").WithAlpha(0.4f)));
        // Nobody comes as near to it here as in the shop.
        var cup = CupShape.Make(0.1f);
        cup.Name = "Trophy";
        works.AddMaterial("Trophy", "Trophy", "");
        works.Add(cup, "Trophy").Add(Position(-16.7f, 1.8f, 3.6f), Euler(0, -35, 0), new XAttribute("scale", 4.2f));
    }

    /// <summary>Television follows the great nights from a car on rails, on which who films sits behind it.</summary>
    private void AddRailCamera()
    {
        // The rails reach 2.6 to both sides of the middle. A car 0.85 to either side of its centre
        // that is 1.3 away from there ends at 2.15, still on them. The floor is the top of the
        // car's plate, 0.2 + 0.07, on which the sitter is put.
        const float middle = 17, reach = 1.3f, away = 3.4f, floor = 0.27f, half = reach + 1.3f, sleepers = 8;
        var rails = new Builder();
        for (var i = 0; i < sleepers; i++)
            rails.Box(new(middle - half + 2 * half * (i + 0.5f) / sleepers, 0.03f, away), Vector3.UnitX * 0.22f, Vector3.UnitY * 0.06f, Vector3.UnitZ * 1.8f, Color.Parse("#6E5442"));
        // Sleepers end at 0.06, and the rails rest on them, from 0.06 to 0.14.
        foreach (var gauge in new[] { -0.6f, 0.6f }) rails.Box(new(middle, 0.1f, away + gauge), Vector3.UnitX * 2 * half, Vector3.UnitY * 0.08f, Vector3.UnitZ * 0.07f, Color.Parse("#AEB6C3"));
        works.Add("Rails", rails, "Paint");
        var car = new Builder();
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        car.Box(y * 0.2f + z * 0.3f, x * 1.7f, y * 0.14f, z * 1.7f, Color.Parse("#D8A02C"), hasFloor: true);
        // The travel comes from the same constant as the length of the rails, so a longer reach
        // lengthens both.
        works.Add("RailCar", car, "Paint", castsShadows: true).Add(
            Position(middle, 0, away), XElement.Parse("""<Body IsKinematic="true"/>"""), XElement.Parse($"""<BackAndForth distanceLeft="{Text(reach)}" moveTime="9"/>"""),
            XElement.Parse("""<CapsuleCollider Radius="0.9" Height="1.8" Center="0,0.9,0.2"/>"""), Sitter(1, new Vector3(0, floor, 0.7f), middle, Television()));
    }

    /// <summary>It stands on a pillar before a sitter, who looks over it and holds it with both hands.</summary>
    private XElement Television()
    {
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        // The lens looks along positive z from the middle of the housing. The pillar ends at
        // -0.17, the underside of the housing, and the glass bulges 0.02 out of the tube.
        var lens = new Builder();
        lens.Box(Vector3.Zero, x * 0.34f, y * 0.34f, z * 0.66f, Color.Parse("#D5DBE4"), hasFloor: true);
        lens.Tube(new(0, 0, 0.33f), new(0, 0, 0.66f), 0.14f, 9, black);
        lens.Ball(new(0, 0, 0.65f), new Vector3(0.12f, 0.12f, 0.03f), 9, 4, Color.Parse("#7FC4F0"));
        lens.Box(new(0.12f, 0.2f, 0.25f), x * 0.07f, y * 0.07f, z * 0.07f, Color.Parse("#FF3B30"));
        lens.Tube(new(0, -0.85f, 0), new(0, -0.17f, 0), 0.05f, 7, Color.Parse("#3C404A"));
        // Only the mesh is registered here. The element is returned unattached, and the caller
        // hands it to the sitter, from whom its position counts.
        works.AddMesh("Television", lens);
        var television = Model("Television", "Paint", castsShadows: true);
        television.Add(Position(0, 0.39f, 0.6f));
        return television;
    }
}
