namespace Ostrelle.Game;

/// <summary>Shows objects only from a level of quality on.</summary>
public sealed class QualityController : Component
{
    /// <summary>Its own object is one of them.</summary>
    public bool _IncludeSelf = true;
    public QualityManager.QualityType _MinRequiredQuality = QualityManager.QualityType.Good;
    public List<SceneObject> _Objects = [];

    protected override void OnWake()
    {
        if (_IncludeSelf) _Objects.Add(Object);
        QualityManager.AddListener(HandleQuality);
    }

    private void HandleQuality(QualityManager.QualityType quality)
    {
        foreach (var item in _Objects)
            if (item) item.SetActive(quality >= _MinRequiredQuality);
    }
}
