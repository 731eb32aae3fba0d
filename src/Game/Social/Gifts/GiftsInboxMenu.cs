namespace Ostrelle.Game;

/// <summary>The list of gifts that have come.</summary>
public sealed class GiftsInboxMenu : ZVUIMenu
{
    private List<GiftsData> gifts;

    public void Fill(List<GiftsData> arrived)
    {
        gifts = arrived;
        ShowRows(gifts.Count);
    }

    protected override void FillRow(SceneObject item, int index) => item.Get<InboxItem>().Init(gifts[index]);
}
