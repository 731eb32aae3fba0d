namespace Ostrelle.Game;

/// <summary>The expressions of a family of faces: of all whose ids begin alike.</summary>
public sealed class FacialBlendBehaviour
{
    public string _BlendID = "";
    public List<BlendAnimationInfo> _BlendAnimationInfo = [];

    /// <summary>Goes with every movement that has no expression of its own.</summary>
    [Optional] public Clip _AtEase;

    public Clip Find(string bodyClip) => FindOwn(bodyClip) is { } own && own ? own : _AtEase;

    private Clip FindOwn(string bodyClip)
    {
        if (bodyClip.Split('_') is not [var category, var type, ..]) return null;
        return _BlendAnimationInfo.Find(info => category.Contains(info.animationCategory))?._BlendClipInfo.Find(info => info.animationType == type)?.faceAnimation;
    }
}

/// <summary>What goes with the clips of the body whose names begin with a word, as "Win".</summary>
public sealed class BlendAnimationInfo
{
    public string animationCategory = "";
    public List<BlendClipInfo> _BlendClipInfo = [];
}

/// <summary>What goes with the second word of such a name, as "Loop".</summary>
public sealed class BlendClipInfo
{
    public string animationType = "";
    public Clip faceAnimation;
}
