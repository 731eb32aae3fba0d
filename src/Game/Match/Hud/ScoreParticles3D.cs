namespace Ostrelle.Game;

/// <summary>The points of a goal, floating where the ball went in.</summary>
public sealed class ScoreParticles3D : BaseBehaviour
{
    public void SetValues(int score, int multiplier, string animationName, Texture starTexture, bool repeatEffects, int stars, bool freeKick) { }
}
