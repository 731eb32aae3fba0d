namespace Ostrelle.Game;

/// <summary>A lesson: a text, and perhaps something that the player has to touch. Its object's name is its id.</summary>
public sealed class Tutorial : Component
{
    /// <summary>Where the window with the text stands; the numbers are its height on the screen.</summary>
    public enum ScreenPos
    {
        LOW = -245, MIDDLE = 0, HIGH = 354,
    }

    public enum MaskType
    {
        Circle, Square,
    }

    /// <summary>What the player has to press.</summary>
    [Optional] public BoxCollider target;

    /// <summary>What it speaks of without wanting it pressed: set by whoever starts it.</summary>
    [Runtime] public SceneObject Subject { get; set; }

    /// <summary>A key of the texts; empty for none.</summary>
    public string instructions = "";

    /// <summary>Follows when this one has been finished.</summary>
    [Optional] public Tutorial nextTutorial;

    /// <summary>Real seconds after which the lesson ends by itself; below 0 a tap ends it, 0 leaves it to others.</summary>
    public float time;

    /// <summary>Shown as long as the lesson runs.</summary>
    [Optional] public SceneObject overlay;
    [Optional] public SceneObject overlay2;

    public ScreenPos screenPos;

    /// <summary>What the light around the target looks like.</summary>
    public MaskType _MaskType;

    /// <summary>Never counts as learnt.</summary>
    public bool isRepeatable;

    public bool blocksInput;

    /// <summary>How dark all else is while something is to be pressed. What a lesson praises must stay in the light.</summary>
    public float _Darkness = 1;

    /// <summary>Nothing is dark: all else can be pressed as well, and does its own job. The lesson is over then.</summary>
    public bool _IsOpen;

    /// <summary>A tap beside the target leaves the lesson for another time.</summary>
    public bool _Skippable;

    /// <summary>The side of the target where the arrow covers nothing, as 1,0,0 for the right. Without one it stands towards the screen's middle.</summary>
    public Vector3 _ArrowSide;

    public Vector3 _ArrowPos;
    public Vector3 _ArrowRotation;
    public Vector3 _MaskPos;
    public Vector3 _MaskScale = Vector3.One;
    public Vector3 _MiniWindowPosition;

    public string Instructions
    {
        get => instructions;
        set => instructions = value;
    }

    /// <summary>Finished or skipped since the game was started.</summary>
    [Runtime] public bool pPlayed { get; internal set; }
}
