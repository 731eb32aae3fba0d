namespace Ostrelle.Engine.Tests;

public sealed class MessageBoxTests
{
    /// <summary>A box as wide as a driver's whole complaint doesn't fit a screen.</summary>
    [Fact]
    public void Long_lines_are_broken_between_words()
    {
        const string text = "The game needs a graphics driver with OpenGL 3.3 or newer; the one that this system has brings an older version of it.\nSee /home/player/logs.";
        var wrapped = MessageBox.Wrap(text);
        Assert.Equal(text.Replace('\n', ' '), wrapped.Replace('\n', ' '));
        Assert.Equal([66, 51, 22], wrapped.Split('\n').Select(static line => line.Length));
    }
}
