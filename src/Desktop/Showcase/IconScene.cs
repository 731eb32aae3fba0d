/*
 * Takes pictures of the game's articles, prizes and shop goods and saves them as PNG files or
 * inside drawings. Build sets up a camera, light and a Studio, whose routine goes through the list
 * from Icons one by one. Each entry carries a function that builds its model and aims the main
 * camera, and it runs only when its turn comes. TakeAll then waits for the end of the frame,
 * photographs the model, and destroys it before placing the next. Models are therefore centred
 * around the world's origin and share the one camera.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Photographs everything that can be worn, kicked or opened, and writes the icons into the content folder: all of them with
/// <c>./play --scene icons --png /tmp/last.png --seconds 9</c>, those whose names begin with "Samba" with <c>--scene icons-Samba</c>.
/// </summary>
internal static class IconScene
{
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template("icons");
        // The tag is what lets TakeAll and Aim reach this camera through Camera.Main.
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        // A clear background without fog leaves the icon transparent around its model. The
        // orthographic view makes the size in the picture depend on OrthographicSize alone and not
        // on the distance.
        camera.Add<Camera>(c => (c.IsOrthographic, c.Clear, c.Background, c.HasFog) = (true, ClearMode.Color, Color.Clear, false));
        var sun = new SceneObject("Sun", scene) { Transform = { LocalEuler = new Vector3(38, 34, 0) } };
        sun.Add<Light>(l => (l.Color, l.Intensity) = (Color.Parse("#FFF3DE"), 1.05f));
        new SceneObject("Atmosphere", scene).Add<Atmosphere>(a => (a.AmbientSky, a.AmbientGround) = (new Color(0.62f, 0.64f, 0.70f), new Color(0.42f, 0.40f, 0.42f)));
        // "icons-Samba" leaves "Samba", and "icons" leaves nothing, which every name begins with.
        // The name must have at least the five letters of "icons".
        new SceneObject("Studio", scene).Add<Studio>(studio => studio.Wanted = name["icons".Length..].TrimStart('-'));
        return scene;
    }

    private sealed class Studio : Component
    {
        private const int IconSize = 176;
        private const int PrizeSize = 320;
        private const int OutfitSize = 272;
        private const int HostSize = 460;
        private const int BagSize = 416;

        /// <summary>What the shop sells fills a popup.</summary>
        private const int GoodsSize = 640;

        /// <summary>So many men, and so many times as wide as it is high.</summary>
        private const int TeamSize = 7;

        /// <summary>
        /// TakeAll also compares with this name to choose the wide format and the "wardrobe"
        /// folder, so it does more than name a bundle.
        /// </summary>
        private const string Room = "lockerroom.gpak";

        private const string NoGlow = "#000000";

        /// <summary>How bolts glow.</summary>
        private const string Energetic = "#5E9A00";

        /// <summary>Half the height of a picture that a head fills.</summary>
        private const float Near = 0.21f;

        /// <summary>The bags for sale, with the numbers of a ball and a shirt that show what may be in them.</summary>
        private static readonly (string Name, int Ball, int? Shirt)[] bags = [("Bag-Common", 2, null), ("Bag-Rare", 5, 2), ("Bag-Premium", 7, 3)];

        /// <summary>What bags hold besides balls and clothes.</summary>
        private static readonly string[] prizes = ["Gold", "Cash", "Energy", "FireBall", "FreezeBall", "MultiBall", "ComboBooster"];

        /// <summary>What the shop sells in more than the smallest pack.</summary>
        private static readonly string[] packs = ["GoldPack1", "GoldChest", "CashBundle", "CashCase", "Energy", "EnergyBig", "Gift"];

        /// <summary>Each has an offer of its own.</summary>
        private static readonly string[] seasons = ["Winter", "Spring", "Summer", "Autumn"];

        /// <summary>
        /// Opened as the component is created, before Wanted is set. A bundle that can't be opened
        /// throws here, before any picture is taken.
        /// </summary>
        private readonly ArticleCatalogue articles = FigureScene.Open("catalogue.gpak").Get<ArticleCatalogue>(nameof(ArticleCatalogue))!;
        private readonly OutfitCatalogue outfits = FigureScene.Open("catalogue.gpak").Get<OutfitCatalogue>(nameof(OutfitCatalogue))!;
        private readonly Bundle players = FigureScene.Open(Footballer.Bundle);

        /// <summary>How the names begin of which icons are taken.</summary>
        public string Wanted { get; set; } = "";

        protected override void OnBegin()
        {
            // Comes before the routine starts, because Outfit reads the shirt and hair of these
            // outfits.
            outfits.TakeArticles(articles);
            StartRoutine(TakeAll());
        }

        private IEnumerator TakeAll()
        {
            var camera = Camera.Main!;
            SceneObject? model = null;
            // Icons only lists names and functions, so what is filtered out never gets a model
            // built. The names compared are the finished ones: "icons-Prize" takes "Prize-Gold",
            // "icons-Gold" doesn't.
            var wanted = Icons().Where(icon => icon.Name.StartsWith(Wanted, StringComparison.Ordinal)).ToList();
            foreach (var (bundle, name, place) in wanted)
            {
                // Removed at once and not at the end of the frame, or the old model could still be
                // in the next picture.
                model?.DestroyNow();
                model = place();
                // Drawings are named by a path that ends in .svg, where Name is the picture inside
                // the drawing and not a file.
                var isDrawing = bundle.EndsWith(".svg", StringComparison.Ordinal);
                var size = bundle switch
                {
                    "hosts.gpak" => HostSize,
                    "lockerroomflags.gpak" => OutfitSize,
                    // Large on the card of a prize, with prints that one wants to read.
                    "ballicons.gpak" or "shirticons.gpak" => PrizeSize,
                    _ when isDrawing => PrizeSize,
                    "bagicons.gpak" => BagSize,
                    "storeicons.gpak" => GoodsSize,
                    _ => IconSize,
                };
                // The model and the camera have just been placed, so the picture waits until they
                // have gone through a frame.
                yield return Wait.EndOfFrame;
                // Only the team picture is wide: its height falls through to IconSize, which makes
                // it 176 * 7 = 1232 by 176.
                var picture = Photograph.Take(camera, bundle == Room ? size * TeamSize : size, size);
                if (isDrawing)
                {
                    Photograph.PutInto(bundle, (name, picture));
                    continue;
                }
                // Names the folder after the bundle itself, so the pictures for "ballicons.gpak"
                // land in "pictures/ballicons.gpak" within the content folder.
                var folder = Path.Combine(Photograph.ContentFolder(), bundle == Room ? "wardrobe" : "pictures", bundle);
                Directory.CreateDirectory(folder);
                File.WriteAllBytes(Path.Combine(folder, name + ".png"), Picture.EncodePng(picture));
            }
            Log.Message($"Icons taken: {wanted.Count}");
        }

        /// <summary>Each with what places its model before the camera. Some belong into a drawing instead of a bundle.</summary>
        private IEnumerable<(string Bundle, string Name, Func<SceneObject> Place)> Icons()
        {
            // A shirt stands for its whole set: from an ID like "SambaShirt" come "SambaShorts",
            // "SambaSocks" and "SambaShoes". Each function keeps the shirt of its own round, so it
            // can run later.
            foreach (var shirt in articles.shirts)
            {
                yield return ("shirticons.gpak", shirt.ID, () => Garment(shirt, Footballer.Shirt, 1.21f, 0.40f, 172));
                yield return ("shortsicons.gpak", shirt.ID.Replace("Shirt", "Shorts"), () => Garment(shirt, Footballer.Shorts, 0.80f, 0.27f, 172));
                yield return ("socksicons.gpak", shirt.ID.Replace("Shirt", "Socks"), () => Garment(shirt, Footballer.Socks, 0.27f, 0.26f, 160));
                yield return ("shoesicons.gpak", shirt.ID.Replace("Shirt", "Shoes"), () => Garment(shirt, Footballer.Shoes, 0.055f, 0.2f, 248));
            }
            foreach (var hair in articles.hair) yield return ("hairicons.gpak", hair.ID, () => Portrait(articles.facialStyles[0], null, hair, ReachOf(hair)));
            // Only the tone changes from icon to icon. Face and hair stay the same, so the list
            // must hold at least three haircuts.
            foreach (var skin in articles.skins) yield return ("skinicons.gpak", skin.ID, () => Portrait(articles.facialStyles[0], (SkinType)Skin.ToneOf(skin.ID), articles.hair[2], Near));
            foreach (var face in articles.facialStyles) yield return ("faceicons.gpak", face.ID, () => Portrait(face, null, articles.hair[2], Near));
            foreach (var ball in articles.balls) yield return ("ballicons.gpak", ball.ID, () => Ball(ball));
            foreach (var outfit in outfits.outfits) yield return ("lockerroomflags.gpak", outfit.ID, () => Outfit(outfit));
            foreach (var (bag, ball, shirt) in bags)
            {
                yield return ("bagicons.gpak", bag, () => Bag(bag, ball, shirt));
                // The same bag once more without its ball, for example "Bag-Rare-Rest".
                yield return ("bagicons.gpak", bag + "-Rest", () => Bag(bag, null, shirt));
            }
            foreach (var prize in prizes) yield return ("bagicons.gpak", "Prize-" + prize, () => Prize(prize));
            foreach (var pack in packs) yield return ("storeicons.gpak", pack, () => Goods(pack));
            foreach (var season in seasons) yield return ("storeicons.gpak", "Offer" + season, () => Parcel(season));
            yield return ("storeicons.gpak", "Trophy", Trophy);
            yield return ("screens/common.gpak/art/icons/gift-photo.svg", "GiftSign", () => Goods("GiftSign"));
            // The drawing dyes what is red.
            yield return ("screens/common.gpak/art/surfaces/tile.svg", "Back", () => Garment(articles.shirts[1], Footballer.Shirt, 1.305f, 0.25f, 0, slope: 22));
            yield return (Room, "Team", Team);
            yield return ("hosts.gpak", "Oruna", () => Host("Kofi", "Buzz", 1, 156));
            yield return ("hosts.gpak", "Tavik", () => Host("Enzo", "Curls", 4, 156));
        }

        /// <summary>Side by side, for the frame above the lockers.</summary>
        private SceneObject Team()
        {
            var team = SceneObject.Template("Team");
            // IDs that begin with "hair", such as "hairSombrero", are left out unless they are
            // shipped with the app. At least six must remain, since the men below take the first
            // six.
            var haircuts = articles.hair.FindAll(static hair => hair.isShippedWithApp || !hair.ID.StartsWith("hair", StringComparison.Ordinal));
            for (var i = 0; i < TeamSize; i++)
            {
                // The places run from -3 to 3, so x goes from -1.5 to 1.5 and the turn from 168 to
                // 192, which lets the outer men look a little inwards. Every second man stands
                // slightly lower and further back.
                var man = FigureScene.Place(team, players, new Vector3((i - TeamSize / 2) * 0.5f, i % 2 * -0.02f, i % 2 * 0.12f), 180 + (i - TeamSize / 2) * 4, 1);
                KitsScene.DressInSet(man, articles.shirts[0]);
                PutOnHead(man, articles.facialStyles[i % articles.facialStyles.Count], null, haircuts[i % 6]);
                Footballer.Shape(man, i % 3 == 1 ? "Joy" : "Smile", 90);
            }
            team.WakeTree();
            // Half a height of 0.262 at seven times the width shows 2 * 0.262 * 7, about 3.67
            // across, enough for men who stand 3 apart from first to last.
            Aim(1.655f, 0.262f);
            return team;
        }

        /// <summary>
        /// Dresses a whole figure and hides all but one part, so the garment keeps the form it has
        /// when worn. The height and reach given for shoes hold only if the shoes are part of the
        /// figure; boots with a model of their own get fixed values.
        /// </summary>
        private SceneObject Garment(Shirt set, string part, float height, float reach, float turn, float slope = 0)
        {
            var figure = Figure(turn);
            ShowOnly(figure, set, part);
            // Can only be asked after ShowOnly has dressed the figure: shoes left without
            // materials mean that a separate model has taken their place.
            var isBoot = part == Footballer.Shoes && !Footballer.RendererOf(figure, part).Materials.Any();
            if (part == Footballer.Shoes) Aim(isBoot ? 0.13f : height, isBoot ? 0.26f : reach, slope: 26, side: -0.045f);
            else Aim(height, reach, slope);
            return figure;
        }

        private static void ShowOnly(SceneObject figure, Shirt set, string part)
        {
            // Must come before the loop, so that the renderers which dressing brings along are
            // hidden or kept as well.
            KitsScene.DressInSet(figure, set);
            // A model of its own hangs at the bones and stays; everything else that isn't asked for goes.
            foreach (var renderer in figure.GetAllInChildren<SkinnedRenderer>())
                renderer.Enabled = renderer.Object.Name == part || (part == Footballer.Shoes && renderer.Object.Parent != figure);
            // Shadows aren't skinned renderers, so the loop above doesn't reach them, and they
            // would show beneath the garment.
            foreach (var shadow in figure.GetAllInChildren<BlobShadow>(includeInactive: true)) shadow.Object.DestroyNow();
        }

        /// <summary>As near as what is worn on the head allows.</summary>
        private static float ReachOf(Hair hair) => hair.ID switch
        {
            "hairSombrero" => 0.315f,
            "hairCowboy" or "hairViking" or "hairWooly" => 0.252f,
            "Afro" or "Knot" => 0.25f,
            "hairClownWig" or "Mohawk" or "Spikes" => 0.23f,
            _ => Near,
        };

        /// <summary>The chin stays above the lowest sixth, where cards have their label.</summary>
        private SceneObject Portrait(Face face, SkinType? tone, Hair hair, float reach)
        {
            var figure = Figure(166);
            KitsScene.DressInSet(figure, articles.shirts[0]);
            PutOnHead(figure, face, tone, hair);
            // With open eyes he looks at whoever chooses.
            foreach (var (shape, weight) in new[] { ("Smile", 100), ("LookRight", 55), ("LookUp", 40) }) Footballer.Shape(figure, shape, weight);
            // Puts 1.552 at the same share of the picture for every reach. With 0.21 the view
            // begins at 1.691 - 0.21 = 1.481, and a sixth of its height is 0.07, which leads to
            // 1.551. A sombrero with 0.315 comes to 1.550.
            Aim(1.552f + reach * 0.66f, reach);
            return figure;
        }

        /// <summary>Those who explain the game, down to the chest.</summary>
        private SceneObject Host(string face, string hair, int set, float turn)
        {
            var figure = Figure(turn);
            KitsScene.DressInSet(figure, articles.shirts[set]);
            // The face must match its ID exactly, while for the hair the first ID that contains
            // the word is taken. If either isn't found, PutOnHead fails.
            PutOnHead(figure, articles.facialStyles.Find(f => f.ID == face)!, null, articles.hair.Find(h => h.ID.Contains(hair))!);
            Footballer.Shape(figure, "Joy", 60);
            Aim(1.575f, 0.365f);
            return figure;
        }

        private SceneObject Outfit(OutfitData outfit)
        {
            var figure = Figure(168);
            KitsScene.DressInSet(figure, outfit.shirt);
            // Faces take turns by the outfit's position in the list, so neighbours differ and each
            // outfit keeps its face from run to run. Hair is replaced only where the outfit has
            // none.
            PutOnHead(figure, articles.facialStyles[outfits.outfits.IndexOf(outfit) % articles.facialStyles.Count], null, outfit.hair ? outfit.hair : articles.hair[1]);
            // Shows heights from -0.03 to 2.01, which takes in the figure from the feet to above
            // the head.
            Aim(0.99f, 1.02f);
            return figure;
        }

        private SceneObject Ball(BallStyle ball)
        {
            var model = new SceneObject("Ball") { Transform = { LocalEuler = new Vector3(14, 38, 8) } };
            model.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(48), FigureScene.Open("balls.gpak").Get<Material>(ball.ID)!));
            // As strong as in the ball's popup, and stronger than the sun, so that it takes its place.
            new SceneObject("Lamp", model) { Transform = { Rotation = Maths.FromEuler(38, 26, 0) } }.Add<Light>(lamp => (lamp.Color, lamp.Intensity) = (Color.Parse("#FFFBF2"), 1.7f));
            Aim(0, 0.54f);
            return model;
        }

        /// <summary>Open, a little from above and from the side, so that one looks in.</summary>
        private SceneObject Bag(string name, int? ball, int? shirt)
        {
            var bundle = FigureScene.Open("bag.gpak");
            var bag = new SceneObject("Bag") { Transform = { LocalEuler = new Vector3(-20, 24, 0) } };
            // The material is copied because "_Open" is set on it, which would otherwise change
            // the one in the bundle for other users too.
            bag.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (bundle.Get<Mesh>("OpenBag"), bundle.Get<Material>(name)!.Copy().Set("_Open", 1f)));
            Pack(bag, "Cash", new Vector3(0.084f, 0.262f, -0.012f), new Vector3(0, 0, -34), 0.55f);
            // Only null leaves the ball out. An index of 0 would still be packed, and the same
            // goes for the shirt below.
            if (ball is { } style)
                Pack(bag, Primitives.Sphere(48), FigureScene.Open("balls.gpak").Get<Material>(articles.balls[style].ID)!, new Vector3(-0.084f, 0.25f, -0.022f), new Vector3(14, 38, 8), 0.148f);
            if (shirt is { } set)
            {
                // Place sets an even scale and a straight turn. Both are replaced right after, so
                // only the position given here lasts.
                var wearer = FigureScene.Place(bag, players, new Vector3(-0.022f, -0.173f, 0.045f), 180, 0.38f);
                // Laid flat against the bag's back, with collar and sleeves above its rim.
                (wearer.Transform.LocalEuler, wearer.Transform.LocalScale) = (new Vector3(0, 180, 8), new Vector3(0.38f, 0.38f, 0.08f));
                ShowOnly(wearer, articles.shirts[set], Footballer.Shirt);
            }
            // The wearer was cloned asleep and is woken here together with the bag, once it is
            // dressed.
            bag.WakeTree();
            Aim(0.202f, 0.263f);
            return bag;
        }

        /// <summary>
        /// The overload that does the work: it hangs a mesh below the given object, so place, turn
        /// and size count in that object's space and follow its tilt.
        /// </summary>
        private static void Pack(SceneObject into, Mesh mesh, Material material, Vector3 place, Vector3 turn, float size)
        {
            var thing = new SceneObject(mesh.Name, into) { Transform = { LocalPosition = place, LocalEuler = turn, LocalScale = new Vector3(size) } };
            thing.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (mesh, material));
        }

        /// <summary>
        /// Takes the mesh by name and gives each thing its own copy of the "Prize" material, so the
        /// glow of one doesn't spread to the others. "Gift" is the one mesh that comes from the
        /// map's bundle.
        /// </summary>
        private static void Pack(SceneObject into, string mesh, Vector3 place, Vector3 turn, float size, string glow = NoGlow)
        {
            var material = FigureScene.Open("bag.gpak").Get<Material>("Prize")!.Copy().Set("_Glow", Color.Parse(glow));
            Pack(into, FigureScene.Open(mesh == "Gift" ? "map.gpak" : "bag.gpak").Get<Mesh>(mesh)!, material, place, turn, size);
        }

        /// <summary>
        /// Arranges the things around the origin. The camera looks along +Z, so a positive z lies
        /// behind and a negative one in front. A name without a case gives an empty picture.
        /// </summary>
        private static SceneObject Prize(string name)
        {
            // It leans back and catches the light.
            var prize = new SceneObject(name) { Transform = { LocalEuler = new Vector3(6, 14, 0) } };
            switch (name)
            {
                case "Gold":
                    Thing("Coin", -0.058f, 0.055f, 0.05f, 12, 0.74f);
                    Thing("Coin", 0.075f, 0.03f, 0.02f, -14, 0.66f);
                    Thing("Coin", 0, -0.05f, -0.05f, 4, 0.82f);
                    break;
                case "Cash":
                    Thing("Cash", 0.012f, 0.06f, 0.06f, -14, 0.88f);
                    Thing("Cash", -0.006f, -0.035f, -0.03f, 9, 0.98f);
                    break;
                case "Energy": Thing("Bolt", 0, 0, 0, 0, 1.1f, Energetic); break;
                case "ComboBooster": Thing("Arrow", 0, 0, 0, 0, 1.2f); break;
                case "FireBall":
                    // The tilt is taken back so that the painted flames face the camera squarely.
                    // One picture stands behind the ball at 0.15 and one before it at -0.15, which
                    // puts the ball inside the fire.
                    prize.Transform.LocalEuler = default;
                    Paint("Fire", 0.15f);
                    Kick(0, -0.068f, 0.228f, "#FF8410", "#7A1004", 1, "#FFE27A");
                    Paint("Blaze", -0.15f);
                    break;
                case "FreezeBall":
                    // The ice reaches further than the others' flames and balls.
                    (prize.Transform.LocalEuler, prize.Transform.LocalScale) = (default, new Vector3(0.9f));
                    Paint("Frost", 0.18f);
                    Kick(0, 0, 0.27f, "#A0E8FF", "#1E96FF", 1.5f);
                    Thing("Flake", 0, 0.012f, -0.16f, 0, 0.8f, "#6FC8F0");
                    Paint("Ice", -0.19f);
                    break;
                case "MultiBall":
                    Kick(-0.08f, -0.07f, 0.185f, "#F4F5F7", "#1B2540");
                    Kick(0.085f, -0.075f, 0.185f, "#F4F5F7", "#1B2540");
                    Kick(0, 0.07f, 0.2f, "#F4F5F7", "#1B2540");
                    break;
            }
            prize.WakeTree();
            Aim(0, 0.2f);
            return prize;

            // A picture that stands behind or before a thing.
            void Paint(string picture, float z)
            {
                var material = new Material("Unlit/Transparent") { MainTexture = FigureScene.Open("bag.gpak").Get<Texture>(picture)! };
                // The plane lies flat by itself, and the turn of -90 stands it upright. Its size
                // of 0.4 equals the full height that a reach of 0.2 shows.
                Pack(prize, Primitives.Plane(), material, new Vector3(0, 0, z), new Vector3(-90, 0, 0), 0.4f);
            }

            void Thing(string mesh, float x, float y, float z, float lean, float size, string glow = NoGlow) =>
                Pack(prize, mesh, new Vector3(x, y, z), new Vector3(0, 0, lean), size, glow);

            // The factor light scales the leather and the panels but not the seams, so the frozen
            // ball with 1.5 gets brighter while its seams keep their colour.
            void Kick(float x, float y, float size, string color, string panels, float light = 1, string seams = "#737885")
            {
                var leather = FigureScene.Open("stadium.gpak").Get<Material>("Ball")!.Copy().Set("_Color", Color.Parse(color) * light).Set("_PatternColor", Color.Parse(panels) * light).Set("_SeamColor", Color.Parse(seams));
                Pack(prize, Primitives.Sphere(48), leather, new Vector3(x, y, 0), new Vector3(14, 38, 8), size);
            }
        }

        /// <summary>Larger packs than a prize: piles and what holds them are seen from above.</summary>
        private static SceneObject Goods(string name)
        {
            var flat = new Vector3(90, 0, 0);
            // Bolts stand almost upright. The other goods are tipped by -24 degrees, which lifts
            // their far side and turns their top towards the camera. "EnergyBig" counts as a bolt
            // picture too, as only the beginning of the name is compared.
            var goods = new SceneObject(name) { Transform = { LocalEuler = name.StartsWith("Energy", StringComparison.Ordinal) ? new Vector3(6, 14, 0) : new Vector3(-24, 24, 0) } };
            switch (name)
            {
                case "GoldPack1":
                    Pile("Coin", -0.09f, 0.05f, 5, 0.56f, 0.029f);
                    Pile("Coin", 0.075f, 0.085f, 8, 0.56f, 0.029f);
                    Pile("Coin", 0.035f, -0.085f, 3, 0.56f, 0.029f);
                    break;
                case "GoldChest":
                    Pack(goods, FigureScene.Open("bag.gpak").Get<Mesh>("Chest")!, new Material("Chest"), new Vector3(0, -0.02f, -0.02f), Vector3.Zero, 0.82f);
                    // In layers that lean towards the player, each smaller than the one below it: none cuts through another.
                    Layer(0, (-0.075f, 0.038f), (0, 0.038f), (0.075f, 0.038f), (-0.075f, -0.038f), (0, -0.038f), (0.075f, -0.038f));
                    Layer(1, (-0.038f, 0.038f), (0.038f, 0.038f), (-0.038f, -0.038f), (0.038f, -0.038f));
                    Layer(2, (0, 0.038f), (0, -0.038f));
                    Layer(3, (0, 0.01f));
                    break;
                case "CashBundle":
                    Pile("Cash", -0.09f, 0.03f, 4, 0.5f, 0.037f);
                    Pile("Cash", 0.09f, 0.03f, 6, 0.5f, 0.037f);
                    break;
                case "CashCase":
                    Thing("Case", new Vector3(0, 0, -0.02f), default, 1);
                    // Two columns, two rows and three layers make twelve bundles, with heights
                    // from -0.115 to -0.057.
                    foreach (var x in (float[])[-0.072f, 0.072f])
                        foreach (var z in (float[])[-0.062f, 0.02f])
                            for (var i = 0; i < 3; i++) Thing("Cash", new Vector3(x, -0.115f + i * 0.029f, z), flat, 0.39f);
                    break;
                case "Energy":
                    Thing("Bolt", new Vector3(-0.095f, 0.035f, 0.06f), new Vector3(0, 0, 10), 0.72f);
                    Thing("Bolt", new Vector3(0.1f, 0.02f, 0.06f), new Vector3(0, 0, -8), 0.72f);
                    Thing("Bolt", new Vector3(0, -0.02f, -0.06f), default, 0.98f);
                    break;
                case "EnergyBig":
                    Thing("Bolt", new Vector3(-0.115f, 0.065f, 0.08f), new Vector3(0, 0, 14), 0.68f);
                    Thing("Bolt", new Vector3(0.103f, 0.06f, 0.08f), new Vector3(0, 0, -12), 0.64f);
                    Thing("Bolt", new Vector3(-0.095f, -0.07f, 0), new Vector3(0, 0, 6), 0.68f);
                    Thing("Bolt", new Vector3(0.11f, -0.07f, 0), new Vector3(0, 0, -4), 0.68f);
                    Thing("Bolt", Vector3.UnitZ * -0.09f, default, 1.08f);
                    // The children are copied into an array first, because Outline adds new ones
                    // to the same parent. Without the copy the loop would run over a list that
                    // grows under it.
                    foreach (var bolt in goods.Children.ToArray()) Outline(bolt);
                    break;
                case "GiftSign": Thing("Gift", new Vector3(0, -0.15f, 0), default, 1.15f); break;
                case "Gift":
                    Thing("Gift", new Vector3(-0.015f, -0.15f, 0), default, 1.15f);
                    Thing("Bolt", new Vector3(0.1f, -0.008f, -0.16f), new Vector3(20, -14, -6), 0.72f);
                    break;
            }
            goods.WakeTree();
            Aim(0, 0.2f);
            return goods;

            // It lies on gold, which is as bright as the bolts.
            void Outline(SceneObject thing)
            {
                // Glow, gloss and rim are switched off so that the copies stay evenly dark and
                // read as a border.
                var dark = thing.Get<MeshRenderer>()!.SharedMaterial!.Copy().Set("_Color", Color.Parse("#2C2A20")).Set("_Glow", Color.Black).Set("_Gloss", 0f).Set("_Rim", 0f);
                // Twelve dark copies stand 30 degrees apart on a ring of 0.0065 around the bolt
                // and 0.05 behind it, so only a thin edge shows. The inverse rotation turns these
                // offsets from the camera's axes into those of the tilted goods.
                for (var i = 0; i < 12; i++)
                {
                    var (up, aside) = MathF.SinCos(i * MathF.Tau / 12);
                    // Behind it as the camera sees it.
                    var place = thing.Transform.LocalPosition + Vector3.Transform(new Vector3(aside * 0.0065f, up * 0.0065f, 0.05f), Quaternion.Inverse(goods.Transform.LocalRotation));
                    // The X scale stands for all three, which holds because Pack scales things
                    // evenly.
                    Pack(goods, thing.Get<MeshRenderer>()!.Mesh!, dark, place, thing.Transform.LocalEuler, thing.Transform.LocalScale.X);
                }
            }

            // Up moves a coin along the leaning surface, and the layer's number lifts it at right
            // angles to that surface, 0.0185 for each layer. In layer 3 high is 0.0555, so the
            // coin with up = 0.01 comes to y = 0.064 and z = -0.026.
            void Layer(int number, params (float X, float Up)[] coins)
            {
                const float lean = 74;
                var (sin, cos) = MathF.SinCos(lean * Maths.DegreesToRadians);
                var high = number * 0.0185f;
                // The last angle changes with the place and the layer, so the coins don't all lie
                // the same way round.
                foreach (var (x, up) in coins)
                    Thing("Coin", new Vector3(x, 0.008f + up * cos + high * sin, -0.02f + up * sin - high * cos), new Vector3(lean, 0, x * 500 + number * 25), 0.255f);
            }

            // Stacks from -0.12 upwards: five coins at 0.029 put the top one at -0.004. The sines
            // shift each by up to 0.004 and turn it by up to 7 degrees, and as they depend only on
            // i, every run gives the same pile.
            void Pile(string mesh, float x, float z, int count, float size, float height)
            {
                // Nobody piles them up quite straight.
                for (var i = 0; i < count; i++) Thing(mesh, new Vector3(x + 0.004f * MathF.Sin(i * 5), -0.12f + i * height, z), flat with { Y = 7 * MathF.Sin(i * 3) }, size);
            }

            // Decides the glow by mesh, so bolts shine in every pack, even on top of a gift.
            void Thing(string mesh, Vector3 place, Vector3 turn, float size) => Pack(goods, mesh, place, turn, size, mesh == "Bolt" ? Energetic : NoGlow);
        }

        /// <summary>What the season's offer is wrapped in, with a sign of the season on it.</summary>
        private static SceneObject Parcel(string season)
        {
            var parcel = new SceneObject(season) { Transform = { LocalEuler = new Vector3(-24, 24, 0), LocalScale = new Vector3(1.07f) } };
            // The box is a child of its own, so that snow, flakes and leaves are placed from its
            // base, while the beach ball in the summer is placed from the parcel's middle.
            var box = new SceneObject("Box", parcel) { Transform = { LocalPosition = new Vector3(-0.008f, -0.126f, 0) } };
            // The season is part of the mesh's name, so a further season needs a "Parcel" mesh as
            // well as a case below.
            Pack(box, "Parcel" + season, Vector3.Zero, Vector3.Zero, 1);
            switch (season)
            {
                case "Winter":
                    Pack(box, "Snow", Vector3.Zero, Vector3.Zero, 1);
                    // Each entry is x, height and size on one side of the box. OnSides puts it on
                    // two sides, so four entries give eight flakes.
                    foreach (var (x, y, size) in ((float, float, float)[])[(-0.06f, 0.085f, 0.26f), (0.06f, 0.05f, 0.3f), (-0.055f, 0.03f, 0.17f), (0.058f, 0.108f, 0.15f)]) OnSides("Flake", x, y, size, Color.White);
                    break;
                case "Spring":
                    foreach (var (x, y, size) in ((float, float, float)[])[(-0.06f, 0.085f, 0.6f), (0.062f, 0.045f, 0.68f), (-0.055f, 0.028f, 0.4f)]) OnSides("Blossom", x, y, size, Color.White);
                    break;
                case "Summer":
                    Pack(parcel, Primitives.Sphere(48), FigureScene.Open("stadium.gpak").Get<Material>("BeachBall")!, new Vector3(0.075f, -0.072f, -0.16f), new Vector3(50, 20, 30), 0.13f);
                    break;
                case "Autumn":
                    foreach (var (x, y, size, color) in ((float, float, float, string)[])[(-0.06f, 0.08f, 0.6f, "#FFD24A"), (0.062f, 0.052f, 0.72f, "#D8321F"), (-0.05f, 0.03f, 0.44f, "#B5451A")]) OnSides("Leaf", x, y, size, Color.Parse(color));
                    break;
            }
            parcel.WakeTree();
            Aim(0, 0.2f);
            return parcel;

            // On the front, and on the side that one sees beside it.
            void OnSides(string mesh, float x, float y, float size, Color color)
            {
                // One copy of the material serves both sides, and a new one is made for each call,
                // so leaves can differ in colour.
                var material = FigureScene.Open("bag.gpak").Get<Material>("Prize")!.Copy().Set("_Color", color);
                // The helper object is turned about the box's upright axis, which carries the same
                // place from the front at z = -0.102 to the side at +X. The parcel's own turn of
                // 24 degrees brings that side into view. Signs further from the middle lean more:
                // x = -0.06 gives -24 degrees.
                foreach (var side in (float[])[0, -90])
                    Pack(new SceneObject("Side", box) { Transform = { LocalEuler = new Vector3(0, side, 0) } }, FigureScene.Open("bag.gpak").Get<Mesh>(mesh)!, material, new Vector3(x, y, -0.102f), new Vector3(0, 0, x * 400), size);
            }
        }

        /// <summary>What cups are played for, seen a little from above.</summary>
        private static SceneObject Trophy()
        {
            var trophy = new SceneObject("Trophy") { Transform = { LocalEuler = new Vector3(-13, 12, 0) } };
            Pack(trophy, FigureScene.Open("bag.gpak").Get<Mesh>("Cup")!, new Material("Trophy"), Vector3.Zero, Vector3.Zero, 1);
            Aim(-0.002f, 0.206f);
            return trophy;
        }

        /// <summary>
        /// Gives a man at the origin who is already awake, as Place leaves him asleep. The callers
        /// then dress him and aim the camera.
        /// </summary>
        private SceneObject Figure(float turn)
        {
            var stand = SceneObject.Template("Stand");
            var figure = FigureScene.Place(stand, players, Vector3.Zero, turn, 1);
            stand.WakeTree();
            return figure;
        }

        /// <summary>
        /// A face needs three things of the same ID: its shape, a "Skin_" and an "Eyes_" material.
        /// The hair lies in one of two bundles, depending on whether it ships with the app.
        /// </summary>
        private void PutOnHead(SceneObject figure, Face face, SkinType? tone, Hair hair)
        {
            Footballer.Shape(figure, face);
            Footballer.Dress(figure, Footballer.Skin, SkinOf(face, tone), players.Get<Material>("Eyes_" + face.ID)!);
            Footballer.Wear(figure, FigureScene.Open(hair.isShippedWithApp ? "defaultavataritems.gpak" : "hair.gpak").Get<SceneObject>(hair.ID)!);
        }

        private Material SkinOf(Face face, SkinType? tone)
        {
            // A copy, so that a chosen tone doesn't stay on the bundle's material and colour later
            // pictures of this face.
            var own = players.Get<Material>("Skin_" + face.ID)!.Copy();
            // Only "_Tone" is taken from the material named after the chosen type; the rest of the
            // skin stays that of the face. Null keeps the face's own tone.
            return tone is { } chosen ? own.Set("_Tone", players.Get<Material>(chosen.ToString())!.GetColor("_Tone")) : own;
        }

        /// <param name="slope">How many degrees the camera looks down.</param>
        private static void Aim(float height, float reach, float slope = 0, float side = 0)
        {
            var view = Maths.FromEuler(slope, 0, 0);
            // Steps back 6 from the point aimed at, against the direction of view, so that point
            // stays in the middle at any slope. For a boot with slope 26 and height 0.13 the
            // camera is at y = 0.13 + 2.63 = 2.76 and z = -5.39.
            Camera.Main!.Transform.SetWorldPose(new Vector3(side, height, 0) - Vector3.Transform(Vector3.UnitZ * 6, view), view);
            // Reach is half the height of the picture, so 0.2 shows 0.4 from bottom to top. A
            // larger reach makes the model smaller.
            Camera.Main.OrthographicSize = reach;
        }
    }
}
