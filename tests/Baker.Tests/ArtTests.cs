/*
 * Bakes small drawings and screens and checks what becomes of their colors: the pixels and
 * measures of sprites in an atlas, the palette names in a screen's text, and the message for an
 * unknown name. The constructor writes the palette and the shared gradient before each test, and a
 * test adds its own sources, bakes them and reads the shipped bundle.
 */
namespace Ostrelle.Baker.Tests;

public sealed class ArtTests : ContentFolder
{
    public ArtTests()
    {
        Write("palette.txt", "lime #B6F03C\nred #FF0000");
        // The button below fills itself with url(#tint) without defining it. The gradient comes
        // from here, with $tint replaced by each color in the drawing's tints.
        Write("light.svg", "<svg><defs><linearGradient id='tint'><stop stop-color='$tint'/></linearGradient></defs></svg>");
    }

    /// <summary>
    /// Takes x and y in the drawing's units from the sprite's upper left corner. At scale 2, x =
    /// 29.5 is 59 pixels to the right. Values outside the drawing read the sheet around the sprite.
    /// </summary>
    private static Color PixelAt(AtlasSprite sprite, int scale, float x, float y)
    {
        var texture = sprite.Sheet.TextureFor(scale)!;
        var column = (int)(sprite.Uv.X * texture.Width + x * scale);
        var row = (int)(sprite.Uv.Y * texture.Height + y * scale);
        var pixel = texture.Pixels.AsSpan((row * texture.Width + column) * 4, 4);
        return Color.FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Drawings_become_sprites_of_the_bundles_atlas(int scale)
    {
        Write("a.gpak/art/button.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 30 20' border='4,5,6,7' tints='lime red'><rect width='30' height='20' fill='url(#tint)'/></svg>");
        Write("a.gpak/art/icons/dot.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 16 16' pivot='0.5,0'><circle cx='8' cy='8' r='4' fill='$red'/></svg>");
        Assert.Empty(Bake());
        var bundle = Open("a.gpak");

        var button = bundle.Get<AtlasSprite>("Button-lime")!;
        Assert.Equal((new Vector2(30, 20), new Border(4, 5, 6, 7)), (button.Size, button.Border));
        var lime = Color.Parse("#B6F03C");
        Assert.Equal(lime, PixelAt(button, scale, 0, 0));
        Assert.Equal(lime, PixelAt(button, scale, 29.5f, 19.5f));
        // Two units outside, the sheet must still have the edge's color, or filtering would mix in
        // something else at the border.
        Assert.Equal(lime, PixelAt(button, scale, -2, -2));
        Assert.Equal(lime, PixelAt(button, scale, 31.5f, 21.5f));

        var dot = bundle.Get<AtlasSprite>("dot")!;
        Assert.Equal(new Vector2(0.5f, 0), dot.Pivot);
        Assert.Equal(Color.Parse("#FF0000"), PixelAt(dot, scale, 8, 8));
        // Clear, but red: filtering must not mix in black.
        Assert.Equal(Color.Parse("#FF000000"), PixelAt(dot, scale, 1, 8));
    }

    [Fact]
    public void Screens_use_the_palette_and_follow_its_changes()
    {
        Write("a.gpak/Menu.scene.xml", "<scene><label text='$red' color='$red+50' back='$lime/50'/></scene>");
        Write("a.gpak/Plain.scene.xml", "<scene/>");
        Assert.Empty(Bake());
        Write("palette.txt", "lime #000000\nred #0000FF");
        Assert.Empty(Bake());
        // Plain.scene.xml names no color, so the new palette makes only the menu stale.
        Assert.Equal(1, Imported);
        // With red now #0000FF, +50 goes halfway to white, and /50 keeps the color but halves its
        // opacity, 80 in hexadecimal.
        Assert.Contains("color='#8080FF' back='#00000080'", File.ReadAllText(Shipped("a.gpak")));
    }

    [Fact]
    public void An_unknown_color_is_reported_with_its_line()
    {
        Write("a.gpak/art/dot.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 16 16'>\n<circle r='4' fill='$mauve'/>\n</svg>");
        var error = Assert.Single(Bake());
        Assert.Contains("dot.svg(2): error: ", error);
        Assert.Contains("'mauve'", error);
    }
}
