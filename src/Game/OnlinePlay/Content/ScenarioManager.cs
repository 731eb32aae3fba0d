namespace Ostrelle.Game;

/// <summary>
/// Draws the shots of online matches from three pools. Every player has the same pools, so a place in one is enough to
/// name a shot.
/// </summary>
public sealed class ScenarioManager : WaitList
{
    private static readonly DataFile<MultiplayerScenarioData> table =
        new("MultiplayerScenarioData.xml", "Failed to load {0}", "Failed to load : {0}\n{1}", isVital: true);

    public List<ScenarioData> _EasyList;
    public List<ScenarioData> _MediumList;
    public List<ScenarioData> _HardList;
    public int _EasyID;
    public int _MediumID = 1;
    public int _HardID = 2;
    public string _EasyAssetPath = "easyscenarios.gpak";
    public string _MediumAssetPath = "mediumscenarios.gpak";
    public string _HardAssetPath = "hardscenarios.gpak";

    /// <summary>A list has at least so many shots.</summary>
    public int _TotalScenarios = 60;

    public static ScenarioManager pInstance { get; private set; }

    public override bool IsReady() => table.Record is not null && _EasyList is not null && _MediumList is not null && _HardList is not null;

    /// <summary>None for a city without a mix.</summary>
    public List<MatchScenarioData> GetRandomScenarios(Stage inTier)
    {
        if (FindMix(inTier) is not { } mix) return null;
        var shots = Draw((mix.EasyPercentage, _EasyID, _EasyList), (mix.MediumPercentage, _MediumID, _MediumList), (mix.HardPercentage, _HardID, _HardList));
        if (shots is not null) Utilities.ShuffleList(shots);
        return shots;
    }

    /// <summary>For a first match.</summary>
    public List<MatchScenarioData> GetRandomEasyScenarios(Stage inTier) =>
        FindMix(inTier) is { } mix ? Draw((mix.EasyPercentage, _EasyID, _EasyList)) : null;

    public ScenarioData GetScenarioData(MatchScenarioData inData)
    {
        var pool = inData.MatchID == _EasyID ? _EasyList : inData.MatchID == _MediumID ? _MediumList : inData.MatchID == _HardID ? _HardList : null;
        return pool is not null && inData.ScenarioID >= 0 && inData.ScenarioID < pool.Count ? pool[inData.ScenarioID] : null;
    }

    /// <summary>Newer and older games name some that are missing here. But a host who names only a few leaves his opponent without a ball.</summary>
    public bool KnowsEnoughOf(MatchScenarioData[] shots) => shots.Count(shot => shot is not null && GetScenarioData(shot)) >= _TotalScenarios / 2;

    protected override void OnWake()
    {
        pInstance = this;
        Load(_EasyAssetPath, shots => _EasyList = shots);
        Load(_MediumAssetPath, shots => _MediumList = shots);
        Load(_HardAssetPath, shots => _HardList = shots);
        table.Load();
    }

    private static TierScenarioData FindMix(Stage tier) => table.Record?._TierData.Find(row => row.Stage == tier);

    /// <summary>Whole rounds of the mix, until there are enough shots.</summary>
    private List<MatchScenarioData> Draw(params (int Count, int Id, List<ScenarioData> Pool)[] mix)
    {
        if (mix.Sum(static part => Math.Max(0, part.Count)) == 0 || Array.Exists(mix, static part => part is { Count: > 0, Pool: null or { Count: 0 } }))
        {
            ZVDebug.LogError("There are no shots to draw a match from.");
            return null;
        }
        var shots = new List<MatchScenarioData>();
        while (shots.Count < _TotalScenarios)
            foreach (var (count, id, pool) in mix)
                for (var i = 0; i < count; i++) shots.Add(new MatchScenarioData { MatchID = id, ScenarioID = Chance.Range(0, pool.Count) });
        return shots;
    }

    private void Load(string path, Action<List<ScenarioData>> keep) => ResourceManager.Load<Bundle>(path, bundle =>
    {
        if (IsDestroyed) return;
        if (!bundle) Log.Error("Erron loading : " + path);
        if (bundle && bundle.GetAll<ScenarioData>() is { Count: > 0 } shots) keep(shots);
        else DamagedData.Report(path);
    });
}
