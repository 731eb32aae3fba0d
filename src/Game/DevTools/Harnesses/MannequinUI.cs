/*
 * Starts the figure in the first shirt, shorts and shoes of the catalogue, then offers the
 * articles of the chosen tab as buttons; a press writes the article into the figure's slot for
 * that kind.
 */
namespace Ostrelle.Game;

/// <summary>Dresses a figure in everything that there is.</summary>
public sealed class MannequinUI : BaseBehaviour
{
    private const int LargeScreen = 1024;

    private static readonly string[] tabs = ["Balls", "Shirts", "Shorts", "Shoes"];
    /// <summary>
    /// Runs parallel to tabs: the toolbar's index picks from both, so their order must match.
    /// </summary>
    private static readonly ArticleType[] kinds = [ArticleType.ball, ArticleType.shirt, ArticleType.shorts, ArticleType.shoes];

    public Mannequin mann;
    public int toolbar;

    private DevPanel panel;

    protected override void OnBegin()
    {
        var articles = LockerRoomLogic.articleCat;
        (mann.shirt, mann.shorts, mann.shoes) = (articles.shirts[0], articles.shorts[0], articles.shoes[0]);
    }

    protected override void OnFrame()
    {
        if (!panel) panel = DevPanel.For(this);
        // 1920 by 1080 gives 4 and a panel 480 wide; 1280 by 720 gives 2 and 640.
        panel.Scale = Screen.Width <= LargeScreen || Screen.Height <= LargeScreen ? 2 : 4;
        panel.LineHeight = 12;
        panel.Begin(new Rect(0, 0, Screen.Width / panel.Scale, 0));
        toolbar = panel.Toolbar(toolbar, tabs);
        // A ball is worn by no figure.
        if (toolbar == 0) return;
        var kind = kinds[toolbar];
        foreach (var (place, article) in LockerRoomLogic.articleCat[kind].Index())
        {
            if (place % 4 == 0) panel.Row(4);
            if (panel.Button(article.name, isEnabled: mann[kind] != article)) mann[kind] = article;
        }
    }
}
