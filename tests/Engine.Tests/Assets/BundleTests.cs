/*
 * Packs small assets into bundles in a temporary folder, opens them again and checks what comes
 * back, what stays after unloading and what is reported for damaged data. Write makes the file,
 * and Make also opens it; a test that needs a second bundle writes it into the same folder, where
 * the first finds it by file name. Each test case has its own folder and its own list of log
 * messages, so an empty list proves that nothing was reported on the way.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine.Tests;

public sealed class BundleTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("bundle").FullName;
    private readonly List<string> logged = [];

    public BundleTests()
    {
        // Bundles name the Kit below by text alone, so the types of this assembly have to be known
        // before one is read.
        ComponentTypes.Register(typeof(BundleTests).Assembly);
        Log.ToConsole = false;
        Log.Written.Add((text, _, _) => logged.Add(text));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    public sealed class Kit : DataAsset
    {
        public int Number;
        public List<string> Names = [];
        public Texture? Cloth;
        public bool WasLoaded;

        /// <summary>
        /// Stays false if this runs before Number is filled in, so the flag shows that the fields
        /// are set first.
        /// </summary>
        protected override void OnLoaded() => WasLoaded = Number > 0;
    }

    /// <summary>
    /// Leaving the method closes the stream, so the file is complete before a caller opens it. A
    /// second call with the same name overwrites the first file.
    /// </summary>
    private string Write(string name, params PackedAsset[] assets)
    {
        var path = Path.Combine(folder, name);
        using var stream = File.Create(path);
        BundleFile.Write(stream, assets);
        return path;
    }

    /// <summary>
    /// Meant for bundles that must open, as the message is dropped here. Tests of broken files call
    /// Open or Read themselves and look at it.
    /// </summary>
    private Bundle Make(string name, params PackedAsset[] assets) => Bundle.Open(Write(name, assets), out _)!;

    private static PackedAsset Text(string name, string text) => PackedAsset.OfText("TextAsset", name, "", text);

    [Fact]
    public void An_atlas_finds_its_picture_also_after_its_bundle_was_let_go()
    {
        // This sheet's own lookup gives null, so a width of 2 at the end can come just from the
        // packed texture. That texture is first asked for after the unload, and the sprite is
        // found though the case of its name differs.
        var sprite = new AtlasSprite(new AtlasSheet("art", static _ => null)) { Name = "Close", Size = new(2, 1) };
        var bundle = Make("a.gpak", PackedAsset.Of(new Texture(2, 1, new byte[8]) { Name = "art@1x" }), PackedAsset.Of(new Atlas([sprite]) { Name = "art" }));
        var atlas = bundle.Get<Atlas>("art")!;
        bundle.Unload(withAssets: true);
        Assert.Equal(2, atlas.Find("close")!.Sheet.TextureFor(1)!.Width);
    }

    [Fact]
    public void What_all_screens_share_is_found_also_after_its_bundle_was_let_go()
    {
        Write("common.gpak", Text("first", "1"), Text("second", "2"));
        var screens = Make("screens.gpak", Text("own", ""));
        Assert.Equal("1", ((TextAsset)screens.Find(typeof(TextAsset), "first")!).Text);
        // "second" has not been read when the shared bundle is let go. A plain Get on a bundle
        // unloaded like this gives null for such an asset, but the lookup through the screens'
        // bundle must still find it.
        screens.Shared!.Unload(withAssets: false);
        Assert.Equal("2", ((TextAsset)screens.Find(typeof(TextAsset), "second")!).Text);
    }

    [Theory]
    [InlineData(44100, 1)]
    [InlineData(22050, 2)]
    public void Sound_is_heard_as_it_was_and_when_it_was(int rate, int channels)
    {
        // One second of a 441 Hz tone; i / channels gives both channels of a frame the same value.
        var tone = new SoundClip([.. Enumerable.Range(0, rate * channels).Select(i => (short)(8000 * MathF.Sin(MathF.Tau * 441 * (i / channels) / rate)))], rate, channels) { Name = "tone", Loops = true };
        var back = Make("a.gpak", PackedAsset.Of(tone)).Get<SoundClip>("tone")!.Samples;
        Assert.Equal(tone.Samples.Length, back.Length);
        // Packing may change a sample by up to 400. At 44100 Hz the tone moves by about 8000 * 2π
        // / 100 = 502 per frame at its steepest, so a shift of a single frame already fails, and
        // at 22050 Hz by twice as much.
        Assert.All(back.Zip(tone.Samples), static pair => Assert.InRange(pair.First - pair.Second, -400, 400));
    }

    [Fact]
    public void A_long_sound_that_nobody_hears_any_more_is_not_unpacked_to_its_end()
    {
        var clip = Make("a.gpak", PackedAsset.Of(new SoundClip(new short[1 << 19], 44100, 2) { Name = "song" })).Get<SoundClip>("song")!;
        var heard = Hear();
        // Unpacking that still ran on would hold the samples and keep them alive through this
        // collection.
        GC.Collect();
        Assert.False(heard.IsAlive);

        // The strong reference lives in a frame of its own that is gone before the collection.
        // Inlined, it could linger in a register or stack slot of the test and keep the samples
        // alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Hear() => new(clip.Open().Samples);
    }

    [Fact]
    public void Every_kind_of_asset_comes_back_as_it_was()
    {
        var mesh = new Mesh
        {
            Name = "Body",
            Vertices = [new(0, 0, 0), new(1, 2, 3), new(-1, 0, 0)], Normals = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ],
            Uvs = [new(0, 1), new(1, 0), new(0.5f, 0.5f)], Colors = [Color.White, Color.Black, Color.Clear],
            Triangles = [[0, 1, 2], []], BoneNames = ["ROOT", "Bip001"], BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(1, 2, 3)],
            Weights = [new(1, 0, 0, 0, new(1, 0, 0, 0)), default, default], Shapes = [new BlendShape("smile", [new(0, 0.1f, 0), default, default])], HasFace = true,
        };
        var sprite = new AtlasSprite(new AtlasSheet("art", static _ => null)) { Name = "Close", Uv = new(0.25f, 0.5f, 0.1f, 0.1f), Size = new(64, 32), Border = new(1, 2, 3, 4), Pivot = new(0, 1) };
        var bundle = Make("a.gpak",
            PackedAsset.Of(mesh),
            PackedAsset.Of(new Texture(2, 1, [1, 2, 3, 4, 5, 6, 7, 8]) { Name = "art@2x" }),
            PackedAsset.Of(new SoundClip([1, -2, 3, -4], 22050, 2) { Name = "kick" }),
            PackedAsset.Of(new Atlas([sprite]) { Name = "art" }),
            PackedAsset.Of(new BytesAsset([9, 8]) { Name = "font" }));

        var body = bundle.Get<Mesh>("body")!;
        Assert.Equal(mesh.Vertices, body.Vertices);
        Assert.Equal(mesh.Weights, body.Weights);
        Assert.Equal(mesh.BindPoses, body.BindPoses);
        Assert.Equal(mesh.BoneNames, body.BoneNames);
        Assert.Equal(mesh.Triangles, body.Triangles);
        Assert.Equal(mesh.Shapes[0].Offsets, body.Shapes[0].Offsets);
        Assert.True(body.HasFace);
        // The mesh was packed without setting any bounds, so they follow from the vertices: the
        // largest x, y and z are 1, 2 and 3.
        Assert.Equal(new Vector3(1, 2, 3), body.Bounds.Max);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], bundle.Get<Texture>("art@2x")!.Pixels);
        // Just the count of samples is compared, four over both channels, because packing does not
        // keep their exact values.
        Assert.Equal((2, 22050, 4), (bundle.Get<SoundClip>("kick")!.Channels, bundle.Get<SoundClip>("kick")!.Rate, bundle.Get<SoundClip>("kick")!.Samples.Length));
        Assert.Equal([9, 8], bundle.Get<BytesAsset>("font")!.Bytes);

        var close = bundle.Get<AtlasSprite>("close")!;
        Assert.Equal((sprite.Uv, sprite.Size, sprite.Border, sprite.Pivot), (close.Uv, close.Size, close.Border, close.Pivot));
        // There is no sheet for a scale of 1 here, so 1.5 takes the one for 2. It must be the very
        // object that the bundle gives by name, not a second copy.
        Assert.Same(bundle.Get<Texture>("art@2x"), close.Sheet.TextureFor(1.5f));
    }

    [Fact]
    public void A_data_asset_finds_its_textures_and_is_always_the_same()
    {
        Write("cloth.gpak", PackedAsset.Of(new Texture(1, 1, [1, 2, 3, 4]) { Name = "Red" }));
        // Cloth names another bundle of the same folder, then the asset in it, again without
        // regard to case.
        var bundle = Make("kits.gpak", PackedAsset.OfText("Kit", "Home", "kits/Home.data.xml", "<Kit Number='7' Cloth='cloth.gpak/red'><Names><item>Ann</item><item>Bo</item></Names></Kit>"));
        var kit = bundle.Get<Kit>("home")!;
        Assert.Equal((7, "Home", true), (kit.Number, kit.Name, kit.WasLoaded));
        Assert.Equal(["Ann", "Bo"], kit.Names);
        Assert.Equal("Red", kit.Cloth!.Name);
        kit.Number = 8;
        // A search by the base type must find the Kit too, and give the object already handed out,
        // with its changed Number, instead of reading a new one.
        Assert.Same(kit, bundle.GetAll<DataAsset>().Single());
        Assert.Empty(logged);
    }

    [Fact]
    public void Assets_of_one_name_are_told_apart_by_their_type()
    {
        // The two names differ in case alone, and each is asked for below in the other's spelling,
        // so the type has to decide.
        var bundle = Make("a.gpak", Text("Shoe", "text"), PackedAsset.OfText("Material", "shoe", "", "<material shader='Cloth' _Shine='0.5' _TintColor='#FF0000'/>"));
        var material = bundle.Get<Material>("Shoe")!;
        Assert.Equal(("Cloth", 0.5f, new Color(1, 0, 0)), (material.Shader, material.GetFloat("_Shine"), material.GetColor("_TintColor")));
        Assert.Equal("text", bundle.Get<TextAsset>("shoe")!.Text);
        Assert.Null(bundle.Get<Texture>("shoe"));
    }

    [Fact]
    public void Asked_for_by_name_alone_the_template_goes_first()
    {
        // The material is packed first, so the order in the bundle does not explain that the
        // template wins. Asked for as an Asset, the name gives the material.
        var bundle = Make("a.gpak", PackedAsset.OfText("Material", "Quiff", "", "<material/>"), PackedAsset.OfText("Template", "Quiff", "Quiff.scene.xml", "<object/>"));
        Assert.IsType<SceneObject>(bundle.Get<EngineObject>("quiff"));
        Assert.IsType<Material>(bundle.Get<Asset>("quiff"));
    }

    [Fact]
    public void What_a_template_names_can_be_read_ahead()
    {
        Write("cloth.gpak", PackedAsset.Of(new Texture(1, 1, [1, 2, 3, 4]) { Name = "Red" }), Text("Other", "other"));
        // The template names a mesh and a material that are both called Cloth, the material names
        // a texture in another bundle, and the template uses itself, which must not send the
        // reading round in circles.
        var bundle = Make("a.gpak",
            PackedAsset.OfText("Template", "Flag", "Flag.scene.xml", "<object><MeshRenderer Mesh='Cloth'><Materials><item>cloth</item></Materials></MeshRenderer><use of='Flag'/></object>"),
            PackedAsset.Of(new Mesh { Name = "Cloth", Vertices = [Vector3.One] }), PackedAsset.Of(new Mesh { Name = "Pole" }),
            PackedAsset.OfText("Material", "Cloth", "", "<material _MainTex='cloth.gpak/Red'/>"));
        bundle.ReadAhead("Flag");
        // From here on the bundle gives just what has been read already. Pole was named by nothing
        // and is gone, and so is Flag itself: reading ahead fetches what a template names but does
        // not build the template.
        bundle.Unload(withAssets: false);
        Assert.Equal(Vector3.One, bundle.Get<Mesh>("Cloth")!.Vertices[0]);
        Assert.Equal("Red", bundle.Get<Material>("Cloth")!.GetTexture("_MainTex")!.Name);
        Assert.Null(bundle.Get<Mesh>("Pole"));
        Assert.Null(bundle.Get<SceneObject>("Flag"));
        Assert.Empty(logged);
    }

    [Theory]
    [InlineData("Dusk")]
    [InlineData("{name=common.gpak/Dusk}")] // a bundle was looked for that begins with "{name="
    public void Reading_ahead_finds_the_pictures_of_the_parts_that_a_template_is_built_from(string name)
    {
        // The way to the picture leads from Beach over the part evening to the part sky. C# puts
        // the row's text in place of {name}, so the second row hands the part a placeholder with a
        // default value, which must be filled in before the picture is looked for.
        Write("common.gpak", PackedAsset.Of(new Texture(1, 1, [1, 2, 3, 4]) { Name = "Dusk" }),
            Text("parts", $"<parts><part name='evening'><object><sky/></object></part><part name='sky'><object name='{name}'/></part></parts>"));
        var beach = Make("a.gpak", PackedAsset.OfText("Template", "Beach", "Beach.scene.xml", "<object><evening/></object>"));
        Assert.Equal("Dusk", Assert.Single(beach.ReadAhead("Beach")).Name);
        Assert.Empty(logged);
    }

    [Fact]
    public void A_broken_bundle_says_so()
    {
        var whole = File.ReadAllBytes(Write("a.gpak", Text("a", "aaaa"), Text("b", "bbbb")));
        // Cuts the file at every length from nothing to one byte short, so even a missing last
        // byte has to be noticed.
        for (var length = 0; length < whole.Length; length++)
        {
            Assert.Null(Bundle.Read("a.gpak", whole[..length], out var cut));
            Assert.Contains("a.gpak", cut);
        }
        Assert.Null(Bundle.Open(Path.Combine(folder, "missing.gpak"), out var error));
        Assert.Contains("missing.gpak", error);
    }

    [Fact]
    public void Any_damage_gives_a_message_or_another_bundle_but_never_a_crash()
    {
        var whole = File.ReadAllBytes(Write("a.gpak", Text("a", "aaaa"), Text("b", "bbbb")));
        // Puts one to five wrong bytes at every place of the file, cut off where they would run
        // past its end. Each round starts from a fresh copy, so the damages do not add up.
        for (var place = 0; place < whole.Length; place++)
            foreach (byte[] damage in (byte[][])[[0], [0x7F], [0xFF], [0xFF, 0xFF, 0xFF, 0xFF, 0x0F]])
            {
                byte[] damaged = [.. whole];
                damage.AsSpan(0, Math.Min(damage.Length, whole.Length - place)).CopyTo(damaged.AsSpan(place));
                var bundle = Bundle.Read("a.gpak", damaged, out var error);
                // Damage inside a text may pass unnoticed, so both outcomes are allowed. No bundle
                // must go with a message that names the file, and a bundle with none; the message
                // is not null even then.
                Assert.Equal(bundle is null, error.Contains("a.gpak"));
            }
    }

    [Fact]
    public void A_broken_asset_is_reported_once_and_leaves_the_others()
    {
        var bundle = Make("a.gpak", new PackedAsset("Mesh", "bad", "", [1, 2]), new PackedAsset("Nonsense", "odd", "odd.data.xml", []), Text("good", "fine"));
        Assert.Null(bundle.Get<Mesh>("bad"));
        Assert.Null(bundle.Get<Mesh>("bad"));
        Assert.Null(bundle.Get<DataAsset>("odd"));
        Assert.Equal("fine", bundle.Get<TextAsset>("good")!.Text);
        // Three lookups failed but two messages came, because asking again for the broken mesh is
        // not reported again.
        Assert.Equal(2, logged.Count);
    }

    /// <summary>Several processors unpack it, each some strips; for the world a half lies behind them.</summary>
    [Fact]
    public void A_large_picture_comes_back_whole_and_as_its_half()
    {
        const int width = 600, height = 502;
        var pixels = new byte[width * height * 4];
        // Red holds half the row and green half the column, cut to a byte, so each square of 2 x 2
        // pixels has one colour and halving must give it back exactly.
        for (var i = 0; i < width * height; i++) (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 3]) = ((byte)(i / width / 2), (byte)(i % width / 2), 255);
        var picture = Make("a.gpak", PackedAsset.Of(new Texture(width, height, pixels) { Name = "Pitch" })).Get<Texture>("Pitch")!;
        Assert.Equal(pixels, picture.Pixels);
        // The half has 300 x 251 pixels of four bytes, which is 301200 bytes and so just width *
        // height. In its first row, the picture's lowest, red is 500 / 2 = 250, and the fourth
        // pixel has a green of 3.
        var half = new byte[width * height];
        picture.UnpackHalf!(half);
        // Its lowest row comes first, and blue before red.
        Assert.Equal([(byte)0, (byte)3, (byte)250, (byte)255], half[12..16]);
        // The last pixel is from the top right: red is 0, and green is 299 - 256 = 43, as a byte
        // wraps around.
        Assert.Equal([(byte)0, (byte)43, (byte)0, (byte)255], half[^4..]);
    }

    [Fact]
    public void A_picture_that_cannot_be_unpacked_is_reported_and_stays_clear()
    {
        var torn = Make("a.gpak", new PackedAsset("Texture", "torn", "", [2, 0, 0, 0, 2, 0, 0, 0, 1, 2])).Get<Texture>("torn")!;
        // Unlike a broken mesh, the texture itself is handed out, and its pixels are all zero. The
        // message is looked for after the next step.
        Assert.Equal(new byte[16], torn.Pixels);
        Step();
        Assert.Contains("a.gpak/torn", Assert.Single(logged));
    }

    [Fact]
    public void A_picture_can_be_unpacked_when_its_bundle_is_closed_and_a_newer_one_lies_in_its_place()
    {
        var bundle = Make("a.gpak", Text("before", "..."), PackedAsset.Of(new Texture(1, 1, [1, 2, 3, 4]) { Name = "Stripes" }));
        var stripes = bundle.Get<Texture>("Stripes")!;
        bundle.Unload(withAssets: false);
        // The pixels have not been asked for yet. Whoever read them now by the old path and place
        // would get bytes of the other bundle.
        File.Move(Write("new.gpak", Text("other", "")), Path.Combine(folder, "a.gpak"), overwrite: true);
        Assert.Equal([1, 2, 3, 4], stripes.Pixels);
    }

    [Fact]
    public void Unloading_keeps_what_was_taken_if_asked()
    {
        var bundle = Make("a.gpak", Text("a", "a"), Text("b", "b"));
        var a = bundle.Get<TextAsset>("a");
        bundle.Unload(withAssets: false);
        Assert.Same(a, bundle.Get<TextAsset>("a"));
        Assert.Null(bundle.Get<TextAsset>("b"));
        Assert.Equal(0, bundle.SizeInBytes);
        // The second call destroys the bundle itself, which then converts to false, but a stays
        // alive, as it was let go by the first call. Afterwards the same path can be opened anew.
        bundle.Unload(withAssets: true);
        Assert.False(bundle);
        Assert.True(a);
        Assert.Equal("b", Make("a.gpak", Text("b", "b")).Get<TextAsset>("b")!.Text);
    }

    [Fact]
    public void What_nobody_uses_any_more_is_freed_and_read_anew_when_it_is_needed()
    {
        var bundle = Make("a.gpak",
            PackedAsset.OfText("Material", "Worn", "", "<material/>"), PackedAsset.OfText("Material", "Next", "", "<material/>"),
            PackedAsset.OfText("Material", "Shed", "", "<material _MainTex='Stripes'/>"), PackedAsset.Of(new Texture(1, 1, [1, 2, 3, 4]) { Name = "Stripes" }));
        // Three cases: Worn is held by this variable, Shed by nothing but a weak reference to its
        // texture, and Next has been read ahead but not yet taken.
        var worn = bundle.Get<Material>("Worn");
        var shed = LookAt("Shed");
        bundle.ReadAhead("Next");
        Asset.CollectUnused();
        GC.Collect();
        // Shed's texture has to go, while Next must stay: it is still found below after the
        // unload, when nothing can be read any more.
        Assert.False(shed.IsAlive);
        Assert.Same(worn, bundle.Get<Material>("Worn"));
        Assert.Equal([1, 2, 3, 4], bundle.Get<Material>("Shed")!.GetTexture("_MainTex")!.Pixels);
        bundle.Unload(withAssets: false);
        Assert.NotNull(bundle.Get<Material>("Next"));

        // Not inlined for the same reason as Hear above: no strong reference may stay behind in
        // the test.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference LookAt(string name) => new(bundle.Get<Material>(name)!.GetTexture("_MainTex"));
    }

    [Fact]
    public void A_template_is_built_from_the_parts_that_all_screens_share()
    {
        Write("common.gpak", Text("parts", "<parts><part name='post'><object name='{side} post' pos='{x},1,0'/></part></parts>"));
        var bundle = Make("goal.gpak", PackedAsset.OfText("Template", "Goal", "goal/Goal.scene.xml", "<object><post side='left' x='-3.66'/><post side='right' x='3.66'/></object>"));
        // Get gives the same template each time, so a scene takes a clone. Each use of the part
        // fills in its own side and x, which makes "right post" at 3.66.
        var goal = bundle.Get<SceneObject>("goal")!.Clone();
        Assert.Equal(3.66f, goal.Find("right post")!.Transform.Position.X);
        Assert.Same(bundle.Get<SceneObject>("goal"), bundle.Get<SceneObject>("goal"));
        Assert.Empty(logged);
    }
}
