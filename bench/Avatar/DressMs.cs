/*
 * Times how long a Dresser needs to swap a complete outfit. Measure first steps frames until the
 * catalogue has arrived, because Dress takes its faces from it, then puts on each outfit once so
 * that its files get loaded. Only after that does Best time the swaps, going through the same
 * outfits in turn.
 */
namespace Ostrelle.Bench;

/// <summary>Milliseconds on the main thread to put a whole outfit on a figure whose files are in memory.</summary>
internal sealed class DressMs : Figure
{
    /// <summary>So many frames a file may take.</summary>
    private const int Patience = 600;

    /// <summary>
    /// Outfit n takes sets[n], hats[n] and the catalogue's facialStyles[n], so both arrays must
    /// stay equally long. The other garments are derived from the shirt: "Fire_01_Shirt" gives
    /// "Fire_01_Shorts", "Fire_01_Socks" and "Fire_01_Shoes".
    /// </summary>
    private static readonly string[] sets = ["Fire_01_Shirt", "Clown_01_Shirt", "CowBoy_Shirt", "Samba_Shirt"];
    private static readonly string[] hats = ["hairViking", "hairClownWig", "hairCowboy", "Afro"];

    public override string Name => "dress-ms";

    public override double Aim => 4;

    public override double Measure()
    {
        Transfer.ReadsInPlace = true;
        ResourceManager.Init();
        FrameLoop.Step(1f / 60);
        ResourceManager.Load("catalogue.gpak", (_, _, loaded, _) =>
        {
            if (loaded is Bundle bundle) LockerRoomLogic.articleCat = bundle.Get<ArticleCatalogue>(nameof(ArticleCatalogue));
        });
        WaitFor(static () => LockerRoomLogic.articleCat, "The catalogue");
        var players = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out var error) ?? throw new InvalidOperationException(error);
        new SceneObject("Content").Add<ContentLoader>(c => c._skinLoader = players.Get<SceneObject>("SkinLoader")!.Clone().Get<SkinLoader>()!);
        var dresser = new Dresser(players.Get<SceneObject>(Footballer.Template)!.Clone());

        // The first round brings the files into memory.
        foreach (var round in (int[])[0, 1, 2, 3])
        {
            Dress(dresser, round);
            WaitFor(() => dresser.IsReady, "All that belongs to " + sets[round]);
        }
        var next = 0;
        // The warm-up ends with outfit 3 and the timed runs begin with 0, so each of the 40 runs
        // changes the clothes.
        return Best(40, () =>
        {
            Dress(dresser, next++ % sets.Length);
            if (!dresser.IsReady) throw new InvalidOperationException("He still waits for clothes that are in memory.");
        });
    }

    private static void WaitFor(Func<bool> isThere, string what)
    {
        // The condition is tested before each step: what is already there costs no frame, and the
        // exception comes after 600 steps, ten seconds of game time.
        for (var frame = 0; !isThere(); frame++)
        {
            if (frame == Patience) throw new InvalidOperationException(what + " never came.");
            FrameLoop.Step(1f / 60);
        }
    }

    private static void Dress(Dresser dresser, int number)
    {
        dresser.Wear(ArticleType.shirt, sets[number]);
        dresser.Wear(ArticleType.shorts, sets[number].Replace("Shirt", "Shorts"));
        dresser.Wear(ArticleType.socks, sets[number].Replace("Shirt", "Socks"));
        dresser.Wear(ArticleType.shoes, sets[number].Replace("Shirt", "Shoes"));
        dresser.Wear(ArticleType.hair, hats[number]);
        dresser.SetFace(LockerRoomLogic.articleCat.facialStyles[number], "skinDark");
    }
}
