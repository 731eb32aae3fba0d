/*
 * Marks an article as shoes, which the catalogue keeps in shoes.
 */
namespace Ostrelle.Game;

public sealed class Shoes : AbstractArticle
{
    public override ArticleType type => ArticleType.shoes;
}
