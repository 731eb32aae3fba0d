namespace Ostrelle.Game;

/// <summary>The shape of a head; its id is also that of the man whose skin and eyes go with it.</summary>
public sealed class Face : AbstractArticle
{
    public override ArticleType type => ArticleType.face;
}
