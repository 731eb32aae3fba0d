namespace Ostrelle.Game;

public struct CurlData
{
    /// <summary>Sideways and upward.</summary>
    public Vector2 curlForce;
}
