namespace Ostrelle.Game;

/// <summary>
/// The energy that playing in the career costs. It comes back by itself on the server's clock, also while the game is
/// closed. All that changes it goes through here; the profile keeps it.
/// </summary>
public sealed partial class EnergyManager : WaitList
{
    private static readonly DataFile<EnergyData> mData =
        new("EnergyData.xml", "Failed to load EnergyData xml{0}", "Failed to load : {0}\n{1}");

    /// <summary>What holds when the data file can't be read.</summary>
    private static readonly EnergyData defaults = new();

    private static EnergyManager mInstance;

    private bool mInitialized;
    private int maxEnergy;

    /// <summary>The balance and its maximum, after every change.</summary>
    public readonly Signal<int, int> OnEnergyUpdate = new();

    public readonly Signal OnEnergyFull = new();

    /// <summary>Whether the data has been read, or given up.</summary>
    public static bool pIsReady => mData.IsSettled;

    public int EnergyCount => pState?.energyCount ?? 0;

    public int MaxEnergy => maxEnergy;

    /// <summary>How much is missing; below 0 for a player who was given more than the maximum.</summary>
    public int pEnergyEmpty => maxEnergy - EnergyCount;

    public bool pHasFullEnergy => pEnergyEmpty <= 0;

    public int _BaseMaxEnergy { get => Settings.BaseMaxEnergy; set => Settings.BaseMaxEnergy = value; }

    public int _RecoverEnergyCount => Settings.RecoverEnergyCount;

    public float _RecoveryEnergyDuration { get => Settings.RecoveryEnergyDuration; set => Settings.RecoveryEnergyDuration = value; }

    public IReadOnlyList<FullRefillSetUp> _FullRefillValues => Settings.FullRefillValues;

    private static EnergyData Settings => mData.Record ?? defaults;

    /// <summary>The profile may be exchanged at any time, so nobody keeps its record.</summary>
    private static PlayerEnergyData pState => PlayerIOManager.UserData.energyData;

    /// <summary>None before the energy data has been read.</summary>
    public static EnergyManager GetInstance()
    {
        if (!pIsReady || !mInstance) return null;
        if (!mInstance.mInitialized) mInstance.Init();
        return mInstance;
    }

    public override bool IsReady() => pIsReady;

    /// <summary>Whether the player can pay so much. A window of unlimited energy keeps the balance full.</summary>
    public bool IsHaveEnergy(int count) => EnergyCount >= count;

    /// <param name="clamp">Fills up to the maximum and no further. What was bought or given above it stays.</param>
    public void AddEnergy(int count, bool clamp)
    {
        if (pState is not { } state) return;
        var most = clamp ? Math.Max(maxEnergy, state.energyCount) : int.MaxValue;
        state.energyCount = Math.Clamp(state.energyCount + count, 0, most);
        if (pHasFullEnergy)
        {
            state._NextEnergyRefillTime = timeZero;
            OnFullEnergy();
        }
        UserData.Save();
        UpdateUI();
    }

    public void SetToFullEnergy() => AddEnergy(Math.Max(0, pEnergyEmpty), clamp: true);

    /// <summary>Spends energy, unless it is unlimited just now. Ask <see cref="IsHaveEnergy"/> first.</summary>
    public void LostEnergy(int count)
    {
        if (pIsUnlimitedEnergyOn || pState is not { } state) return;
        if (state.energyCount < count) ZVDebug.LogError($"You have {state.energyCount} energy, but lost {count} energy");
        state.energyCount = Math.Max(0, state.energyCount - count);
        if (state._NextEnergyRefillTime == timeZero) AwaitRefill();
        UserData.Save();
        UpdateUI();
    }

    public void OnFullEnergy() => OnEnergyFull.Raise();

    /// <summary>Takes the player's energy from the profile, with what has come back since it was last looked at.</summary>
    public void ReadEnergyData()
    {
        mInitialized = true;
        if (pState is null)
        {
            maxEnergy = Settings.BaseMaxEnergy;
            PlayerIOManager.UserData.energyData = new PlayerEnergyData { energyCount = maxEnergy };
            UserData.Save();
        }
        else
        {
            maxEnergy = Math.Min(Settings.MaxEnergyLimit, Settings.BaseMaxEnergy);
            CatchUp(pState);
        }
        UpdateUI();
    }

    protected override void OnWake() => mInstance = this;

    protected override void OnBegin()
    {
        mData.OnSettled.Add(OnDataRead);
        if (!pIsReady) mData.Load();
    }

    /// <summary>The computer may have slept.</summary>
    protected override void OnFocusChanged(bool focused)
    {
        if (focused && mInitialized) ReadEnergyData();
    }

    private void Init()
    {
        ReadEnergyData();
        Application.RunInBackground(this, true);
    }

    private void OnDataRead()
    {
        if (mInitialized) UpdateUI();
    }

    private void UpdateUI()
    {
        OnEnergyUpdate.Raise(EnergyCount, maxEnergy);
        CheckVideoAdButtonStatus();
        UserData.InvokeUpdatedEvent();
    }
}
