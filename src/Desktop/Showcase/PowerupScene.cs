/*
 * Plays free kicks with the game's powerups, either by hand or as one scripted shot for a picture.
 * Build reads powerup and view from the scene's name and passes them to the director. Its Prepare
 * loads the services, then makes pitch and buttons, and then begins the shot itself or leaves that
 * to a PracticeRound. From then on OnFrame activates the powerup and kicks, while OnLateFrame
 * holds the camera.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Free kicks with powerups: "powerups" to play with all buttons. "powerups-FireBall" and the like show one in a picture;
/// the foot meets the ball after 1.5 seconds, and 0.7 seconds later the ball is in the goal. With "-near" the camera flies
/// along with the ball, with "-wall" it looks at the defenders, with "-hit" the ball flies into them.
/// </summary>
internal static class PowerupScene
{
    private static readonly string[] views = ["", "-near", "-wall", "-hit"];

    /// <summary>
    /// Joins each powerup, and none at all, with each view: "powerups", "powerups-near",
    /// "powerups-FireBall", "powerups-FireBall-hit" and so on.
    /// </summary>
    public static IEnumerable<string> Names =>
        from type in Enum.GetNames<PowerupType>().Except([nameof(PowerupType.Undefined)]).Prepend("")
        from view in views
        select "powerups" + (type.Length > 0 ? "-" + type : "") + view;

    public static SceneObject Build(string name, bool isPicture)
    {
        var scene = SceneObject.Template(name);
        FigureScene.Open("national.gpak").Get<SceneObject>("National")!.CloneAsleep().SetParent(scene, keepWorldPose: false);
        var words = name.Split('-');
        new SceneObject("Director", scene).Add<Director>(d =>
        {
            // The powerup is the first word that names one. The view is simply the last word, so
            // for "powerups-FireBall" it is "FireBall", which matches no view and leaves the
            // camera alone.
            d.Type = Array.Find(words, static w => Enum.TryParse<PowerupType>(w, out _)) is { } type ? Enum.Parse<PowerupType>(type) : PowerupType.Undefined;
            (d.View, d.IsPicture) = (words[^1], isPicture);
        });
        return scene;
    }

    private sealed class Director : Component
    {
        private const float ImpactTime = 1.5f;

        /// <summary>
        /// Null while Prepare is still loading, which is how the frame methods know to wait. The
        /// buttons follow without a yield in between, so whoever sees a shot has them as well.
        /// </summary>
        private PracticeShot? shot;
        private PowerUpPanel buttons = null!;
        private bool isActivated;
        private bool hasFlicked;

        public PowerupType Type { get; set; }

        public string View { get; set; } = "";

        public bool IsPicture { get; set; }

        protected override void OnBegin() => StartRoutine(Prepare());

        private IEnumerator Prepare()
        {
            Transfer.ReadsInPlace = true;
            ResourceManager.Init();
            // The steps below wait for the resources, and the pitch in turn for configuration and
            // sound.
            yield return Wait.Until(static () => ResourceManager.pIsReady);
            GameDataConfig.Init();
            BoosterManager.Init();
            new SceneObject("Audio").Add<AudioController>();
            AudioController.Init();
            yield return Wait.Until(static () => GameDataConfig.pIsReady && AudioController.pIsReady);
            _ = new UserData { HardCurrency = 999 };
            // A fixed seed gives the same random numbers at every start, so that pictures can be
            // compared.
            Chance.Seed(1);
            AddPitch();
            AddPowerups();
            yield return null;
            if (IsPicture) shot!.Begin();
            else Object.Add<PracticeRound>(r => r.shot = shot);
        }

        private void AddPitch()
        {
            shot = PracticePitch.Build(20, 0, FigureScene.Open(Footballer.Bundle));
            shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -20), 9, 3);
            PracticeScene.AddLeather(shot.ball.Object);
            PracticeScene.AddLeather(shot.kicker.ghostBall = new SceneObject("GhostBall"));
            StageManager.CurrentMatchType = MatchData.Type.Career;
        }

        private void AddPowerups()
        {
            var powerups = FigureScene.Open("powerups.gpak");
            var root = WidgetRoot.Create().Object;
            root.Get<Camera>()!.Layers = Layers.Mask("UI");
            buttons = powerups.Get<SceneObject>("Panel-Powerups")!.Clone(root).GetInChildren<PowerUpPanel>()!;
            buttons.Show(false);
            // The manager gets a HUD that has nothing but the powerup buttons and is marked as
            // shown.
            powerups.Get<SceneObject>("Powerups")!.Clone().Get<PowerupManager>()!.hud =
                root.Add<Hud>(hud => (hud.powerUpPanel, hud.isShown) = (buttons, true));
            ScenarioLogic.OnKick.Add(buttons.DisablePowerUpSlot);
        }

        protected override void OnFrame()
        {
            if (shot is null) return;
            // A closed shot clears the mark, so the powerup is activated once for every shot that
            // opens and not in every frame.
            if (!shot.IsOpen) isActivated = false;
            else if (!isActivated)
            {
                isActivated = true;
                buttons.UpdateAllPowerUpSlots();
                if (Type != PowerupType.Undefined) PowerupManager.ActivatePowerup(Type, 0, forceFree: true);
            }
            // The kick clip has to start its own length before the impact: with a clip of 0.9
            // seconds the flick comes at 0.6. If the shot opens later than that, it comes at once.
            if (!IsPicture || hasFlicked || !shot.IsOpen || Clock.Time < ImpactTime - shot.kicker.KickClip.Length) return;
            hasFlicked = true;
            // The defenders are met low on the left; the other views aim at the right side of the
            // goal, past them.
            var target = View == "hit" ? new Vector3(-2.8f, 1.4f, 0) : new Vector3(3.1f, 2.1f, 0);
            shot.Get<FlickInterpreter>()!.OnKick.Raise(new KickData { isValid = true, worldTarget = target });
        }

        /// <summary>
        /// Sets the camera after the frame's other work, so that it follows where the ball is now.
        /// The near view waits for the flick; the view of the wall is set anew in each frame.
        /// </summary>
        protected override void OnLateFrame()
        {
            if (shot is null) return;
            var camera = Camera.Main!.Transform;
            var ball = shot.ball.Transform.Position;
            if (View == "near" && hasFlicked) Look(ball + new Vector3(0.5f, 0.5f, -2.6f), ball + new Vector3(0, 0.1f, 0));
            else if (View is "wall" or "hit") Look(new(-1, 1.6f, -17), new(-1.3f, 1.1f, -11));

            void Look(Vector3 eye, Vector3 at)
            {
                camera.Position = eye;
                camera.LookAt(at);
            }
        }
    }
}
