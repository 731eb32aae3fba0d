namespace Ostrelle.Game;

/// <summary>Reads the cities' levels and gates.</summary>
public sealed partial class StageManager
{
    private const string GateFile = "StageUnlockData.xml";

    /// <summary>The bundles of the cities; # stands for the city's number, counted from 1.</summary>
    public string _StageAssetBundles = "stage#.gpak";

    public int _NumStages = 4;

    /// <summary>Open shots for the end of a level that went well.</summary>
    public List<ScenarioData> _ClimaxScenarioData = [];

    /// <summary>For developers: every level and every gate is open.</summary>
    public bool _unlockAllMatches;

    private readonly Dictionary<int, MatchData[]> mMatches = [];
    private MatchData[] careerMatches = [];
    private static readonly DataFile<StageDatabase> gates = new(GateFile, "Failed to load the stageunlock data xml{0}", "Failed to load : {0}\n{1}", isVital: true);

    public bool UnlockAllMatches
    {
        get => _unlockAllMatches;
        set => _unlockAllMatches = value;
    }

    /// <summary>What the gates of the cities ask for; none before it is read.</summary>
    public StageDatabase Database => gates.Record;

    public int pTotalMatches => mMatches.Values.Sum(static matches => matches.Length);

    public override bool IsReady() => mMatches.Count >= _NumStages && Database is not null;

    /// <summary>Gives a city its levels.</summary>
    public void SetMatches(Stage inStage, IEnumerable<MatchData> inMatches)
    {
        mMatches[(int)inStage] = [.. inMatches.OrderBy(static match => match.id)];
        careerMatches = [.. mMatches.OrderBy(static city => city.Key).SelectMany(static city => city.Value)];
    }

    private void Load()
    {
        for (var city = 0; city < _NumStages; city++) Load((Stage)city, _StageAssetBundles.Replace("#", $"{city + 1}"));
        gates.Load();
    }

    private void Load(Stage city, string path) => ResourceManager.Load<Bundle>(path, bundle =>
    {
        if (IsDestroyed) return;
        var matches = bundle ? bundle.GetAll<MatchData>() : [];
        if (matches.Count == 0)
        {
            DamagedData.Report(path);
            return;
        }
        SetMatches(city, matches);
        ResourceManager.ReleaseBundleData(path);
    });
}
