namespace Ostrelle.Game;

/// <summary>An item pops up, then breathes, so that the eye finds it before stands and boards.</summary>
public partial class Collectibles
{
    private const float PopTime = 0.55f;
    private const float Overshoot = 2.2f;
    private const float Breath = 0.07f;

    private static readonly Vector3 flat = new(1, 1, 0.1f);

    private float sinceShown;

    /// <summary>Cards are moved by their game.</summary>
    protected override void OnFrame()
    {
        if (mCollectibleData is null || MatchMode.Current.HasCards) return;
        sinceShown += Clock.Delta;
        Transform.LocalScale = flat * (sinceShown < PopTime ? Pop(sinceShown / PopTime - 1) : 1 + Breath * MathF.Sin((sinceShown - PopTime) * 4));
    }

    /// <param name="left">From -1 to 0.</param>
    private static float Pop(float left) => MathF.Max(1 + left * left * ((Overshoot + 1) * left + Overshoot), 0.01f);
}
