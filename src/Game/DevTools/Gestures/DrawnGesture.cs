namespace Ostrelle.Game;

/// <summary>What was drawn, and how well. The distance is a share of its size.</summary>
public readonly record struct DrawnGesture(GestureSpline Template, float MatchDistance, float MatchScore, float ElapsedTime);
