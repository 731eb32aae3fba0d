namespace Ostrelle.Game;

/// <summary>The shape of a face: weights for the blend shapes of the head, by their names.</summary>
public sealed class Face : AbstractArticle
{
    public List<string> _BlendNames = [];
    public List<float> _BlendWeights = [];

    public override ArticleType type => ArticleType.face;
}
