namespace Ostrelle.Engine;

/// <summary>Shows a value from 0 to 1 as the length of a bar.</summary>
[Element("bar", With = [typeof(SpriteWidget)])]
public class ProgressBar : Component
{
    [Authored] private float value;

    /// <summary>The picture that grows, by its <see cref="SpriteWidget.Fill"/> if it has one; the first child if none is given.</summary>
    [Optional] public SpriteWidget? Bar;

    /// <summary>A label with the value in per cent, if there is one.</summary>
    [Optional] public Label? Caption;

    /// <summary>Raised with the new value at every change, by whomever.</summary>
    [Markup("change")] public ListenerList Changed = new();

    public float Value
    {
        get => value;
        set
        {
            value = Maths.Share(value);
            if (this.value == value) return;
            this.value = value;
            Show();
            Changed.Raise(value);
        }
    }

    protected override void OnWake()
    {
        if (!Bar) Bar = FindBar();
        Show();
    }

    private protected virtual SpriteWidget? FindBar() => Object.Children.Count > 0 ? Object.Children[0].Get<SpriteWidget>() : null;

    private protected virtual void Show()
    {
        if (Bar)
        {
            if (Bar.Fill == SpriteFill.None) Bar.Area.SizeRule = Bar.Area.SizeRule with { Width = new Extent(0, value) };
            else Bar.FillAmount = value;
        }
        if (Caption) Caption.Text = $"{value:P0}";
    }
}
