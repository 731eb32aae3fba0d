namespace Ostrelle.Game;

public sealed class Shirt : AbstractArticle
{
    public override ArticleType type => ArticleType.shirt;

    /// <summary>The player's avatar has it on, and not only chosen.</summary>
    public bool isLoaded => Mannequin.HasInstance() && Mannequin.Instance.HasOn(this);
}
