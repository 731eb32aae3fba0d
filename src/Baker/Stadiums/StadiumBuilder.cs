/*
 * Turns a StadiumStyle into the meshes, materials and XML elements of a stadium template, and
 * hands them to Works. Build runs the steps in a fixed order because they share state: the
 * footprint gives boards, banners, stands and ticker one outline, while lamps, halos, beams,
 * flags, glows, banks and boards gather geometry along the way. That is why AddStands writes the
 * boards only at its end, and why AddMoods follows the steps that add lamps: it writes those
 * meshes and then refers to them in each mood. The goal line lies at z = 0, and the pitch
 * stretches from there towards negative z.
 */
using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>Puts a stadium together from its parts.</summary>
internal sealed class StadiumBuilder(Works works, StadiumStyle style)
{
    private const string Shared = StadiumImporter.Shared;

    /// <summary>Where the lower tier begins, outward from the front wall and up.</summary>
    private static readonly Vector2 FirstRow = new(0.25f, 1.3f);

    /// <summary>How far the view is free to both sides of the goal where a stadium is open.</summary>
    public const float Opening = 18;

    private readonly Footprint footprint = new(style);
    private readonly BoardBuilder boards = new();
    /// <summary>
    /// One mesh for the lamps of hall, roofs, open view and quarter. Those that a RoofBuilder puts
    /// in banks are kept apart, because they come on one by one.
    /// </summary>
    private readonly Builder lamps = new();
    private readonly Builder halos = new();
    /// <summary>
    /// Only AddBowl passes beams and flags on to be filled. Without a bowl both stay empty, and no
    /// mesh is written for either.
    /// </summary>
    private readonly Builder beams = new();
    private readonly Builder flags = new();

    /// <summary>The places of the floodlights and where they shine.</summary>
    private readonly List<(Vector3 Place, Vector3 Toward)> glows = [];

    /// <summary>
    /// A bank's place in this list makes its mesh names, Lamps0 and Halo0 for the first, and the
    /// moment it comes on. AddMoods names the meshes and Banks looks them up by the same number, so
    /// the list must not change in between.
    /// </summary>
    private readonly List<LampBank> banks = [];

    /// <summary>
    /// Runs once for each instance: the builders are fields that nothing empties, so a second run
    /// would add the same geometry again.
    /// </summary>
    public void Build((string Name, Mood Mood)[] moods)
    {
        works.AddMaterial("Building", "Lit", """_Gloss="0.02" _Rim="0.1" """);
        works.AddMaterial("Paint", "Lit", """_Gloss="0.35" _Polish="0.6" _Rim="0.2" """);
        AddBoards();
        AddPitch();
        AddStands();
        if (style.Surroundings == Surroundings.Hall) works.Add("Hall", Hall.Build(style, footprint, lamps, halos), "Building");
        if (style.Surroundings == Surroundings.Quarter) AddQuarter();
        new Life(works, style).Add();
        if (!flags.IsEmpty) works.Add("Flags", flags, "Birds");
        // Has to come after the hall, the stands and the quarter. A lamp added later would miss
        // the mesh that is written here.
        AddMoods(moods);
        AddEffects();
        AddSounds();
        works.Finish();
    }

    private void AddPitch()
    {
        var ground = new Builder();
        // The ground reaches 1 m under the stands, so that no slit shows at the foot of the front
        // wall. With a width of 68, a length of 105, SideRoom 8 and EndRoom 8.5 it runs from x =
        // -43 to 43 and from z = -114.5 to 9.5.
        var (side, end) = (style.PitchWidth / 2 + style.SideRoom + 1, style.EndRoom + 1);
        ground.Quad(new(-side, 0, -end - style.PitchLength), new(-side, 0, end), new(side, 0, end), new(side, 0, -end - style.PitchLength), Color.White);
        // Tells the shader where the boards behind the goal stand, so that it can mirror them:
        // their z, which is EndRoom less their distance from the wall, and the x at which their
        // row begins. Whoever moves the boards in AddBoards has to keep this in step.
        var mirrored = $"""_Boards="{Shared}/Boards" _BoardLine="{Text(style.EndRoom - BoardBuilder.BeforeStands)}" _BoardStart="{Text(footprint.End.Start.X + BoardBuilder.StartOf(footprint.End))}" """;
        var size = $"""_HalfWidth="{Text(style.PitchWidth / 2)}" _HalfLength="{Text(style.PitchLength / 2)}" _LineColor="{style.Lines}" """;
        // The order decides when a style sets more than one ground: clay wins over parquet, and
        // parquet over snow and grass. Clay reflects nothing, so it alone goes without the boards'
        // values.
        if (style.Clay > 0) works.AddMaterial("Pitch", "Clay", $"""{size} _Color="{style.Grass}" _Dust="{style.Dust}" _Tile="{Shared}/Court" _Chalk="{Shared}/Chalk" """);
        else if (style.Parquet > 0) works.AddMaterial("Pitch", "Parquet", $"""{size} {mirrored} _Tile="{Shared}/Floor" _Paint="{style.Grass}" _Color="{style.Planks}" """);
        else works.AddMaterial("Pitch", style.Snow > 0 ? "Snow" : "Pitch", $"""
            {size} _Color="{style.Grass}" _Mowing="{(int)style.Mowing}" _Contrast="{Text(style.Contrast)}" _Stripes="{Text(style.Stripes)}" _Blades="{Text(style.Blades)}" _Wear="{Text(style.Wear)}" _Snow="{Text(style.Snow)}" _Turf="{Shared}/Turf" _Tracks="{Shared}/Tracks"
            {mirrored}
            """);
        works.AddMaterial("Net", "Net", "");
        works.Add("Ground", ground, "Pitch", receivesShadows: true);
        if (style is { Clay: 0, Parquet: 0, Snow: 0 }) works.Add("Litter", Litter.Build(style), "Building", receivesShadows: true);
        works.Add("Furniture", Furniture.Build(style), "Paint", castsShadows: true, receivesShadows: true);
        works.Add("GoalPost", GoalBuilder.Frame(), "Paint", castsShadows: true, receivesShadows: true).Add(Net());
        // Follows the goal and its net, because it shows the same two meshes again by name.
        AddFarGoal();
        works.Root.Add(Backstop.Build(style));
        foreach (var prop in style.Props.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            works.Root.Add(new XElement("use", new XAttribute("of", $"{Shared}/{prop}")));
    }

    /// <summary>The net, and what tells it where a ball went in.</summary>
    private object[] Net()
    {
        works.AddMesh("Net", GoalBuilder.Net());
        var net = Model("Net", "Net");
        net.Add(new XElement("NetCloth"));
        // Each trigger is a third of the goal wide, with its middle at -2/3, 0 or 2/3 of Half, so
        // the three touch and together span the goal. In depth they reach from 0.5 to 1.3, so a
        // ball on the line is in none of them. The names serve twice, for the objects and, after a
        // #, for the references in _Announcers, and must agree.
        string[] thirds = ["LeftGoalTrigger", "CenterGoalTrigger", "RightGoalTrigger"];
        return
        [
            net, .. thirds.Select((name, i) => XElement.Parse($"""
                <object name="{name}" layer="BallTrigger" pos="{Text((i - 1) * GoalBuilder.Half * 2 / 3)},{Text(GoalBuilder.Height / 2)},0.9">
                  <BoxCollider Size="{Text(GoalBuilder.Half * 2 / 3)},{Text(GoalBuilder.Height)},0.8" IsTrigger="true"/>
                  <CollisionAnnouncer/>
                </object>
                """)),
            new XElement("ClipMachine", new XAttribute("Graph", Shared + "/Net")),
            new XElement("NetAnimCollider", new XElement("_Announcers", thirds.Select(name => new XElement("item", "#" + name)))),
        ];
    }

    /// <summary>Nobody shoots at it, but whoever looks back sees a whole pitch.</summary>
    private void AddFarGoal()
    {
        // Only posts and net, turned to face the pitch from its other end. It has no triggers, so
        // no ball is announced here.
        var goal = new XElement("object", new XAttribute("name", "FarGoal"), Position(0, 0, -style.PitchLength), Euler(0, 180, 0));
        goal.Add(Model("GoalPost", "Paint", castsShadows: true, receivesShadows: true), Model("Net", "Net"));
        works.Root.Add(goal);
    }

    private void AddBoards()
    {
        // All round, or a wide picture would show where they end. The pitch mirrors the first row.
        string[][] rows = [["SideAds_04", "SideAds_06"], ["SideAds_02"], ["SideAds_03"], ["SideAds_01"]];
        string[] corners = ["SideAds_06", "SideAds_03", "SideAds_03", "SideAds_04"];
        for (var i = 0; i < rows.Length; i++)
        {
            // Each pass takes a side, the corner after it and the next side, which the corner
            // needs to join the two. The last pass asks for 8, 9 and 10: in a ring of eight
            // stretches the remainder makes them 0, 1 and 2, which closes the ring.
            var (side, corner, next) = (Stretch(2 * i + 2), Stretch(2 * i + 3), Stretch(2 * i + 4));
            boards.AddRow(side, -BoardBuilder.BeforeStands, 0, rows[i]);
            boards.AddCorner(side, corner, next, -BoardBuilder.BeforeStands, corners[i]);
        }
        works.AddMaterial("Banners", "Lit", $"""_MainTex="{Shared}/Banners" _Gloss="0" _Rim="0.05" """);
        var banners = new Builder();
        // The Street's car would hide them where they hang closer.
        BannerBuilder.AddRow(banners, footprint, 0, top: 2.06f, width: 4, apart: style.Surroundings == Surroundings.Quarter ? 20 : 11, free: style.Open > 0 ? float.MaxValue : 8.5f);
        if (style.Surroundings == Surroundings.Hall) BannerBuilder.AddRow(banners, footprint, Hall.DepthOf(style), Hall.BannersTop, Hall.BannersWidth, apart: 11.5f, free: Hall.WindowsReach, first: 4);
        works.Add("Banners", banners, "Banners");

        Stretch Stretch(int i) => footprint.All[i % footprint.All.Count];
    }

    /// <summary>Each stretch has its own meshes, so that those out of sight cost nothing.</summary>
    private void AddStands()
    {
        works.AddMaterial("Seats", "Lit", $"""_Color="{style.Seats}" _Gloss="0.05" _Rim="0.1" _MainTex="{Shared}/Seats" """);
        works.AddMaterial("Boards", "Board", $"""_MainTex="{Shared}/Boards" """);
        foreach (var (i, stretch) in footprint.All.Index())
        {
            var fans = new Builder();
            // The seed gives each stretch its own crowd, the same at each build, and is also the
            // first digit of the block numbers over its tunnels.
            var stands = new StandBuilder(style, seed: i);
            if (style.Open > 0 && stretch == footprint.End)
            {
                // Leaves out Opening to both sides of the middle, as a share of the stretch. At a
                // length of 60 the edge is 0.5 - 18 / 60 = 0.2, so stands remain from 0 to 0.2 and
                // from 0.8 to 1, with 36 m free between them. The stretch has to be longer than 36
                // m, or nothing is left to cut.
                var edge = 0.5f - Opening / stretch.Length;
                var (left, right) = (stretch.Cut(0, edge), stretch.Cut(1 - edge, 1));
                AddStand(left, stands, fans);
                AddStand(right, stands, fans);
                stands.AddSide(left, 1, FirstRow);
                stands.AddSide(right, 0, FirstRow);
                stands.AddOnlookers(stretch, BackFence.Half, BackFence.Away + 1.2f, BackFence.HeightOf(style) - 0.95f, fans);
            }
            else AddStand(stretch, stands, fans);
            works.Add("Stands" + i, stands.Structure, "Building");
            works.Add("Seats" + i, stands.Seats, "Seats");
            works.Add("Fans" + i, fans, Shared + "/Fans");
        }
        if (style.Open > 0) works.Add("View", OpenView(), "Building");
        // Comes after the loop, since AddStand may still add the row on the upper tier's edge.
        foreach (var (name, row) in boards.Rows) works.Add(name, row, "Boards");
    }

    /// <summary>A low wall behind the goal, dark so that ball and keeper stand out, and what lies beyond it.</summary>
    private Builder OpenView()
    {
        var (view, wall) = (new Builder(), footprint.End.Start.Z);
        var (x, y, z) = (Vector3.UnitX * 2 * Opening, Vector3.UnitY, Vector3.UnitZ);
        // As wide as the gap in the stands, 36 m, and 1 m high. The slab on top is deeper than the
        // wall and so juts out over it.
        view.Box(new Vector3(0, 0.5f, wall + 0.2f), x, y, z * 0.4f, style.Trim);
        view.Box(new Vector3(0, 1.04f, wall + 0.2f), x, y * 0.1f, z * 0.6f, style.Concrete, hasFloor: true);
        if (style.Surroundings == Surroundings.Sea) new Beach(view, wall).Build();
        else new Alps(view, lamps, wall, new Mountains(style)).Build();
        return view;
    }

    private void AddStand(Stretch stretch, StandBuilder stands, Builder fans)
    {
        var roofs = new RoofBuilder(style, stands.Structure, lamps, glows, banks);
        stands.AddFront(stretch, 2.1f, style.Trim);
        stands.Sweep(stretch, 0, 1, 0, 2.1f, 0.25f, 2.1f, style.Steel);
        var hasUpperTier = style.UpperRows > 0 && (style.Ring > 0 || stretch == footprint.Left || stretch == footprint.Right);
        var (between, free) = (style.Ring > 0 ? 2.3f : 3, style.Surroundings == Surroundings.Hall ? Hall.BannersFoot : float.MaxValue);
        // Set before the tier is built, because each flag is checked against it as its bearer
        // takes his seat. With 15 rows of 0.44 and no ring it is 1.3 + 6.6 + 3 - 1.1 = 9.8, the
        // underside of the upper tier. A flag reaches 3.6 up, so only rows 0 to 11 may have one.
        stands.Ceiling = hasUpperTier ? FirstRow.Y + style.Rows * style.Rise + between - 1.1f : free;
        var (outward, height) = stands.AddTier(stretch, FirstRow.X, FirstRow.Y, (int)style.Rows, fans);
        if (hasUpperTier)
        {
            // The upper tier starts 2 m before the end of the lower one and hangs over its last
            // rows. The wall, the underside and the front that follow close the space between the
            // two.
            var (edge, floor) = (outward - 2, height + between);
            // The old ceiling lies below the upper tier and would forbid every flag on it.
            stands.Ceiling = free;
            roofs.AddWall(stretch, outward, height, floor, style.Concrete);
            stands.Sweep(stretch, 0, 1, outward, floor - 1.1f, edge, floor - 1.1f, style.Concrete * 0.5f);
            // Up to the hips of the first row.
            stands.Sweep(stretch, 0, 1, edge, floor - 1.1f, edge, floor + 0.95f, style.Trim);
            // Without a ring a row of boards hangs on the edge of the upper tier; with one, the
            // ticker takes its place. The ticker runs round all stretches by itself, so a single
            // stretch, the one behind the goal, sets it off.
            if (style.Ring == 0) boards.AddRow(stretch, edge - 0.15f, floor - 0.9f, ["SideAds_05"]);
            else if (stretch == footprint.End) AddTicker(edge - 0.15f, floor - 0.6f);
            if (style.Ring > 0)
            {
                AddBowl(stretch, stands, roofs, edge, floor, fans);
                return;
            }
            var (back, top) = stands.AddTier(stretch, edge, floor, (int)style.UpperRows, fans);
            roofs.AddWall(stretch, back, top, top + 4, style.Concrete);
            // Reaches inward to 2 m before the upper tier's edge, so that its first row is covered
            // too.
            roofs.AddRoof(stretch, back + 0.5f, outward - 4, top + 4, 3.5f);
            return;
        }
        roofs.AddWall(stretch, outward, height, height + 1.1f, stands.LitAt(height, style.Trim));
        if (style.Snow > 0)
        {
            stands.AddSnow(stretch, 0, 2.1f, 0.25f);
            stands.AddSnow(stretch, outward, height + 1.1f, 0.5f);
        }
        // Hall.Build and Quarter are given the lamps themselves, so these stands need neither
        // masts nor gantries.
        if (style.Surroundings is Surroundings.Hall or Surroundings.Quarter) return;
        if (stretch.IsRound) roofs.AddMast(stretch, outward + 4, 36);
        // Beside a big screen the sky belongs to a fair.
        else roofs.AddGantry(style.Screen > 0 && stretch == footprint.End ? stretch.Cut(0.425f, 1) : stretch, outward + 1, height + 3.1f, 0.9f);
    }

    /// <summary>
    /// An upper tier with a crown. Behind the goals it has few rows, so that all its floodlights and flags stand in the kick's picture, and
    /// in the corners it rises to the sides, into which it runs without a bend.
    /// </summary>
    private void AddBowl(Stretch stretch, StandBuilder stands, RoofBuilder roofs, float outward, float height, Builder fans)
    {
        const int low = 5;
        // How far from the goal, with 0, to the side, with 1, the stretch begins and ends.
        var start = stretch.Outward.Z != 0 ? 0 : 1;
        // A corner runs from one kind of stretch to the other, so its end is the opposite of its
        // start: (0, 1) or (1, 0). Straight stretches keep one value, (0, 0) behind the goals and
        // (1, 1) along the sides.
        var end = stretch.IsRound ? 1 - start : start;
        // No fan's flag waves before the crown.
        stands.Ceiling = height + (low + 1) * style.Rise + 1.7f;
        stands.AddTier(stretch, outward, height, (int)style.UpperRows, fans, GapOf);
        roofs.AddCrown(stretch, part =>
        {
            // Halfway round a corner RiseAt gives 0.156, so with 14 upper rows the crown stands at
            // 5 + 9 * 0.156 = 6.4 rows. It has to follow the same curve as GapOf, or seats and
            // crown would part.
            var rows = low + (style.UpperRows - low) * RiseAt(float.Lerp(start, end, part));
            return (outward + rows * StandBuilder.RowDepth, height + rows * style.Rise);
        }, flags, halos, beams);

        (float From, float To) GapOf(int row)
        {
            // Rows 0 to 5 go all the way in every stretch. This also guards the division below:
            // with UpperRows at 5, no row gets that far.
            if (row <= low) return default;
            var reach = ReachOf((row - low) / (style.UpperRows - low));
            // AddTier leaves out the seats between the two values. Behind the goals that is the
            // whole row; in a corner it is the part towards the goal, so the row keeps its part
            // beside the side stand; along the sides default leaves nothing out.
            return (start, end) switch { (0, 0) => (0, 1), (0, 1) => (0, reach), (1, 0) => (1 - reach, 1), _ => default };
        }

        // How much of its rise it has behind it at a part of the way, and the other way round.
        static float RiseAt(float way) => way * way * way * way * (3 - 2 * way * way);
        // RiseAt is the smoothstep 3s² - 2s³ with s = way², level at both ends. This solves it for
        // s in closed form and takes the root: a rise of 0.5 gives s = 0.5 and a way of 0.707. It
        // expects a rise from 0 to 1, as Asin is not defined beyond.
        static float ReachOf(float rise) => MathF.Sqrt(0.5f - MathF.Sin(MathF.Asin(1 - 2 * rise) / 3));
    }

    /// <summary>A text that runs all round the ring, along the upper tier. It fits in a whole number of times, so its end meets its beginning.</summary>
    private void AddTicker(float outward, float height)
    {
        const float textLength = 48;
        var ticker = new Builder();
        var round = footprint.All.Sum(stretch => stretch.LengthAt(outward));
        // Texts per metre, rounded so that the whole way holds a whole number. A ring of 400 m
        // holds 8.33 texts of 48 m, which becomes 8, each stretched to 50 m. The way adds up
        // across the stretches, so the text goes on over each joint.
        var (texts, way) = (MathF.Round(round / textLength) / round, 0f);
        foreach (var stretch in footprint.All)
            for (var piece = 0; piece < stretch.Pieces; piece++)
            {
                var (from, to, length) = ((float)piece / stretch.Pieces, (piece + 1f) / stretch.Pieces, stretch.LengthAt(outward) / stretch.Pieces);
                ticker.Quad(stretch.At(from, outward, height), stretch.At(from, outward, height + 1), stretch.At(to, outward, height + 1), stretch.At(to, outward, height), Color.White, new Rect(way * texts, 0, length * texts, 1));
                way += length;
            }
        works.AddMaterial("Ticker", "Unlit", $"""_MainTex="{Shared}/Ticker" """);
        works.Add("Ticker", ticker, "Ticker").Add(XElement.Parse("""<ScrollUV _Material="Ticker" _USpeed="0.03"/>"""));
    }

    private void AddQuarter()
    {
        // Where the lower tier's back wall stands, with 0.5 m to spare, and how high it reaches.
        // Both repeat the sums of AddStand and must change with them: 15 rows of 0.44 give 13.05
        // and 9.
        var (behind, top) = (FirstRow.X + style.Rows * StandBuilder.RowDepth + 0.5f, FirstRow.Y + style.Rows * style.Rise + 1.1f);
        foreach (var (i, houses) in new Quarter(style, footprint, lamps, halos).Build(behind, top).Index()) works.Add("Houses" + i, houses, "Building");
    }

    /// <summary>The lights, with all that looks different by day and by night.</summary>
    private void AddMoods((string Name, Mood Mood)[] moods)
    {
        var (country, shader) = style.Surroundings switch
        {
            Surroundings.Town or Surroundings.Quarter => (new City(style).Build(), "Facade"),
            Surroundings.Mountains => (new Mountains(style).Build(), "Unlit"),
            Surroundings.Sea => (Islands.Build(style), "Sea"),
            _ => ((IReadOnlyList<Builder>)[], "Lit"),
        };
        // Written once and used by all moods; only the material, Country_ and the mood's name,
        // differs.
        foreach (var (i, part) in country.Index()) works.AddMesh("Country" + i, part);
        if (style.Surroundings == Surroundings.Mountains) works.AddPicture(new Mountains(style).Picture("Country"));
        works.AddMesh("Lamps", lamps);
        if (!halos.IsEmpty) works.AddMesh("Halos", halos);
        if (!beams.IsEmpty)
        {
            works.AddMaterial("Beams", "Beam", "");
            works.AddMesh("Beams", beams);
        }
        foreach (var (i, bank) in banks.Index())
        {
            works.AddMesh("Lamps" + i, bank.Lamps);
            works.AddMesh("Halo" + i, bank.Halo);
        }
        var lights = new XElement("object", new XAttribute("name", "Moods"));
        foreach (var (name, mood) in moods)
        {
            works.AddMaterial("Lamps_" + name, "Lamp", $"""_Color="{style.Steel}" _Power="{Text(mood.Lamps)}" """);
            works.AddMaterial("Country_" + name, shader, shader switch
            {
                "Facade" => $"""_Color="{style.TownColor}" _Power="{Text(mood.Lamps)}" """,
                "Sea" => $"""_SunColor="{mood.SkySun}" _SunTurn="{Text(mood.SkySunSide)}" """,
                "Unlit" => """_MainTex="Country" """,
                _ => "",
            });
            // The first mood is known by the list still being empty, so the order in which moods
            // come in matters.
            var light = mood.Write(name, isFirst: !lights.HasElements);
            light.Add(country.Select((_, i) => Model("Country" + i, "Country_" + name)), Model("Lamps", "Lamps_" + name));
            if (mood.Lamps == 0 && style.Surroundings == Surroundings.Sea) light.Add(Clouds.Add(works));
            // Halos, beams and glows belong to burning lamps. With the power at 0 the lamps keep
            // their glass but give no light.
            if (mood.Lamps > 0 && !halos.IsEmpty) light.Add(Model("Halos", StadiumImporter.Shared + "/Glow"));
            if (mood.Lamps > 0 && !beams.IsEmpty) light.Add(Model("Beams", "Beams"));
            if (mood.Lamps > 0) light.Add(glows.Select(g => Effects.Glow(g.Place, g.Toward, mood.Lamps)));
            if (banks.Count > 0) light.Add(Banks("Lamps_" + name, mood.Lamps));
            lights.Add(light);
        }
        works.Root.AddFirst(lights);
    }

    /// <summary>In a mood that has lamps they come on one after the other, once the film is over.</summary>
    private XElement Banks(string glass, float power)
    {
        var lights = new XElement("object", new XAttribute("name", "Banks"));
        if (power > 0) lights.Add(new XElement("FilmWaiter"));
        foreach (var (i, bank) in banks.Index())
        {
            var lamps = Model("Lamps" + i, glass);
            lights.Add(lamps);
            if (power == 0) continue;
            var halo = Model("Halo" + i, StadiumImporter.Shared + "/Glow");
            lights.Add(halo);
            // Lamps and halo of a bank get the same delay, so that they light up together: 0.35
            // for the first bank, 0.65 for the second, 0.95 for the third.
            foreach (var part in new[] { lamps, halo }) part.Add(Effects.SwitchOn(0.35f + 0.3f * i));
        }
        return lights;
    }

    private void AddEffects()
    {
        works.AddMaterial("Confetti", "Particle/Confetti", "");
        works.Root.Add(Effects.Confetti(style));
        if (style.Ring > 0) works.Root.Add(Effects.Welcome(style));
        if (style.Snow > 0)
        {
            works.AddMaterial("Snow", "Particle/Soft", "");
            works.Root.Add(Effects.Snow());
        }
        works.Root.Add(new XElement("CrowdManagerAdder"), new XElement("CrowdMood", new XAttribute("_Confetti", "#Confetti")), new XElement("CrowdVoice"));
    }

    /// <summary>A track for each layer, in a library that plays them all.</summary>
    private void AddSounds()
    {
        // Keys and values are matched by position, so both are made from the same names in the
        // same order. Each value points with # to the track object of that name below.
        var names = style.Sounds.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        works.Root.Add(new XElement("object", new XAttribute("name", "Place"),
            new XElement("AudioLibrary",
                new XElement("_keys", names.Select(name => new XElement("item", name))),
                new XElement("_values", names.Select(name => new XElement("item", "#" + name)))),
            new XElement("PlaceSound"),
            names.Select(name => new XElement("object", new XAttribute("name", name),
                XElement.Parse($"""<BasicAudioTrack clip="sounds.gpak/{name}" layerType="SFX" loop="true" glide="1.2"/>""")))));
    }
}
