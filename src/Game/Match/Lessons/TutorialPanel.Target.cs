namespace Ostrelle.Game;

/// <summary>The light around what a lesson wants pressed. Touches get through there and nowhere else.</summary>
public sealed partial class TutorialPanel
{
    /// <summary>The size of the light in the masks' pictures.</summary>
    private const float LightSize = 240;

    /// <summary>Around the target.</summary>
    private const float Margin = 44;

    /// <summary>What is so much longer in one direction is no good in a circle.</summary>
    private const float LongestForCircle = 1.5f;

    private const float WordsFromMiddle = 380;

    /// <summary>Seconds for which what is to be pressed may be gone, as while a screen comes in.</summary>
    private const float Patience = 2;

    /// <summary>Leaves room for the arrow.</summary>
    private const float WordsFromTarget = 460;

    private const float PraiseTime = 0.9f;
    private const float PraiseFlight = 100;

    /// <summary>So long a word stays where the press has opened something over its place.</summary>
    private const float Glance = 0.3f;

    private static readonly string[] praise = ["NICE!", "GREAT!", "PERFECT", "AWESOME"];

    /// <summary>Half the size of the longest word.</summary>
    private static readonly Vector2 praiseMargin = new(250, 50);

    public SceneObject _CircularMasking;
    public SceneObject _SquareMasking;

    /// <summary>How large a thing on the pitch is taken to be.</summary>
    private static readonly Vector3 thingSize = new(130, 130, 0);

    private float mTargetSeenAt;

    /// <summary>Where the player was told. What is gone doesn't come back once he is elsewhere.</summary>
    private GraskFiniteState begunIn;

    /// <summary>The panel on which the player was told what to press: his press may open another one before he is praised.</summary>
    private GuiPanel toldOn;
    private GuiPanel praisedOn;
    private float praisedAt;

    private int feedbackCount;

    /// <summary>Pointed at where there is nothing to press.</summary>
    private SceneObject subject;

    /// <summary>On the other half of the screen than the target, unless the lesson has a place for them.</summary>
    private Vector3 PlaceOfWords => _tutorial._MiniWindowPosition != Vector3.Zero || !_tutorial.target
        ? _tutorial._MiniWindowPosition + new Vector3(0, (int)_tutorial.screenPos, 0)
        : PlaceBeside(Area.Place, Area.Size / 2)
        ?? new Vector3(0, Area.Place.Y > 0 ? MathF.Min(-WordsFromMiddle, Area.Place.Y - WordsFromTarget) : MathF.Max(WordsFromMiddle, Area.Place.Y + WordsFromTarget), 0);

    /// <summary>The middle and the size of what is to be pressed, also where its list or panel is scaled.</summary>
    private (Vector3 Place, Vector3 Size) Area
    {
        get
        {
            var (target, screen) = (_tutorial.target, _CircularMasking.Transform.Parent);
            var place = screen.ToLocal(target.Transform.ToWorld(target.Center)) with { Z = 0 };
            return (place, (screen.ToLocal(target.Transform.ToWorld(target.Center + target.Size / 2)) - place) * 2);
        }
    }

    /// <summary>The panel that the player sees in front, without this one.</summary>
    private GuiPanel Front => activePanels.FindLast(static panel => panel is not TutorialPanel);

    private static GraskFiniteState Whereabouts => GraskFSM.pInstance ? GraskFSM.pInstance.current : null;

    /// <summary>The player has pressed something else where that is allowed, or a button that the lesson only speaks of.</summary>
    private bool IsPassedOver =>
        Input.WentDown && WidgetCamera.Selected is { } pressed && (subject ? pressed == subject : _tutorial._IsOpen && !(_tutorial.target && pressed == _tutorial.target.Object));

    private bool IsRound =>
        _tutorial._MaskType == Tutorial.MaskType.Circle && _tutorial.target.Size is var size
        && MathF.Max(size.X, size.Y) < MathF.Min(size.X, size.Y) * LongestForCircle;

    /// <summary>In a wide window, on the side where there is more room; none where there isn't enough.</summary>
    private Vector3? PlaceBeside(Vector3 target, Vector3 half)
    {
        var room = HalfScreen - wideWords;
        var x = target.X - MathF.CopySign(half.X + Margin + wideWords.X, target.X);
        return Screen.IsWide && MathF.Abs(x) <= room.X ? new Vector3(x, Math.Clamp(target.Y, -room.Y, room.Y), 0) : null;
    }

    /// <summary>A word of praise for whoever has pressed what he was to press.</summary>
    private void PlayFeedbackAnimation()
    {
        var (place, size) = Area;
        var edge = HalfScreen - praiseMargin;
        // What lies high on the screen is praised from below.
        var rise = size.Y / 2 + Margin;
        place.Y += place.Y + rise + PraiseFlight > edge.Y ? -rise - PraiseFlight : rise;
        place.X = Math.Clamp(place.X, -edge.X, edge.X);
        feedbackLabel.Text = Localization.Get(praise[feedbackCount]);
        feedbackCount = (feedbackCount + 1) % praise.Length;
        (praisedOn, praisedAt) = (toldOn, Clock.RealTime);
        feedbackLabel.Object.SetActive(true);
        feedbackLabel.Alpha = 1;
        feedbackLabel.Transform.LocalPosition = place;
        MoveTween.Begin(feedbackLabel.Object, PraiseTime, place + new Vector3(0, PraiseFlight, 0));
        FadeTween.Begin(feedbackLabel.Object, PraiseTime, 0).Finished.AddForNext(_ => OnPraised());
    }

    private void OnPraised()
    {
        feedbackLabel.Object.SetActive(false);
        if (!IsNeeded && !_MiniInstructionsWindow.Object.Active) Hide(true);
    }

    private void ShowTarget()
    {
        HideTarget();
        var isDark = _tutorial.blocksInput || (_tutorial.target && !_tutorial._IsOpen);
        inputBlocker.SetActive(isDark);
        inputBlocker.Get<Shade>().Opening = _tutorial.target;
        mTargetSeenAt = Clock.RealTime;
        begunIn = Whereabouts;
        subject = _tutorial.target ? null : _tutorial.Subject ? _tutorial.Subject : LessonSubject.Of(_tutorial);
        _BkgColliderObject.Get<Shade>().Opening = subject ? subject.Get<BoxCollider>() : null;
        if (!_tutorial.target && !subject) return;
        if (isDark)
        {
            var mask = IsRound ? _CircularMasking : _SquareMasking;
            mask.SetActive(true);
            mask.Get<Panel>().Alpha = _tutorial._Darkness;
        }
        _SquareFrame.Object.SetActive(subject || !isDark || !IsRound || _tutorial._Darkness < 1);
        _ArrowAnim.Object.SetActive(true);
        _ArrowAnim.PlayDefaultAnim();
        FollowTarget();
    }

    private void HideTarget()
    {
        subject = null;
        inputBlocker.SetActive(false);
        _CircularMasking.SetActive(false);
        _SquareMasking.SetActive(false);
        _SquareFrame.Object.SetActive(false);
        _ArrowAnim.Object.SetActive(false);
    }

    private void FollowTarget()
    {
        if (subject)
        {
            FollowSubject();
            return;
        }
        if (_tutorial.target is not { } target) return;
        if (target && target.IsOn) (mTargetSeenAt, toldOn) = (Clock.RealTime, Front);
        else
        {
            if (Clock.RealTime - mTargetSeenAt > Patience || begunIn != Whereabouts) TutorialManager.Leave();
            return;
        }
        // The player may have been turning over a list when the lesson began, and can't any more.
        if (target.GetInParents<ScrollView>() is { } list) list.Reveal(target.Object);
        var (place, size) = Area;
        var light = (IsRound ? new Vector3(MathF.Max(size.X, size.Y)) : size) + new Vector3(Margin);
        // The dark round it grows and shrinks with it, and cards come in from nothing.
        light = Vector3.Max(light, new Vector3(LightSize / 2));
        foreach (var mask in (ReadOnlySpan<SceneObject>)[_CircularMasking, _SquareMasking])
        {
            mask.Transform.LocalPosition = place + _tutorial._MaskPos;
            mask.Transform.LocalScale = (light / LightSize * _tutorial._MaskScale) with { Z = 1 };
        }
        Frame(place, light);
        PointAt(place, light);
        // Menus still slide in when their lessons begin.
        PlaceWords();
    }

    private void FollowSubject()
    {
        if (!subject.Active)
        {
            HideTarget();
            return;
        }
        var screen = _CircularMasking.Transform.Parent;
        var (place, size) = subject.Transform is WidgetTransform { WorldBounds: var bounds }
            ? (screen.ToLocal(bounds.Center), screen.ToLocal(bounds.Max) - screen.ToLocal(bounds.Min))
            : (screen.ToLocal(UITransformTracking.PlaceOver(subject.Transform.Position)), thingSize);
        place.Z = 0;
        // Its neighbours stand too close for more room.
        Frame(place, size);
        PointAt(place, size + new Vector3(Margin));
    }
}
