namespace Ostrelle.Game;

/// <summary>Keeps the pictures of a page only while it can be seen. Those of the player's own city, and of its neighbours if the game says so, stay.</summary>
public sealed class MapTextureLoader : BaseBehaviour
{
    /// <summary>Holds the pictures, each named as the object that shows it.</summary>
    public string _BundlePath = "";

    [Runtime] public Stage _Stage;

    /// <summary>Seconds that a page has to stay in sight: who scrolls past loads nothing.</summary>
    public float _WaitTimeToLoad = 0.2f;

    private readonly List<Widget> mVisibleWidgets = [];
    private readonly List<TextureWidget> mTextures = [];
    private float? due;

    private bool IsNearPlayer => Math.Abs((int)_Stage - StageManager.Instance.GetStageByIndex(CareerMap.NextLevel)) <= GameDataConfig.GetInt("CityTextureToBeSeen", 0);

    protected override void OnWake()
    {
        foreach (var notifier in GetAllInChildren<ZVUIVisibilityNotify>(includeInactive: true))
        {
            notifier._OnVisibilityChanged += OnVisibilityChanged;
            if (notifier.Get<TextureWidget>() is { } picture && picture) mTextures.Add(picture);
        }
    }

    protected override void OnFrame()
    {
        if (due is not { } time || Clock.Time < time) return;
        due = null;
        foreach (var picture in mTextures) ResourceManager.Show(PathOf(picture), picture);
    }

    protected override void OnRemoved() => Release();

    private void OnVisibilityChanged(Widget widget, bool isVisible)
    {
        if (isVisible)
        {
            if (mVisibleWidgets.Count == 0) due = Clock.Time + _WaitTimeToLoad;
            if (!mVisibleWidgets.Contains(widget)) mVisibleWidgets.Add(widget);
        }
        else if (mVisibleWidgets.Remove(widget) && mVisibleWidgets.Count == 0)
        {
            due = null;
            if (!IsNearPlayer) Release();
        }
    }

    private void Release()
    {
        foreach (var picture in mTextures.Where(static picture => picture && picture.Texture))
        {
            picture.Texture = null;
            ResourceManager.Unload(PathOf(picture));
        }
    }

    private string PathOf(TextureWidget picture) => $"{_BundlePath}/{picture.Object.Name}";
}
