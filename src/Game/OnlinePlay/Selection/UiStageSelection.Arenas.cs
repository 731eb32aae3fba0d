/*
 * Fills a row of cards with the arenas of the chosen kind of match and lets the player enter one.
 * LoadArenas takes the list from lists or loads it, then PopulateStages describes the cards and
 * centres one. From then on OnFrame turns the centred card or the scroll position into each card's
 * prominence, which also steers the light. The bag progress picks from mStages by tier, so the
 * cards must keep the order of the arenas' ids.
 */
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>The arenas: large cards side by side. The chosen one can be played in; in an upright window it is the one in the middle.</summary>
public sealed partial class UiStageSelection
{
    /// <summary>How fast a chosen card grows.</summary>
    private const float Growth = 12;

    public UiStageInfo _StageTemplate;
    public ScrollView _ScrollView;
    public Grid _Grid;

    /// <summary>Shines behind the chosen arena, in its colour.</summary>
    public SpriteWidget _Light;

    private readonly Dictionary<string, ZVMatchArenaSettings> lists = [];
    private readonly List<UiStageInfo> mStages = [];

    /// <summary>Where the player has played last: there he begins the next time.</summary>
    private readonly Dictionary<GameType, int> played = [];

    private CenterOnChild cards;

    /// <summary>
    /// A first press only centres the card; a press on the centred one refuses, plays or offers
    /// cash, and the lock is checked before the money.
    /// </summary>
    public void OnSelectingMode(SceneObject pressed)
    {
        if (!isShown || isBagShowing) return;
        var card = pressed.Get<UiStageInfo>();
        if (cards.Centered != pressed) cards.CenterOn(pressed);
        else if (IsTierLocked(card.pArena)) card.Refuse();
        else if (UserData.pInstance.SoftCurrency >= MatchStake.FeeFor(card.pArena, Choice.Game)) Play(card.pArena);
        else
        {
            KOTournamentManager.CurrentTier = -1;
            UiPurchase.SendForMore(Money.Cash, MatchStake.FeeFor(card.pArena, Choice.Game));
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        cards = _Grid.Get<CenterOnChild>();
        _StageTemplate.Object.SetActive(false);
        Localization.Changed.Add(this, ShowTexts);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        foreach (var card in mStages)
        {
            card.StandOut(Screen.IsWide ? GrowWhenChosen(card) : NearnessToMiddle(card));
            // A card at 0 leaves the light alone and one at 1 takes it over fully.
            _Light.Color = Color.Lerp(_Light.Color, card.pArena._NormalColor, card.Prominence);
            var place = _Light.Transform.Position;
            _Light.Transform.Position = place with { X = Maths.Lerp(place.X, card.Transform.Position.X, card.Prominence) };
        }
        if (Screen.IsWide) MakeRoom();
    }

    /// <summary>A card that grows pushes its neighbours aside, so all stay equally far apart.</summary>
    private void MakeRoom()
    {
        // Starting half of the extra width to the left keeps a single grown card in its place:
        // with cells of 100 and 26 extra on the second of three, the cards lie at -13, 100 and
        // 213.
        var x = 0f;
        foreach (var card in mStages) x -= card.ExtraWidth / 2;
        foreach (var card in mStages)
        {
            card.Transform.LocalPosition = card.Transform.LocalPosition with { X = x + card.ExtraWidth / 2 };
            x += card.ExtraWidth + _Grid.CellWidth;
        }
    }

    private float NearnessToMiddle(UiStageInfo card) =>
        Math.Max(0, 1 - Math.Abs(_ScrollView.Transform.ToLocal(card.Transform.Position).X) / _Grid.CellWidth);

    private float GrowWhenChosen(UiStageInfo card)
    {
        var goal = cards.Centered == card.Object ? 1 : 0;
        var rest = goal - card.Prominence;
        // A card not seen before jumps to its goal. Others cover the same share of the rest in
        // equal time at any frame rate, about 18% in 1/60 s, and the last 0.002 at once, or they
        // would never arrive.
        return card.Prominence < 0 || Math.Abs(rest) < 0.002f ? goal : card.Prominence + rest * (1 - MathF.Exp(-Growth * Clock.RealDelta));
    }

    private void Play(Arena arena)
    {
        played[Choice.Game] = arena._Id;
        isFirstLook = false;
        // Counted before the match, so that a different number on the return shows a win.
        RememberWins(arena._Id);
        Hide(true);
        TriggerOnStageSelectionEvent(arena);
    }

    private void LoadArenas()
    {
        var path = Choice.Arenas;
        if (lists.TryGetValue(path, out var known))
        {
            PopulateStages(known._Arena);
            return;
        }
        UiLoadingCursor.Show(true);
        ResourceManager.Load<ZVMatchArenaSettings>(path, list =>
        {
            UiLoadingCursor.Show(false);
            if (!list) ZVDebug.LogError("Failed to load the setting" + path);
            else if (this)
            {
                lists[path] = list;
                // The player may have turned to another kind while this list loaded; then it is
                // only kept.
                if (path == Choice.Arenas) PopulateStages(list._Arena);
            }
        });
    }

    private void PopulateStages(Arena[] arenas)
    {
        while (mStages.Count < arenas.Length) mStages.Add(Utilities.AddChild(_Grid.Object, _StageTemplate.Object).Get<UiStageInfo>());
        // Surplus cards from a longer list are switched off and kept for later.
        for (var i = 0; i < mStages.Count; i++) mStages[i].Object.SetActive(i < arenas.Length);
        Describe(arenas);
        _Grid.Reposition();
        cards.CenterOn(mStages[FindFirst(arenas)].Object);
        cards.Recenter();
    }

    private void Describe(Arena[] arenas)
    {
        var next = Array.FindIndex(arenas, IsTierLocked);
        for (var i = 0; i < arenas.Length; i++) mStages[i].SetStageInfo(arenas[i], Choice, IsTierLocked(arenas[i]), i == next, MedalsFor(arenas[i]));
    }

    /// <summary>Where the player has been, or the dearest arena that doesn't take all that he has.</summary>
    private int FindFirst(Arena[] arenas)
    {
        if (!BasicsTutorialFlowManager.IsFirstMatchOver) return 0;
        if (played.TryGetValue(Choice.Game, out var last)) return last;
        var cash = UserData.pInstance.SoftCurrency;
        // With bets of 100, 500 and 1000, all open, 500 in cash leads to the first arena, as
        // something must be left over. With less than 100 the last open arena is taken.
        return Math.Max(0, Array.FindLastIndex(arenas, arena => !IsTierLocked(arena) && (cash > arena._BetAmount || cash < arenas[0]._BetAmount)));
    }

    /// <summary>
    /// An arena that isn't available stays locked even when the override lifts the need for medals.
    /// </summary>
    private bool IsTierLocked(Arena arena) =>
        !arena._IsAvailableToPlay || (!MedalSystemManager._OverrideMedalsCountForTiers && MedalSystemManager.GetPlayersTotalMedals() < MedalsFor(arena));

    private int MedalsFor(Arena arena) => MedalSystemManager.GetTotalAmountToUnlockTier(arena._Id, Choice.Game);
}
