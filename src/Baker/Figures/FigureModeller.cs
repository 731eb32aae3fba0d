/*
 * Builds every shape of the figure on one Stance and turns them into meshes and texture makers.
 * Make assembles the five worn or visible meshes, MakeGloves the loose pair; both go through one
 * assembler, whose shade measures the whole dressed figure with Everything. The texture makers
 * need the finished meshes, so Make has to run before them.
 */
namespace Ostrelle.Baker;

/// <summary>Models the footballer and everything that he wears on one skeleton.</summary>
internal sealed class FigureModeller
{
    private static readonly Color skinShadow = new(0.62f, 0.43f, 0.38f);
    private static readonly Color clothShadow = new(0.46f, 0.45f, 0.50f);

    private readonly HeadShape head;
    private readonly ArmShape arm;
    private readonly LegShape leg;
    private readonly Solid bareArm, bareLeg;
    private readonly ShirtShape shirt;
    private readonly ShortsShape shorts;
    private readonly SockShape sock;
    private readonly ShoeShape shoe;
    private readonly GloveShape glove;
    private readonly PartAssembler assembler;
    private readonly WomanForm woman;

    public FigureModeller(Skeleton skeleton)
    {
        var stance = new Stance(skeleton);
        head = new HeadShape(stance);
        arm = new ArmShape(stance);
        leg = new LegShape(stance);
        (bareArm, bareLeg) = (arm.Bare, leg.Bare);
        shirt = new ShirtShape(stance);
        shorts = new ShortsShape(stance);
        sock = new SockShape(stance);
        shoe = new ShoeShape(stance, new FootwearStyle());
        glove = new GloveShape(stance);
        woman = new WomanForm(stance);
        // Comes last because Everything reads the shapes set above.
        assembler = new PartAssembler(new Rig(stance), new Shade(Everything));
    }

    /// <summary>
    /// Parts are mirrored before Formed adds the shapes, so WomanForm gets points on their true
    /// side. Each face with Woman above 0 adds one shape under its name; a Woman of 0.5 moves
    /// points half as far. Eyes and shoes get none.
    /// </summary>
    public IReadOnlyList<Mesh> Make(IReadOnlyList<FaceLook> faces)
    {
        // The order is fixed: ReliefMakers takes the shirt at 1 and the shorts at 2, and the
        // importer the body at 0.
        Func<Mesh>[] makers =
        [
            () => Assemble("Player_Geo", skinShadow, [.. Formed([head.Make(3200, faces), .. Both(arm.Make(720)), .. Both(leg.Make(300))]), .. new EyesShape(head, faces).Make()]),
            () => Assemble("Shirt_Geo", clothShadow, [.. Formed(shirt.Make(2640))]),
            () => Assemble("Pants_Geo", clothShadow, [.. Formed([shorts.Make(1100)])]),
            () => Assemble("Socks_Geo", clothShadow, [.. Formed(Both(sock.Make(320)))]),
            () => Assemble("Shoe_Geo", clothShadow, [.. Both(shoe.Make(500))]),
        ];
        // AsOrdered keeps the meshes in the order of their makers, whichever is done first. The
        // makers run at once and share the shapes and the assembler, so measuring a distance must
        // not change any state in them.
        return [.. makers.AsParallel().AsOrdered().WithDegreeOfParallelism(makers.Length).Select(make => make())];

        // A woman's face brings her body along.
        IEnumerable<Part> Formed(IEnumerable<Part> parts) => parts.Select(part => part with
        {
            Shapes = [.. part.Shapes, .. faces.Where(face => face.Woman > 0).Select(face => (face.Name, (Func<Vector3, Vector3>)(p => woman.Move(p) * face.Woman)))],
        });
    }

    /// <summary>The keeper's gloves, to be worn over the hands.</summary>
    public Mesh MakeGloves() => Assemble("Gloves_Geo", clothShadow, Both(glove.Make(900)));

    /// <summary>The finer folds of each garment, as a texture named after its mesh.</summary>
    public IEnumerable<Func<Texture>> ReliefMakers(IReadOnlyList<Mesh> meshes) =>
    [
        () => Relief.Make("Shirt_Folds", meshes[1], shirt.Solid, 1024, shirt.IsFlat),
        () => Relief.Make("Pants_Folds", meshes[2], shorts.Solid, 512, shorts.IsLining),
    ];

    /// <summary>The skins and eyes of some men.</summary>
    public IEnumerable<Func<Texture>> FaceMakers(Mesh body, IEnumerable<FaceLook> looks)
    {
        // One painter serves all looks. Nothing is painted yet: each look yields two functions,
        // for skin and eyes, that do it when called.
        var painter = new SkinPainter(head, body);
        return looks.SelectMany(look => new Func<Texture>[] { () => painter.Make(look), () => EyePainter.Paint(look) });
    }

    private Mesh Assemble(string name, Color shadow, params Part[] parts) => assembler.Assemble(name, shadow, parts);

    private static Part[] Both(Part right) => [right, right.Mirrored()];

    /// <summary>The dressed man as one shape, for the shade that his parts throw on each other.</summary>
    private float Everything(Vector3 p)
    {
        // Arm, leg, sock and shoe are modelled on the right only, so they get the mirrored point.
        // Head and shirt get the real one, as the shirt's folds differ from side to side.
        var right = Shape.Mirrored(p);
        var d = p.Y > 1.35f ? head.Distance(p) : 1;
        // Each shape is measured only near its own height, to spare work. The ranges leave a
        // margin: the shorts' box spans 0.60 to 1.05 and they count from 0.55 to 1.1. A shape that
        // grows needs a wider range, or its shade breaks off.
        if (p.Y is > 0.8f and < 1.62f) d = MathF.Min(d, shirt.Distance(p));
        if (p.Y is > 0.55f and < 1.1f) d = MathF.Min(d, shorts.Distance(p));
        if (right.X > 0.2f) d = MathF.Min(d, bareArm.Distance(right));
        if (p.Y < 0.75f) d = MathF.Min(d, MathF.Min(bareLeg.Distance(right), sock.Distance(right)));
        return p.Y < 0.2f ? MathF.Min(d, shoe.Distance(right)) : d;
    }
}
