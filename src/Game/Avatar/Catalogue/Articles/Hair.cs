/*
 * Marks an article as hair, which the catalogue keeps in hair.
 */
namespace Ostrelle.Game;

public sealed class Hair : AbstractArticle
{
    public override ArticleType type => ArticleType.hair;
}
