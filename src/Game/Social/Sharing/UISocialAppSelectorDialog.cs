namespace Ostrelle.Game;

/// <summary>A strip with a button for each program that something can be shared with.</summary>
public sealed class UISocialAppSelectorDialog : GuiPanel
{
    public Grid Grid;
    public SpriteWidget Background;
    public UISocialAppSelectorItem _TemplateWidget;

    /// <summary>How much wider the strip is than its buttons.</summary>
    public int BGBorderOffset = 20;

    public void Add(NativeShare.App app, string subject, string message, string url)
    {
        var item = Utilities.AddChild(Grid.Object, _TemplateWidget.Object);
        item.Get<UISocialAppSelectorItem>().Set(app, subject, NativeShare.WithAddress(message, url));
        item.SetActive(true);
        Grid.Reposition();
        var strip = (WidgetTransform)Background.Transform;
        strip.Size = strip.Size with { X = BGBorderOffset + Grid.Object.Children.Count * (int)Grid.CellWidth };
    }

    public void Close() => Hide(true);
}
