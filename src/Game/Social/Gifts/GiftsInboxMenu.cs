namespace Ostrelle.Game;

/// <summary>The list of gifts that have come.</summary>
public sealed class GiftsInboxMenu : ZVUIMenu<GiftsData>
{
    protected override void FillRow(SceneObject item, int index) => item.Get<InboxItem>().Init(Entries[index]);
}
