/*
 * Counts what scrolling a shelf of shirts allocates. Measure loads the catalogue, sets up the
 * player's data and a mannequin, and clones the shelf out of its panel. It then scrolls the shelf
 * twice over the same way and counts only the second pass, so that one-time costs stay out.
 */
namespace Ostrelle.Bench;

/// <summary>Bytes that a frame costs while the longest shelf of the locker room scrolls.</summary>
internal sealed class LockerScrollBytes : Figure
{
    private const float FrameTime = 1f / 60;
    private const int Frames = 240;

    public override string Name => "locker-scroll-bytes-per-frame";

    public override double Aim => 0;

    public override double Measure()
    {
        Transfer.ReadsInPlace = true;
        ResourceManager.Init();
        FrameLoop.Step(FrameTime);
        ResourceManager.Load("catalogue.gpak", (_, _, loaded, _) =>
        {
            if (loaded is Bundle bundle) LockerRoomLogic.articleCat = bundle.Get<ArticleCatalogue>(nameof(ArticleCatalogue));
        });
        while (!LockerRoomLogic.articleCat) FrameLoop.Step(FrameTime);
        UserData.Load();
        new SceneObject("Data").Add<Data>();
        new SceneObject("Avatar").Add<Mannequin>();

        var screens = Bundle.Open(Path.Combine(ShippedData.Files, "lockerpanel.gpak"), out var error) ?? throw new InvalidOperationException(error);
        var shelf = screens.Get<SceneObject>("Panel - LockerRoom")!.FindDeep("Shelf")!.Clone(WidgetRoot.Create().Object);
        shelf.SetActive(true);
        var panel = shelf.GetInChildren<ItemPanel>()!;
        panel.AddToItems(LockerRoomLogic.articleCat![ArticleType.shirt]);
        // All pictures arrive, and the way is gone once, so that every letter has been drawn.
        Scroll(panel);
        // The counter covers this thread only; what other threads allocate meanwhile is not in the
        // result.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Scroll(panel);
        // The cast keeps fractions: 120 bytes over 240 frames give 0.5, not 0.
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }

    private static void Scroll(ItemPanel panel)
    {
        for (var i = 0; i < Frames; i++)
        {
            // 120 frames move by 18 and 120 by -18, which adds up to zero.
            panel._ScrollView.MoveBy(new System.Numerics.Vector2(0, i < Frames / 2 ? 18 : -18));
            FrameLoop.Step(FrameTime);
        }
    }
}
