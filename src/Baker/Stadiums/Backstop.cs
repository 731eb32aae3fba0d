using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>
/// What stops a lost ball behind the goal, so that it drops down before the stands. Where there are none it bounces off the
/// boards and the fence, and flies on above them.
/// </summary>
internal static class Backstop
{
    private const float Far = 100;
    private const float High = 30;

    public static XElement Build(StadiumStyle style)
    {
        const float side = StadiumBuilder.Opening;
        var wall = style.EndRoom;
        var boards = wall - BoardBuilder.BeforeStands + 0.7f;
        XElement[] stops = style.Open == 0 ? [Box(-Far, Far, High, boards)] :
        [
            Box(-Far, -side, High, boards), Box(side, Far, High, boards),
            Box(-side, side, 1.1f, boards), Box(-BackFence.Half, BackFence.Half, BackFence.HeightOf(style), wall + BackFence.Away),
        ];
        return new XElement("object", new XAttribute("name", "Backstop"), stops);
    }

    private static XElement Box(float left, float right, float height, float front)
    {
        const float depth = 2;
        var box = new XElement("object", new XAttribute("name", "Stop"), Position((left + right) / 2, height / 2, front + depth / 2));
        box.Add(new XElement("BoxCollider", new XAttribute("Size", $"{Text(right - left)},{Text(height)},{Text(depth)}"), Value("Springiness", 0.1f)));
        return box;
    }
}
