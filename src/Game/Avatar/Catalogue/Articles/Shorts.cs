/*
 * Marks an article as shorts, which the catalogue keeps in shorts.
 */
namespace Ostrelle.Game;

public sealed class Shorts : AbstractArticle
{
    public override ArticleType type => ArticleType.shorts;
}
