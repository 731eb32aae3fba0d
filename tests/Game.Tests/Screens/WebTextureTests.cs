/*
 * Checks which picture a web texture widget shows, and how often it downloads, when addresses
 * change or the widget is hidden. The constructor replaces the network by a script that notes each
 * request in asked and builds a picture from the numbers in the address. Tests tell pictures apart
 * by their width alone.
 */
namespace Ostrelle.Game.Tests;

public sealed class WebTextureTests : UiTest
{
    private readonly List<string> asked = [];
    private readonly WebTexture widget;

    public WebTextureTests()
    {
        // The address tells how wide the picture is and in how many frames it comes.
        Transfer.Script = request =>
        {
            asked.Add(request.Address);
            var numbers = request.Address["http://".Length..].Split('/');
            var width = int.Parse(numbers[0]);
            return new TransferReply(Picture.EncodePng(new Texture(width, 2, new byte[width * 2 * 4])), Frames: int.Parse(numbers[1]));
        };
        widget = Make<WebTexture>();
        widget.defaultTexture = new Texture(1, 1);
    }

    /// <summary>
    /// 0 means no texture at all, which keeps that case apart from the default picture, 1 wide.
    /// </summary>
    private int Width => widget.Texture ? widget.Texture.Width : 0;

    [Fact]
    public void The_last_address_wins_though_an_earlier_picture_comes_later()
    {
        widget.SetWebTextureUrl("http://10/9");
        widget.SetWebTextureUrl("http://20/2");
        // 15 frames are enough for both downloads, so the older picture has had its chance to
        // replace the newer one.
        Step(15);
        Assert.Equal(20, Width);
    }

    [Fact]
    public void Without_an_address_the_default_shows_until_a_running_download_ends()
    {
        widget.SetWebTextureUrl("http://10/5");
        widget.SetWebTextureUrl("");
        Assert.Equal(1, Width);
        Step(10);
        Assert.Equal(10, Width);
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_hidden_widget_loads_when_it_shows(bool isHiddenMeanwhile, int downloads)
    {
        // Hidden from the start, the widget asks only once it shows: one download. Hidden after
        // asking, it loses the running one and asks again: two. Setting the same address twice
        // adds none.
        if (!isHiddenMeanwhile) widget.Object.SetActive(false);
        widget.SetWebTextureUrl("http://10/5");
        widget.SetWebTextureUrl("http://10/5");
        widget.Object.SetActive(false);
        Step(10);
        Assert.Equal(0, Width);
        widget.Object.SetActive(true);
        Step(10);
        Assert.Equal((10, downloads), (Width, asked.Count));
        widget.Object.SetActive(false);
        widget.Object.SetActive(true);
        Assert.Equal(downloads, asked.Count);
    }
}
