/*
 * Shows a card's amount and picture, plays its hit clip and starts the joker tutorial where it is
 * due. RunThrough spins through other pictures and calls back when the flipper has stopped. Both
 * share mIsShowing3DText: Show3DText sets it, Reveal reads it to decide whether the text comes
 * back, and Hide3DText, called by Init, clears it for the next use.
 */
using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The items of the free-kick side game are cards that show what they hold when they are hit.</summary>
public partial class Collectibles
{
    private const string HitClip = "Hit";
    private const float RunTime = 0.45f;

    [Optional] public TextMesh _TextMesh;
    [Optional] public MeshRenderer _MeshRenderer;
    public int _FontSize = 200;
    public int _JokerFontSize = 120;

    private bool mIsShowing3DText;

    public void Show3DText(int inQuantity, Texture inTexture, bool inPlayHit)
    {
        // Once shown, a card ignores further calls until Hide3DText has run.
        if (!_TextMesh || !_MeshRenderer || mIsShowing3DText) return;
        mIsShowing3DText = true;
        ShowPicture(inTexture);
        // A quantity of zero or less marks the joker, which shows a word in its own font size
        // instead of a number.
        _TextMesh.Text = inQuantity <= 0 ? Localization.Get("joker") : Format(inQuantity);
        _TextMesh.FontSize = inQuantity <= 0 ? _JokerFontSize : _FontSize;
        _TextMesh.Object.SetActive(true);
        _MeshRenderer.Object.SetActive(true);
        if (inPlayHit) PlayHit();
    }

    /// <summary>
    /// While it spins the card runs through all that it might hold; what it does hold comes last, with its amount.
    /// </summary>
    public void RunThrough(IEnumerable<Texture> pictures, Action onRevealed)
    {
        if (!_MeshRenderer || _MeshRenderer.Get<RendererMaterialsFlipper>() is not { } flipper)
        {
            // With nothing to spin, the callback still runs, at once, so that the caller can go
            // on.
            onRevealed();
            return;
        }
        // The material borne at this moment is the one to stop on, so Show3DText has to put the
        // card's picture on first.
        var own = _MeshRenderer.SharedMaterial;
        flipper._MatTextureMapping = new() { _Renderer = _MeshRenderer, _Materials = [.. pictures.Select(picture => own.Copy().Set("_MainTex", picture))] };
        flipper.Play();
        Delay(() => flipper.StopAfterSlowingDown(own, null), RunTime);
        StartRoutine(Reveal(flipper, onRevealed));
    }

    public void ShowJokerTutorial() => TutorialManager.StartTutorial("TutorialFKCardJoker");

    private IEnumerator Reveal(RendererMaterialsFlipper flipper, Action onRevealed)
    {
        _TextMesh.Object.SetActive(false);
        yield return Wait.Until(() => !flipper.IsPlaying);
        // The flag is read after the wait, so a card hidden during its spin doesn't get its text
        // back.
        _TextMesh.Object.SetActive(mIsShowing3DText);
        onRevealed();
    }

    private void Hide3DText()
    {
        mIsShowing3DText = false;
        if (_TextMesh) _TextMesh.Object.SetActive(false);
        if (_MeshRenderer) _MeshRenderer.Object.SetActive(false);
    }

    /// <summary>Cards share their materials, so this one takes copies.</summary>
    private void ShowPicture(Texture picture)
    {
        var materials = _MeshRenderer.Materials;
        for (var i = 0; i < materials.Length; i++)
        {
            materials[i] = materials[i].Copy();
            materials[i].MainTexture = picture;
        }
        _MeshRenderer.Materials = materials;
    }

    /// <summary>
    /// Thousands are shortened to at most three decimals: 999 stays "999", 1000 gives "1K" and 1250
    /// gives "1.25K".
    /// </summary>
    private static string Format(int quantity) =>
        quantity < 1000
            ? quantity.ToString(CultureInfo.InvariantCulture)
            : (quantity / 1000m).ToString("0.###", CultureInfo.InvariantCulture) + "K";

    private void PlayHit()
    {
        // Outside card modes the plain clip plays. With cards, either tutorial is enough for it;
        // otherwise "TutHit" plays, and the joker tutorial follows a second later if the card-open
        // step is done.
        var knowsCards = !MatchMode.Current.HasCards
            || FreeKickManager.Knows("TutorialFKCollect")
            || IsStepDone("TutorialFKCardJoker");
        Play(knowsCards ? HitClip : "TutHit");
        if (!knowsCards && IsStepDone("TutorialFKCardOpen")) Delay(ShowJokerTutorial, 1);
    }

    private static bool IsStepDone(string name) => FreeKickManager.Instance && FreeKickManager.Instance.IsFreekickTutorialComplete(name);

    private void Play(string hit)
    {
        var animator = Get<ClipMachine>();
        // The object's own ClipMachine goes first; an Anim3D among the children, even an inactive
        // one, is the fallback.
        if (animator) animator.Set(hit, true);
        else if (GetInChildren<Anim3D>(includeInactive: true) is { } clips) clips.Play(hit);
    }
}
