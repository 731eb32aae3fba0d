/*
 * Shows one VaultData at a time and follows it: SetData subscribes to its change signal, UpdateUI
 * copies its fields to the widgets, and a click passes it on through OnPress.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A video in a list, with what tells whether it can be played.</summary>
public sealed class VaultSlot : BaseBehaviour
{
    public readonly Signal<VaultData> OnPress = new();

    public Label title;
    public Label description;
    public SpriteWidget videoFrame;
    public SpriteWidget playVideoIcon;
    public SpriteWidget videoLockedIcon;
    [Runtime] public string videoPath = "";
    [Runtime] public int id;

    private VaultData _vaultData;
    private bool _locked;

    public bool locked
    {
        get => _locked;
        set => ToggleLock(value);
    }

    public void SetData(VaultData video)
    {
        // A reused slot must leave its former video, or changes to that one would go on redrawing
        // it.
        _vaultData?.OnDataChanged.Remove(UpdateUI);
        _vaultData = video;
        video.OnDataChanged.Add(UpdateUI);
        UpdateUI();
    }

    public void UpdateUI()
    {
        (title.Text, description.Text, videoPath, id) = (_vaultData.title, _vaultData.description, _vaultData.videoPath, _vaultData.id);
        // The picture's number is one above the id: id 0 gives Vault_Thumb_01, id 11
        // Vault_Thumb_12.
        videoFrame.SpriteName = string.Create(CultureInfo.InvariantCulture, $"Vault_Thumb_{id + 1:00}");
        ToggleLock(_vaultData.locked);
    }

    /// <summary>
    /// Changes the slot alone, not the video's own flag, so the next UpdateUI puts that flag's
    /// state back.
    /// </summary>
    public void ToggleLock(bool isLocked)
    {
        _locked = isLocked;
        videoFrame.Color = isLocked ? new Color(0.5f, 0.5f, 0.5f) : Color.White;
        playVideoIcon.Object.SetActive(!isLocked);
        videoLockedIcon.Object.SetActive(isLocked);
    }

    protected override void OnBegin() => Object.GetOrAdd<EventListener>().Clicked.Add(_ => OnPress.Raise(_vaultData));
}
