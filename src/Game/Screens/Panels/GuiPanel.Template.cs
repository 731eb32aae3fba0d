/*
 * Checks a panel's template for settings that contradict each other and hands a sentence on each
 * to the report callback; nothing is corrected or thrown, so one reading can report several.
 */
namespace Ostrelle.Game;

/// <summary>What a panel's template has to keep to.</summary>
public partial class GuiPanel : ITemplated
{
    public virtual void OnTemplateRead(Action<string> report)
    {
        var tweens = GetAllInChildren<Tween>();
        var (comes, goes) = (tweens.Exists(t => t.Group == inTweenGroup), tweens.Exists(t => t.Group == outTweenGroup));
        if (comes && !goes) report("The panel has in tweens but no out tweens, so it would be animated at its first show only.");
        if (_CanSetToExclusive && isShown) report("An exclusive panel can't be shown from the start: it would count twice.");
        if (_CanSetToExclusive && !_BackButton) report("An exclusive panel needs a _BackButton, or the back key is dead while it is shown.");
        foreach (var clip in GetAllInChildren<Anim3D>().SelectMany(static anim => anim._Anims)) Check(clip, goes, report);
    }

    private void Check(AnimBase clip, bool hasOutTweens, Action<string> report)
    {
        // An In clip is held to _InAnimName and an Out clip to _OutAnimName, which default to
        // Anim3D.InAnim and Anim3D.OutAnim. A clip of another category is compared with its own
        // name only.
        var wanted = clip._Category switch { AnimBase.Category.In => _InAnimName, AnimBase.Category.Out => _OutAnimName, _ => clip._Name };
        if (!clip.IsNamed(wanted)) report($"The clip '{clip._Name}' has to be called '{wanted}', or the panel waits for it for ever.");
        if (clip._Category == AnimBase.Category.Out && hasOutTweens && _DestroyOnHide)
            report("The panel is destroyed when its out tweens end, so its Out clips would be cut off.");
    }
}
