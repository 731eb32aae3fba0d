using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>An extra item that turns up by chance, so many times a round, never in the first two shots.</summary>
public sealed class BonusCollectData
{
    private const int FirstScenario = 2;

    [XmlElement("CollectibleType")] public CollectibleType _Type;

    /// <summary>The chance a shot, from 0 to 1.</summary>
    public float ScenarioAppearance;

    public int AppearanceCount;

    private int mAppearance;

    public bool CanShow() => mAppearance < AppearanceCount && StageManager.matchStateData is { currentScenario: >= FirstScenario };

    /// <summary>Draws, and counts an appearance.</summary>
    public bool Show()
    {
        if (Chance.Range(0f, 1) > ScenarioAppearance) return false;
        mAppearance++;
        return true;
    }

    public void Reset() => mAppearance = 0;
}
