/*
 * Marks an article as socks, which the catalogue keeps in socks.
 */
namespace Ostrelle.Game;

public sealed class Socks : AbstractArticle
{
    public override ArticleType type => ArticleType.socks;
}
