namespace Ostrelle.Game;

public sealed partial class UiHudOneVsOne
{
    /// <summary>The player has brought a booster that fills his combo faster.</summary>
    [Runtime] public bool pIsComboBoosterOn { get; set; }

    /// <summary>The badge with a player's combo. It is hidden while goals count once.</summary>
    public sealed class UiMultiplierAnim
    {
        private const string ShowAnim = "Show";
        private const string ShakeAnim = "Shake";

        public SceneObject _ParentGO;
        [Clips(ShowAnim, ShakeAnim)] public Anim3D _MultiplierAnimComp;
        public ZVWidget _CurrentMultiplierText;

        /// <summary>The combo booster is at work: how much faster the meter fills, and a strip at its tip. Only the player's own badge has it.</summary>
        [Optional] public ZVWidget _Booster;

        /// <summary>Shown while no more can be had.</summary>
        [Optional] public SceneObject _Max;

        private int mCurrentMultiplier;

        public void UpdateMultiplier(int inMultiplier)
        {
            if (!_ParentGO || !_CurrentMultiplierText || inMultiplier == mCurrentMultiplier) return;
            var rises = inMultiplier > mCurrentMultiplier;
            mCurrentMultiplier = inMultiplier;
            _CurrentMultiplierText.SetText($"{inMultiplier}x");
            _ParentGO.SetActive(inMultiplier > 1);
            if (_Max) _Max.SetActive(IsAtMaximum);
            ShowBooster();
            if (inMultiplier > 1) _MultiplierAnimComp.Play(rises ? ShowAnim : ShakeAnim);
        }

        /// <summary>It has nothing left to do at the highest combo.</summary>
        public void ShowBooster()
        {
            if (!_Booster) return;
            var isOn = HasInstance() && Instance.pIsComboBoosterOn && !IsAtMaximum;
            _Booster.Object.SetActive(isOn);
            _Booster.SetSpriteVisibility(isOn);
            if (isOn) _Booster.SetText($"+{BoosterManager.GetRuleSetFor(PowerupType.ComboBooster)?._PercentageIncreaseInStat}%");
        }

        private bool IsAtMaximum => mCurrentMultiplier > 1 && mCurrentMultiplier == ScoringSystem.GetMaxComboAllowed();
    }
}
