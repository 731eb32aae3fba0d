namespace Ostrelle.Game;

public sealed class Skin : AbstractArticle
{
    public override ArticleType type => ArticleType.skin;
}
