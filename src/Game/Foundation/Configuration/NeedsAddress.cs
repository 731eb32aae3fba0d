namespace Ostrelle.Game;

/// <summary>Hides a button that leads to a page or a mailbox which this edition of the game hasn't got.</summary>
public sealed class NeedsAddress : BaseBehaviour
{
    /// <summary>Where the address stands in "GameDataConfig.xml".</summary>
    public string _Setting = "";

    protected override void OnWake() => Object.SetActive(GameDataConfig.GetString(_Setting, "").Length > 0);
}
