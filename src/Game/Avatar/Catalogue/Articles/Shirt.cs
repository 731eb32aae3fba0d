namespace Ostrelle.Game;

public sealed class Shirt : AbstractArticle
{
    public override ArticleType type => ArticleType.shirt;
}
