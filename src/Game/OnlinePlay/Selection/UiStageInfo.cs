using System.Globalization;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>An arena's card: its stadium, what a match costs and brings, and the way to the next bag.</summary>
public sealed class UiStageInfo : ZVWidget
{
    /// <summary>The size of a card beside the chosen one.</summary>
    private const float SmallSize = 0.74f;

    /// <summary>What the winner gets; a locked arena tells it too.</summary>
    public List<Label> _Rewards = [];
    public Label _Fee;

    /// <summary>The fee again: only the chosen card has a button to play.</summary>
    public Label _Price;

    /// <summary>Beside both; gone where the match is free.</summary>
    public List<SceneObject> _CashSigns = [];
    public Panel _Invitation;
    public Label _Time;

    /// <summary>How many people are said to be playing there.</summary>
    public Label _PlayerMultValue;
    public Label _Win;
    public Label _Loss;

    /// <summary>What only matches for medals have, in arenas that are open.</summary>
    public List<SceneObject> _DisableGroup = [];

    /// <summary>What can be played for.</summary>
    public SceneObject _MainContainer;

    /// <summary>In place of it: what is missing.</summary>
    public SceneObject _LockedState;
    public Label _MedalsRequired;

    /// <summary>Only the next arena that will open shows how far the player has come, once he has.</summary>
    public ProgressBar _MedalsProgress;
    [Clips("Refuse")] public Anim3D _LockAnim;
    public SceneObject _ComingSoon;

    public UiStageBagProgressScreen _BagProgressTemplate;

    /// <summary>All that is written on the card. In an upright window only the edges of its neighbours are seen: they show their picture alone.</summary>
    public Panel _Words;

    /// <summary>Behind and around the chosen card.</summary>
    public Panel _Glow;
    public SpriteWidget _Frame;

    /// <summary>Lies over the card while it isn't chosen, and so dark at most.</summary>
    public SpriteWidget _Shade;
    public float _Darkness = 0.12f;

    /// <summary>How far the card stands out as the chosen one, from 0 to 1; less than 0 before it is first seen.</summary>
    [Runtime] public float Prominence { get; private set; } = -1;

    /// <summary>By how much its size as the chosen one makes it wider.</summary>
    public float ExtraWidth => (Transform.LocalScale.X - SmallSize) * ((WidgetTransform)Transform).Size.X;

    [Runtime] public Arena pArena { get; private set; }

    /// <param name="isNext">Of those that are locked.</param>
    /// <param name="medals">The total that opens the arena.</param>
    public void SetStageInfo(Arena arena, OnlineMode mode, bool isLocked, bool isNext, int medals)
    {
        var game = mode.Game;
        pArena = arena;
        Object.Name = arena._Name;
        SetText(Localization.Get("arena_" + arena._Name));
        SetTextureFromBundle(arena._IconPath);
        foreach (var reward in _Rewards) reward.Text = Utilities.GetNumInUSFormat(arena._WinnerAmount);
        ShowFee(MatchStake.FeeFor(arena, game));
        _Time.Text = string.Format(Localization.Get("time_seconds"), arena._PlayDuration);
        _Win.Text = MedalSystemManager.GetAmountOnWinForMode(game, arena._Id).ToString("+0", CultureInfo.CurrentCulture);
        _Loss.Text = (-MedalSystemManager.GetAmountOnLoseForMode(game, arena._Id)).ToString(CultureInfo.CurrentCulture);
        _PlayerMultValue.Text = string.Format(Localization.Get("arena_players"), arena._IsAvailableToPlay ? CountPlayers(arena._Id) : 0);
        foreach (var part in _DisableGroup) part.SetActive(mode.IsForMedals && !isLocked);
        _MainContainer.SetActive(!isLocked);
        _LockedState.SetActive(isLocked && arena._IsAvailableToPlay);
        _MedalsProgress.Object.SetActive(isNext && MedalSystemManager.GetPlayersTotalMedals() > 0);
        _ComingSoon.SetActive(!arena._IsAvailableToPlay);
        SetUnlockMedals(medals);
        if (mode.IsForMedals) _BagProgressTemplate.Refresh(mode.State, arena._Id, game);
    }

    /// <summary>Says why the arena can't be played in.</summary>
    public void Refuse()
    {
        _LockAnim.Play("Refuse");
        AudioController.PlaySFX(Sounds.LockedStage);
    }

    /// <summary>The chosen card is larger and brighter than the others.</summary>
    public void StandOut(float prominence)
    {
        var shade = _Darkness * (1 - prominence);
        if (prominence == Prominence && shade == _Shade.Alpha) return;
        Prominence = prominence;
        Transform.LocalScale = new Vector3(SmallSize + (1 - SmallSize) * prominence);
        _Invitation.Alpha = _Glow.Alpha = _Frame.Alpha = prominence;
        _Words.Alpha = Screen.IsWide ? 1 : prominence;
        _Shade.Alpha = shade;
    }

    /// <summary>Two friends who look at once see the same.</summary>
    private static int CountPlayers(int arena) => 50 + (int)((ServerTime.pCurrentTime.Ticks / TimeSpan.TicksPerHour * 31 + arena * 17) % 50);

    private void ShowFee(int fee)
    {
        _Fee.Text = _Price.Text = fee > 0 ? Utilities.GetNumInUSFormat(fee) : Localization.Get("free");
        foreach (var sign in _CashSigns) sign.SetActive(fee > 0);
    }

    private void SetUnlockMedals(int medals)
    {
        var total = MedalSystemManager.GetPlayersTotalMedals();
        _MedalsRequired.Text = string.Format(Localization.Get("win_to_unlock"), Localization.Number(Math.Max(0, medals - total)));
        _MedalsProgress.Value = medals > 0 ? (float)total / medals : 1;
    }
}
