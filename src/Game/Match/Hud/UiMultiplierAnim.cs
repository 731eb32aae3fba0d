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

        /// <summary>The combo booster is at work.</summary>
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
            if (inMultiplier <= 1) return;
            _MultiplierAnimComp.Play(rises ? ShowAnim : ShakeAnim);
            var isMax = inMultiplier == ScoringSystem.GetMaxComboAllowed();
            if (_Max) _Max.SetActive(isMax);
            if (_Booster && HasInstance() && Instance.pIsComboBoosterOn) _Booster.SetVisibility(!isMax);
        }
    }
}
