using System.Globalization;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>An arena's card: its stadium, what a match costs and brings, and the way to the next bag.</summary>
public sealed class UiStageInfo : ZVWidget
{
    /// <summary>The size of a card beside the one in the middle.</summary>
    private const float SmallSize = 0.86f;
    private const float Shade = 0.55f;

    public Label _Reward;
    public Label _Fee;
    public Label _Time;

    /// <summary>How many people are said to be playing there.</summary>
    public Label _PlayerMultValue;
    public Label _Win;
    public Label _Loss;

    /// <summary>What only matches for medals have.</summary>
    public List<SceneObject> _DisableGroup = [];

    /// <summary>What can be played for.</summary>
    public SceneObject _MainContainer;

    /// <summary>In place of it: what is missing.</summary>
    public SceneObject _LockedState;
    public Label _MedalsRequired;
    public ProgressBar _MedalsProgress;
    [Clips("Refuse")] public Anim3D _LockAnim;
    public SceneObject _ComingSoon;

    public UiStageBagProgressScreen _BagProgressTemplate;

    /// <summary>Lies over the card while it isn't in the middle.</summary>
    public SpriteWidget _Shade;

    private float closeness = -1;

    [Runtime] public Arena pArena { get; private set; }

    /// <param name="medals">The total that opens the arena.</param>
    public void SetStageInfo(Arena arena, GameChoice choice, bool isLocked, int medals)
    {
        var game = choice.Game;
        pArena = arena;
        Object.Name = arena._Name;
        SetText(Localization.Get("arena_" + arena._Name));
        SetTextureFromBundle(arena._IconPath);
        _Reward.Text = Utilities.GetNumInUSFormat(arena._WinnerAmount);
        _Fee.Text = Utilities.GetNumInUSFormat(arena._BetAmount);
        _Time.Text = arena._PlayDuration.ToString(CultureInfo.CurrentCulture);
        _Win.Text = MedalSystemManager.GetAmountOnWinForMode(game, arena._Id).ToString("+0", CultureInfo.CurrentCulture);
        _Loss.Text = (-MedalSystemManager.GetAmountOnLoseForMode(game, arena._Id)).ToString(CultureInfo.CurrentCulture);
        _PlayerMultValue.Text = arena._IsAvailableToPlay ? $"{Chance.Range(50, 100)}" : "0";
        foreach (var part in _DisableGroup) part.SetActive(game != GameType.WithFriends);
        _MainContainer.SetActive(!isLocked);
        _LockedState.SetActive(isLocked && arena._IsAvailableToPlay);
        _ComingSoon.SetActive(!arena._IsAvailableToPlay);
        SetUnlockMedals(medals);
        if (game != GameType.WithFriends) _BagProgressTemplate.Refresh(choice.State, arena._Id, game);
    }

    /// <summary>Says why the arena can't be played in.</summary>
    public void Refuse()
    {
        _LockAnim.Play("Refuse");
        AudioController.PlaySFX("Stage_Locked");
    }

    /// <summary>The nearer the middle of the list, the larger and brighter.</summary>
    /// <param name="reach">The way to the neighbour's place.</param>
    /// <returns>How near, from 0 to 1.</returns>
    public float StandIn(ScrollView list, float reach)
    {
        var now = Math.Max(0, 1 - Math.Abs(list.Transform.ToLocal(Transform.Position).X) / reach);
        if (now == closeness) return now;
        closeness = now;
        Transform.LocalScale = new Vector3(SmallSize + (1 - SmallSize) * now);
        _Shade.Alpha = Shade * (1 - now);
        return now;
    }

    private void SetUnlockMedals(int medals)
    {
        var total = MedalSystemManager.GetPlayersTotalMedals();
        _MedalsRequired.Text = $"{total}/{medals}";
        _MedalsProgress.Value = medals > 0 ? (float)total / medals : 1;
    }
}
