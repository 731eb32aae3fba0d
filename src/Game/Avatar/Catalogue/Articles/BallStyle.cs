namespace Ostrelle.Game;

public sealed class BallStyle : AbstractArticle
{
    /// <summary>How many cards make this ball the player's.</summary>
    public int _RequiredCards;

    public override ArticleType type => ArticleType.ball;
}
