namespace Ostrelle.Game;

/// <summary>An avatar that others may place and move.</summary>
public interface IAligner
{
    /// <summary>Places and moves him for a purpose.</summary>
    void SetPositionMode(PositionMode mode);

    /// <summary>The last purpose; setting it moves nobody.</summary>
    PositionMode pCurrentPositionMode { get; set; }

    void PlayAnimation(string clipName);

    void PlayIdleAnimation();

    void StopAnimation();

    SceneObject pGameObject { get; }
}
