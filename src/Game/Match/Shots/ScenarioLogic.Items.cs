namespace Ostrelle.Game;

/// <summary>What floats in the shot's way, and what the player's shoes and ball do for his kick.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>An item of the free-kick side game has been placed.</summary>
    public static readonly Signal<Collectibles> OnProcessCollectible = new();

    private const float FastestShare = 1.15f;

    private readonly List<SceneObject> mCollectibleItems = [];
    private CollectibleType? money;

    /// <summary>What the next free kick offers as energy: who has all of it gets money.</summary>
    public CollectibleType EnergyItem => PlayerIOManager.Energy is not { pHasFullEnergy: true } ? CollectibleType.ENERGY
        : money ??= Chance.Range(0, 2) == 1 ? CollectibleType.CASH_CURRENCY : CollectibleType.GAME_CURRENCY;

    /// <summary>Places a shot's items: what the round still asks for, its bonus by chance, and what helps the player.</summary>
    public void SetUpCollectibles(List<CollectibleData> list)
    {
        if (list is null) return;
        var round = Mode.HasRounds ? QuestManager.CurrentRound : null;
        if (round is not null) ChooseKinds(list, round);
        foreach (var item in list)
            if (IsShown(item, round)) Place(item);
    }

    /// <summary>Makes what the rounds may show, so that no shot is held up by the first of a kind.</summary>
    public void PrepareCollectibles(List<RoundData> rounds)
    {
        if (!_CollectibleParent) return;
        HashSet<CollectibleType> kinds = [];
        foreach (var round in rounds)
        {
            kinds.UnionWith(round.CollectData.Select(static item => item._Type));
            kinds.UnionWith(round._Scenarios.SelectMany(static shot => shot._CollectibleData).Select(static item => item._Type));
            if (round.BonusCollectData is { } bonus) kinds.Add(bonus._Type);
        }
        foreach (var kind in kinds)
            if (kind != CollectibleType.NONE && !FindSpare(kind)) Load(kind, template => template.Clone(_CollectibleParent.Object, kind.ToString()));
    }

    /// <summary>In the side game the items change places each time.</summary>
    public void SetCollectiblesForFreeKick()
    {
        var items = (data ? data._CollectibleData : []).ConvertAll(static item => new CollectibleData
        {
            _Type = item._Type, _Speed = item._Speed, _MovementDirection = item._MovementDirection,
            _FloatingValues = item._FloatingValues, _Rewards = item._Rewards, _StartingPosition = item._StartingPosition,
        });
        var places = items.ConvertAll(static item => item._StartingPosition);
        Utilities.ShuffleList(places);
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i]._Type == CollectibleType.ENERGY) Exchange(items[i], EnergyItem);
            items[i]._StartingPosition = places[i];
        }
        money = null;
        if (Mode.HasCards) SetUpCollectibles(items);
    }

    /// <summary>The first item is what the round collects, the second its bonus.</summary>
    private static void ChooseKinds(List<CollectibleData> list, RoundData round)
    {
        if (list.Count > 0 && round.CollectData is [var asked, ..]) list[0]._Type = asked._Type;
        if (list.Count > 1) list[1]._Type = round.BonusCollectData?._Type ?? CollectibleType.NONE;
    }

    private static bool IsShown(CollectibleData item, RoundData round)
    {
        var asked = round?.CollectData.Find(target => target._Type == item._Type);
        if (asked is not null && asked.GetCollectCount() >= asked._CollectCount) return false;
        if (round?.BonusCollectData is { } bonus && bonus._Type == item._Type && !(bonus.CanShow() && bonus.Show())) return false;
        return asked is not null || (item._Type != CollectibleType.NONE && !item._Type.IsTarget());
    }

    private void Exchange(CollectibleData item, CollectibleType kind)
    {
        var others = data._CollectibleData.FindAll(other => other._Type == kind);
        if (others.Count == 0) return;
        item._Type = kind;
        item._Rewards = Chance.Pick(others)._Rewards;
    }

    private void Place(CollectibleData item)
    {
        if (FindSpare(item._Type) is { } spare)
        {
            Process(spare, item);
            return;
        }
        var shot = data;
        Load(item._Type, template =>
        {
            if (data == shot) Process(template.Clone(null, item._Type.ToString()), item);
        });
    }

    private SceneObject FindSpare(CollectibleType type) =>
        _CollectibleParent ? _CollectibleParent.Object.Find(type.ToString()) : null;

    private void Load(CollectibleType type, Action<SceneObject> onLoaded)
    {
        if (!QuestManager.Instance) return;
        var path = QuestManager.Instance.GetBundlePathByType(type);
        if (string.IsNullOrEmpty(path))
        {
            ZVDebug.LogError("Collectible bundle path is null :" + type, Mask.Gameplay);
            return;
        }
        ResourceManager.Load<SceneObject>(path, template =>
        {
            if (IsDestroyed) return;
            if (template) onLoaded(template);
            else ZVDebug.LogError($"{path} : failed to load");
        });
    }

    private void Process(SceneObject thing, CollectibleData item)
    {
        thing.SetParent(null);
        thing.SetActive(true);
        // Who has all energy is offered the same prize twice, and both have the same place in their template.
        var isSecond = mCollectibleItems.Exists(other => other && other.Name == thing.Name);
        mCollectibleItems.Add(thing);
        if (Mode.HasRounds)
        {
            if (thing.Get<Collectibles>() is { } single && single) single.Init(item, QuestManager.Instance.ItemCollected, this);
        }
        else if (Mode.HasCards)
            foreach (var part in thing.GetAllInChildren<Collectibles>(includeInactive: true))
            {
                part.Init(item, FreeKickManager.Instance.ItemCollected, this);
                OnProcessCollectible.Raise(part);
                if (isSecond) part.Transform.Position = item._StartingPosition;
            }
    }

    /// <summary>Items, and the mark of a miss, would hang in the way of who is looked at between two shots.</summary>
    internal void ClearView()
    {
        foreach (var item in mCollectibleItems)
            if (item) item.SetActive(false);
        if (shotFeedbackPanel) shotFeedbackPanel.HandleOnMarkFinished();
    }

    private void RemoveCollectibles()
    {
        foreach (var item in mCollectibleItems)
        {
            if (!item) continue;
            if (_CollectibleParent && !Mode.HasCards) item.SetParent(_CollectibleParent.Object);
            else item.Destroy();
        }
        mCollectibleItems.Clear();
    }

    private void FollowEquipment()
    {
        UserData.OnPlayerCustomizationUpdate.Add(HandleOnPlayerCustomization);
        if (!Mannequin.HasInstance()) return;
        Mannequin.Instance.OnLoadingPlayerOutfitFromDatabase.Add(HandleOnOutfitLoaded);
        HandleOnOutfitLoaded();
    }

    private void HandleOnOutfitLoaded()
    {
        foreach (var article in Mannequin.Instance.GetArticleList())
            if (article is not null) HandleOnPlayerCustomization(article.type, article.ID);
    }

    /// <summary>Shoes and ball say how fast the kick is and how much it bends; the later choice holds.</summary>
    private void HandleOnPlayerCustomization(ArticleType kind, string id)
    {
        if (kind is not (ArticleType.shoes or ArticleType.ball) || !UserData.IsReady) return;
        var key = kind == ArticleType.shoes ? UserData.SHOES_KEY : UserData.BALL_KEY;
        if (CatalogueManager.GetArticleByID(kind, UserData.pInstance.GetCustomizationName(key)) is not { _SpeedFactor: > 0 } article) return;
        UseBall(article._SpeedFactor, article._CurlAmount);
    }

    /// <param name="speed">From so many metres on, a shot takes longer the farther away it is.</param>
    /// <param name="curl">How much the ball bends with the flick.</param>
    public void UseBall(float speed, float curl)
    {
        (kickHandler.minNormalKickDistance, kickHandler.maxNormalKickDistance) = (speed, speed * FastestShare);
        kickHandler.curlMaxForceX = kickHandler.curlMaxForceY = curl;
        (kickHandler.TheFlickInterpreter.baseCurlRate, kickHandler.TheFlickInterpreter.curlEnabled) = (curl, curl > 0);
    }
}
