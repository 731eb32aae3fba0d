using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The tile of a level: its number, a lock or a ball, the balls that it has brought, and the way to the next one.</summary>
public sealed class MapSlot : MapClickableItem
{
    /// <summary>How a tile comes in when the player comes from the menu, and otherwise.</summary>
    public const string InClip = "InAnim";
    public const string StillClip = "Freeze";

    private const int Balls = 3;

    /// <summary>Where the stars stand, to both sides of the middle, when there are two or three.</summary>
    private static readonly float[] starSides = [0, 0, 2, 2.5f];

    /// <summary>Raised with the level.</summary>
    public readonly Signal<int> OnMatchSlotPressed = new();

    public TextMesh _LevelNumber;

    /// <summary>The pieces of the path to the next tile.</summary>
    public SceneObject _ConnectorGroup;
    public ClipMachine _Animator;

    /// <summary>Seconds from a tap to the level's screen, in which the tile gives way.</summary>
    public float _ClickDelay = 0.3f;

    public SceneObject _LockItem;
    public List<MapStar> _MapStars = [];
    public SceneObject _Ball;
    public MeshRenderer _Base;
    public Color _ActiveColor = Color.White;
    public Color _LockedColor = Color.Parse("#FF0000");
    public Color _UnlockedColor = Color.Parse("#00FF00");

    private int m_index;
    private bool mBagAvailable;
    private bool mCurrentLevelStanding;
    private int mStartSoundCount;

    public int pIndex => m_index;

    /// <summary>The player stands here.</summary>
    public bool pCurrentLevelStanding => mCurrentLevelStanding;

    public bool pLocked => IsAhead(m_index) && !mCurrentLevelStanding;

    /// <summary>What the player has reached in the level.</summary>
    public MatchInfo Info => StageManager.GetMatchInfo(m_index);

    internal bool HasAllBalls => EarnedBalls == Balls;

    private int EarnedBalls => Info.matchBalls?.Take(Balls).Count(static ball => ball) ?? 0;

    /// <param name="nextNode">Where the next tile of the city stands, if there is one.</param>
    public void Init(int levelNumber, Transform nextNode, bool isBagAvailable)
    {
        (m_index, mBagAvailable) = (levelNumber, isBagAvailable);
        _LevelNumber.Text = (levelNumber + 1).ToString(CultureInfo.InvariantCulture);
        if (nextNode) _ConnectorGroup.Transform.LookAt(nextNode.Position);
        else _ConnectorGroup.SetActive(false);
        UpdateUI();
    }

    public void UpdateUI()
    {
        Object.SetActive(true);
        var isLocked = pLocked;
        _LockItem.SetActive(isLocked && !mBagAvailable);
        _Ball.SetActive(!isLocked && !mBagAvailable);
        var map = CareerMap.pInstance;
        Paint(Object, isLocked ? map._ActiveMaterial : map._InactiveMaterial, isLocked ? map._InactiveMaterial : map._ActiveMaterial);
        if (!isLocked && mCurrentLevelStanding) Paint(_ConnectorGroup, map._ActiveMaterial, map._InactiveMaterial);
        ShowStars(isLocked || (mCurrentLevelStanding && CareerMap.IsLevelUnlocked(m_index)) ? 0 : EarnedBalls);
        _Base.Material.Set("_Color", mCurrentLevelStanding ? _ActiveColor : m_index <= CareerMap.NextLevel ? _UnlockedColor : _LockedColor);
    }

    /// <summary>The player has come here.</summary>
    /// <param name="showEffects">The lock springs off before his eyes.</param>
    public void SetCurrentLevelStanding(bool showEffects)
    {
        var opens = showEffects && _LockItem.Active;
        Stand(true, "Active");
        _LockItem.SetActive(opens);
        UIPlayerAvatar.SetSlot(this, show: true);
    }

    public void LevelCompleted() => Stand(false, "StarOn");

    /// <summary>The player has gone without winning the level.</summary>
    public void ResetCurrentStanding() => Stand(false, "Idle");

    public void SetStarsStatus(bool status)
    {
        foreach (var star in _MapStars) star._Object.SetActive(status);
    }

    public void PlayAnimation(string trigger)
    {
        if (_Animator) _Animator.Trigger(trigger);
    }

    /// <summary>Called by the clip of the stars, for each of them.</summary>
    public void PlayStarSound()
    {
        if (mStartSoundCount < _MapStars.Count && _MapStars[mStartSoundCount]._Object.Active) AudioController.PlaySFX(Sounds.StarPing);
        mStartSoundCount++;
    }

    /// <summary>A tap. The level opens as soon as the tile has been seen to give way.</summary>
    public void OnSlotClick()
    {
        if (pLocked || !OnMatchSlotPressed.HasSubscribers || GuiPanel._ExclusiveCount > 0)
        {
            Note(pLocked, OnMatchSlotPressed.HasSubscribers);
            PlayAnimation("LockClicked");
            AudioController.PlaySFX(Sounds.LockedStage);
            return;
        }
        PlayAnimation("UnlockClicked");
        CareerMapPanel.pShowPreLevelUI = true;
        UiLoadingCursor.Show(true, this);
        StartRoutine(Press());
    }

    /// <summary>Shows the first moment of a clip and waits.</summary>
    internal void Freeze(string clip)
    {
        _Animator.Play(clip);
        _Animator.Speed = 0;
    }

    internal void Thaw(string clip)
    {
        _Animator.Play(clip);
        _Animator.Speed = 1;
    }

    internal void Wave()
    {
        var isComing = (_Animator.IsIn(InClip) || _Animator.IsIn(StillClip)) && _Animator.NormalizedTime < 1;
        if (!isComing) PlayAnimation("Wave");
    }

    protected override void OnWake() => OnItemClicked.Add(_ => OnSlotClick());

    private void Stand(bool stands, string trigger)
    {
        mCurrentLevelStanding = stands;
        UpdateUI();
        PlayAnimation(trigger);
    }

    private static void Paint(SceneObject part, Material from, Material to)
    {
        foreach (var renderer in part.GetAllInChildren<MeshRenderer>(includeInactive: true))
            if (renderer.SharedMaterial is { } material && material.Name == from.Name) renderer.SharedMaterial = to;
    }

    /// <summary>One stands in the middle, two beside it, three make a row.</summary>
    private void ShowStars(int count)
    {
        for (var i = 0; i < Balls; i++)
        {
            var star = _MapStars[i]._Object;
            star.SetActive(i == 0 ? count is 1 or 3 : count >= 2);
            if (i > 0 && count >= 2) star.Transform.LocalPosition = star.Transform.LocalPosition with { X = i == 1 ? starSides[count] : -starSides[count] };
        }
    }

    /// <summary>It doesn't lead anywhere any more once the map has been left.</summary>
    private IEnumerator Press()
    {
        yield return Wait.Seconds(_ClickDelay);
        UiLoadingCursor.Show(false, this);
        OnMatchSlotPressed.Raise(m_index);
        if (mCurrentLevelStanding) PlayAnimation("Active");
    }
}

/// <summary>One of the balls that a level has brought, as a star over its tile.</summary>
public sealed class MapStar
{
    public SceneObject _Object;
}
