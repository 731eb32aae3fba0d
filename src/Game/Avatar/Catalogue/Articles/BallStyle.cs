/*
 * Marks an article as a ball, which the catalogue keeps in balls.
 */
namespace Ostrelle.Game;

public sealed class BallStyle : AbstractArticle
{
    public override ArticleType type => ArticleType.ball;
}
