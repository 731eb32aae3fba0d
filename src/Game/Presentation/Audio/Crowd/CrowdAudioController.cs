using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The sound of a match's stadium: the murmur of the stands, the song, claps and horns now and then, the announcer, and
/// the groan after a miss.
/// </summary>
public sealed partial class CrowdAudioController : BaseBehaviour
{
    private const string DroneCategory = "Enviormental";
    private const string SongCategory = "MatchLogic";
    private const string EffectCategory = "SFX";

    /// <summary>How often in a hundred times the announcer says something about a shot that is nothing special.</summary>
    private const int Talkativeness = 60;

    /// <summary>So many seconds after a change of loyalty the stands fall silent.</summary>
    private const float CallsDuration = 120;

    /// <summary>Whoever leaves the stadium hears it fade.</summary>
    private const float FadingTime = 1;

    /// <summary>A refrain goes on from its intro at full strength, and may take its time only from then on.</summary>
    private const float TakeOverTime = 0.2f;

    /// <summary>Songs that begin once, each with what is sung from then on.</summary>
    private static readonly Dictionary<string, string> refrains = new()
    {
        ["Pitch1Intro"] = "Pitch1Loop", ["Pitch2Intro"] = "Pitch2Loop", ["Pitch3Intro"] = "Pitch3Loop", ["Pitch4Intro"] = "Pitch4Loop",
    };

    /// <summary>The murmur's volume without and with all excitement. It begins at 1, and a goal must not hush it.</summary>
    public float minCrowdVolume = 1;
    public float maxCrowdVolume = 1.4f;

    [Optional] public CrowdManager crowdManager;

    public List<string> succesfulGoalSounds =
    [
        "VO_Terrific_Goal_4", "VO_Beautiful_7", "VO_Fantastic_7", "VO_Goal_3", "VO_Goal_14", "VO_Great_Shot_5", "VO_Great_Tekkers_4",
        "VO_Nice_Shot_2", "VO_Tekkers_6", "VO_Unbelievable_5", "VO_Unbelievable_Shot_6",
    ];

    public List<string> missGoalSounds = ["VO_Ouch_1", "VO_Missed_It_1", "VO_So_Close_6"];

    /// <summary>Seconds in which the murmur follows the excitement.</summary>
    public float defaultScaleTime = 1;

    /// <summary>The longest wait between two calls, without and with all loyalty.</summary>
    public float loyaltyMaxWaitTime = 45;
    public float loyaltyMinWaitTime = 3;

    private readonly List<string> mSuccesfulGoalSoundList = [];
    private readonly List<string> mMissGoalSoundList = [];

    /// <summary>Calls and groans with what they play: the pool gives their sources to others later.</summary>
    private readonly List<(SoundSource Source, SoundClip Clip)> oneOffSounds = [];

    private StadiumSounds sounds = StadiumSounds.Of(Stage.Career);
    private PlaceSound place;
    private SoundSource lowDroneObject;
    private SoundSource highDroneObject;
    private SoundSource song;
    private int mAddGoalIndex;
    private int mMissGoalIndex;
    private Routine calls;
    private Routine droneGlide;

    private bool IsSinging =>
        AudioController.IsPlayingMusic(sounds.Song) || refrains.TryGetValue(sounds.Song, out var refrain) && AudioController.IsPlayingMusic(refrain);

    private static bool IsCommented => !PowerupManager.PowerupIsActive(PowerupType.BonusShot) && MatchMode.Current.CountsGoals;

    public void Initialize(MatchData match)
    {
        oneOffSounds.Clear();
        Utilities.ShuffleList(mSuccesfulGoalSoundList);
        Utilities.ShuffleList(mMissGoalSoundList);
        sounds = StadiumSounds.Of(match.stage);
        KOTournamentManager.OnLocalMatchEnded.AddOnce(HandleOnMatchEnded);
        SinglePlayerLogic.OnSinglePlayerMatchEnded.AddOnce(HandleOnMatchEnded);
        if (crowdManager)
        {
            crowdManager.OnExcitementUpdate.AddOnce(HandleOnExcitementUpdate);
            crowdManager.OnLoyaltyUpdate.AddOnce(HandleOnLoyaltyUpdate);
        }
        HandleOnLoyaltyUpdate(crowdManager ? crowdManager.Loyalty : 0);
        if (!AudioController.IsPlayingSound(sounds.High)) StartDrones();
        if (!IsSinging) song = AudioController.PlayMusic(sounds.Song, SongCategory, loop: !refrains.ContainsKey(sounds.Song), glide: FadingTime);
    }

    /// <summary>Silence, of all effects: the match is gone.</summary>
    public void DeInit()
    {
        Silence(false);
        AudioController.Stop(lowDroneObject);
        AudioController.Stop(highDroneObject);
        AudioController.StopCategory(SongCategory);
        AudioController.StopCategory(EffectCategory);
        AudioController.StopCategory(DroneCategory);
        lowDroneObject = highDroneObject = song = null;
        StopAllRoutines();
        HandleOnMatchEnded();
        if (!crowdManager) return;
        crowdManager.OnExcitementUpdate.Remove(HandleOnExcitementUpdate);
        crowdManager.OnLoyaltyUpdate.Remove(HandleOnLoyaltyUpdate);
    }

    /// <param name="isStreak">So many goals in a row that it must be said.</param>
    public void AddGoal(bool isStreak)
    {
        if (!IsCommented) return;
        AudioController.PlayVO(mSuccesfulGoalSoundList[mAddGoalIndex], isStreak ? 100 : Talkativeness);
        mAddGoalIndex = (mAddGoalIndex + 1) % mSuccesfulGoalSoundList.Count;
    }

    public void AddMiss()
    {
        if (!IsCommented) return;
        var isSaid = (bool)AudioController.PlayVO(mMissGoalSoundList[mMissGoalIndex], Talkativeness);
        var isLast = mMissGoalIndex == mMissGoalSoundList.Count - 1;
        if (isSaid || isLast) mMissGoalIndex = isLast ? 0 : mMissGoalIndex + 1;
        PlayOnce(sounds.Groan);
    }

    /// <summary>A shot is taken again.</summary>
    public void DoRewind() => PlayOnce(sounds.Mulligan);

    protected override void OnWake()
    {
        mSuccesfulGoalSoundList.AddRange(succesfulGoalSounds);
        mMissGoalSoundList.AddRange(missGoalSounds);
        AudioController.OnSoundEvent.Add(HandleOnSoundEvent);
    }

    private void HandleOnSoundEvent(string clip, SoundEvent soundEvent)
    {
        if (soundEvent != SoundEvent.End || !refrains.TryGetValue(clip, out var refrain)) return;
        song = AudioController.PlayMusic(refrain, SongCategory);
        if (song) song.IsMuted = isSilent;
        Delay(LetSongFade, TakeOverTime);
    }

    private void LetSongFade()
    {
        if (song) song.Glide = FadingTime;
    }

    private void HandleOnMatchEnded()
    {
        oneOffSounds.Clear();
        KOTournamentManager.OnLocalMatchEnded.Remove(HandleOnMatchEnded);
        SinglePlayerLogic.OnSinglePlayerMatchEnded.Remove(HandleOnMatchEnded);
    }

    private void StartDrones()
    {
        currentPitch = 1;
        if (AudioController.SoundMuted) return;
        lowDroneObject = AudioController.PlayMusic(sounds.Low, DroneCategory, glide: FadingTime);
        highDroneObject = AudioController.PlayMusic(sounds.High, DroneCategory, glide: FadingTime);
    }

    private void PlayOnce(string name)
    {
        var source = AudioController.PlaySFX(name);
        if (!source) return;
        source.Pitch = currentPitch;
        oneOffSounds.Add((source, source.Clip));
    }

    private void HandleOnLoyaltyUpdate(float loyalty)
    {
        if (sounds.Calls.Length == 0) return;
        StopRoutine(calls);
        calls = StartRoutine(Call(Maths.Lerp(loyaltyMaxWaitTime, loyaltyMinWaitTime, loyalty)));
    }

    private IEnumerator Call(float longestWait)
    {
        for (var elapsed = 0f; elapsed <= CallsDuration;)
        {
            var wait = Chance.Range(0, longestWait);
            yield return Wait.Seconds(wait);
            elapsed += wait;
            if (!isSilent) PlayOnce(Chance.Pick(sounds.Calls));
        }
    }

    private void HandleOnExcitementUpdate(float excitement)
    {
        if (AudioController.SoundMuted) return;
        StopRoutine(droneGlide);
        droneGlide = StartRoutine(GlideDrones(Maths.Lerp(minCrowdVolume, maxCrowdVolume, excitement)));
    }

    /// <summary>Small stadiums have only one of the two.</summary>
    private IEnumerator GlideDrones(float volume)
    {
        var steps = defaultScaleTime / Clock.StepLength;
        var drones = new[] { lowDroneObject, highDroneObject }.Where(static drone => drone && drone.IsPlaying)
            .Select(drone => (Source: drone, Step: (volume - drone.Volume) / steps)).ToArray();
        for (var i = 0; i < (int)steps; i++)
        {
            foreach (var (source, step) in drones) source.Volume += step;
            yield return null;
        }
        foreach (var (source, _) in drones) source.Volume = volume;
    }
}
