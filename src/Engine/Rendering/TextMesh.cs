namespace Ostrelle.Engine;

/// <summary>A text that stands in the scene as a 3D object.</summary>
public sealed class TextMesh : Component
{
    public string Text { get; set; } = "";

    public Color Color { get; set; } = Color.White;

    public int FontSize { get; set; } = 100;
}
