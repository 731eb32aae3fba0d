namespace Ostrelle.Game;

/// <summary>Why a shot ended as it did.</summary>
public enum ShotEnd
{
    Goal, Saved, Blocked, Post, Over, Wide, Short,
}
