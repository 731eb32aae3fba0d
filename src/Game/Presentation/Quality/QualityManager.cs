namespace Ostrelle.Game;

/// <summary>Chooses how much work goes into the picture.</summary>
public sealed partial class QualityManager : Component
{
    /// <summary>The levels of <see cref="Quality"/> by their index.</summary>
    public enum QualityType
    {
        Fastest, Fast, Simple, Good, Beautiful, Fantastic,
    }

    private const float UnknownFrameRate = 33.33f;

    public static readonly Signal<QualityType> OnQualityChange = new();
    public static QualityType mCurrentQualityType = QualityType.Simple;
    public static QualityManager mInstance;

    /// <summary>The latest median, in frames a second.</summary>
    [Runtime] public float mFrameRate = 100;

    public static float pFrameRate => mInstance ? mInstance.mFrameRate : UnknownFrameRate;

    /// <summary>Reports a level to all who listen.</summary>
    public static QualityType pCurrentQualityType
    {
        set
        {
            if (value == mCurrentQualityType) return;
            mCurrentQualityType = value;
            OnQualityChange.Raise(value);
        }
    }

    /// <summary>Tells the listener the present level at once, and each new one.</summary>
    public static void AddListener(Action<QualityType> callback)
    {
        if (callback is null) return;
        OnQualityChange.Add(callback);
        callback(mCurrentQualityType);
    }

    public static void RemoveListener(Action<QualityType> callback)
    {
        if (callback is not null) OnQualityChange.Remove(callback);
    }

    protected override void OnBegin()
    {
        mInstance = this;
        pCurrentQualityType = (QualityType)Quality.Level;
    }
}
