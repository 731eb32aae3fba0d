/*
 * Runs the card side of a shot, from the closed deck to a win or a miss. HandleOnCollectibleReady
 * gathers the cards, and the one that completes the deck starts OpenDeck, which ends the briefing
 * so that flicks can count. HitCard draws the prize only at the hit and leaves it in
 * pCurrentStageData, where JudgeCard reads it to choose what follows. The field deck holds
 * whichever card routine was started last.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>The deck before the goal: it opens, one card is hit, and all show what they held.</summary>
public sealed partial class FreeKickManager
{
    private const int DeckSize = 4;
    private const float BeforeDeck = 0.5f;
    private const float DeckTime = 0.7f;
    private const float BeforeOthers = 2;
    private const float BetweenCards = 0.12f;
    private const float ResultTime = 3;
    private const float MissTime = 1;

    private readonly List<Collectibles> mCollectibles = [];
    private Routine deck;

    /// <summary>What the card holds that was hit in this shot.</summary>
    [Runtime] public MiniGameStageData pCurrentStageData { get; private set; }

    private void OfferCards()
    {
        DressStage();
        _MiniGamePanel.Show(true);
        pFreeKickState = miniGameTime.IsRunning ? FreeKickState.READY : FreeKickState.NONE;
    }

    /// <summary>Every item of a shot is announced. Only cards come as a deck.</summary>
    private void HandleOnCollectibleReady(Collectibles card)
    {
        if (!isVisiting) return;
        card.Object.SetActive(true);
        mCollectibles.Add(card);
        // Only the fourth card sets the deck off, and only during a briefing. A reveal still
        // running from the last hit is stopped first.
        if (!Shots.IsBriefing || mCollectibles.Count != DeckSize) return;
        StopRoutine(deck);
        deck = StartRoutine(OpenDeck());
    }

    /// <summary>
    /// Four cards take 0.5 + 4 × 0.12 + 0.7 = 1.68 seconds before the briefing ends.
    /// </summary>
    private IEnumerator OpenDeck()
    {
        yield return Wait.Seconds(BeforeDeck);
        foreach (var card in mCollectibles)
        {
            Play(card, "Show");
            yield return Wait.Seconds(BetweenCards);
        }
        yield return Wait.Seconds(DeckTime);
        Shots.IsBriefing = false;
        TeachAiming();
    }

    private void HitCard(List<CollectibleRewards> rewards, CollectibleType kind, Vector3 place, SceneObject card)
    {
        mCollected = true;
        var hit = pCurrentStageData = run.Draw(Deck, GetLessons());
        if (hit is not null)
        {
            // Win must come before the lines below, as it raises Stage: the replay limit counts
            // this card, and GetOthers looks one stage back. The first card takes Stage from 0 to
            // 1, and the others are read from stage 0. A joker leaves Stage alone.
            if (!hit.IsJoker) run.Win(hit);
            if (!hit.IsJoker) pCanReplayWithVideoAd = run.Stage < GameDataConfig.GetInt("ReplayMaxRounds", 3) && HasVideo;
            card.GetInChildren<MeshRenderer>().SharedMaterial = set._CollectedMaterial;
            Delay(ShowOpenCardTutorial, 1);
            ShowRewardOnCard(card.Get<Collectibles>(), hit, playHit: true);
            card.Get<Collectibles>().RunThrough(set.Faces, () => Greet(hit));
            deck = StartRoutine(OpenAllCards(mCollectibles.FindAll(other => other && other.Object != card), [.. run.GetOthers(Deck, hit)]));
        }
        if (!Knows("TutorialFKAimCard")) AddToLocalHistory("TutorialFKAimCard");
    }

    /// <summary>The stands learn with the player what he has hit.</summary>
    private static void Greet(MiniGameStageData hit)
    {
        AudioController.PlaySFX(hit.IsJoker ? Sounds.Joker : Sounds.Prize);
        if (!hit.IsJoker) Goal.OnCheer.Raise();
    }

    private void ShowRewardOnCard(Collectibles card, MiniGameStageData entry, bool playHit)
    {
        if (card) card.Show3DText(entry.Reward, set.GetFace(entry), playHit);
    }

    /// <summary>The suspense: only now one learns what else there was.</summary>
    private IEnumerator OpenAllCards(List<Collectibles> others, List<MiniGameStageData> entries)
    {
        yield return Wait.Seconds(BeforeOthers);
        // The shorter list sets the end, since a stage needn't hold as many entries as there are
        // cards left.
        for (var i = 0; i < Math.Min(others.Count, entries.Count); i++)
        {
            ShowRewardOnCard(others[i], entries[i], playHit: false);
            Play(others[i], "Turn");
            yield return Wait.Seconds(BetweenCards);
        }
    }

    private void PlayOnCards(string clip)
    {
        foreach (var card in mCollectibles) Play(card, clip);
    }

    /// <summary>
    /// A card that is gone by now, or has no clips, is passed over, so callers needn't check.
    /// </summary>
    private static void Play(Collectibles card, string clip)
    {
        if (card && card.GetInChildren<Anim3D>(includeInactive: true) is { } clips) clips.Play(clip);
    }

    private void JudgeCard()
    {
        // WinCard and Miss leave NONE at once, so a second call during their delay changes
        // nothing.
        if (mFreeKickState != FreeKickState.NONE || isDecided) return;
        if (pCurrentStageData is { Counts: true } hit)
        {
            if (hit.IsJoker && !IsTeaching("TutorialFKCardJoker")) Miss(ResultTime);
            else if (!hit.IsJoker && !IsTeaching("TutorialFKCardOpen")) WinCard();
        }
        else if (IsTeaching("TutorialFKCardJoker")) { }
        else if (!IsFreekickTutorialComplete("TutorialFKCardOpen") || IsFreekickTutorialComplete("TutorialFKCardWinnings")) Miss(MissTime);
        else Follow(NextShot, MissTime);
    }

    private void WinCard()
    {
        pFreeKickState = FreeKickState.PRE_WON;
        // HitCard has already counted this card: with a length of 5, the fifth win makes Stage 5
        // and the run is COMPLETED.
        Follow(() => pFreeKickState = run.Stage < GetStageLength() ? FreeKickState.WON : FreeKickState.COMPLETED, ResultTime);
    }

    private void Miss(float seconds)
    {
        pFreeKickState = FreeKickState.PRE_MISS;
        Follow(() => pFreeKickState = FreeKickState.MISSED, seconds);
    }

    private void NextShot()
    {
        pCurrentStageData = null;
        HandleOnMiniGameClicked();
        StartShot();
    }
}
