/*
 * Draws the shots of one career level as a grid of small pitches made of plain meshes. Build makes
 * the camera and a Director, whose Load waits for the game's data and then calls Draw. Draw lays
 * out the grid, has Sketch fill each cell and moves the camera back until the grid fits. All parts
 * hang below one sheet object, which is destroyed and made anew when an arrow key changes the
 * level.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// All shots of a level side by side, seen from above, for whoever lays them out: "shots-12". Blue lines tell where each man
/// looks, grey ones lead from the ball to the posts: what lies between them is covered. The arrow keys lead to the levels before and after it.
/// </summary>
internal static class ShotsScene
{
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template(name);
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        camera.Add<Camera>(static c => (c.FieldOfView, c.Near, c.Far, c.Clear, c.Background) = (8, 50, 5000, ClearMode.Color, Color.Parse("#16301F")));
        // The last word is the level: "shots-12" gives 12, while "shots" alone is no number and
        // gives 1. Draw clamps it to the levels there are.
        new SceneObject("Director", scene).Add<Director>(d => d.Level = int.TryParse(name.Split('-')[^1], out var level) ? level : 1);
        return scene;
    }

    private sealed class Director : Component
    {
        /// <summary>The part of the pitch that a shot may use, and the free room round it.</summary>
        private static readonly Vector3 field = new(28, 3, 33);
        /// <summary>
        /// Width and depth of a cell: 2 more than the field across, and 14 more in depth, which
        /// makes room for the caption.
        /// </summary>
        private static readonly Vector2 cell = new(30, 47);

        /// <summary>From a cell's middle back to its field's: the caption stands in front.</summary>
        private const float BehindCaption = 5.5f;

        private const float Line = 0.14f;
        private const float GoalWidth = 7.32f;
        private const float GoalHeight = 2.44f;

        /// <summary>How far the camera looks down, in degrees.</summary>
        private const float Tilt = 52;

        /// <summary>
        /// One material for each color text, filled by Add and kept when the level changes.
        /// </summary>
        private static readonly Dictionary<string, Material> paints = [];
        private static readonly Mesh box = Primitives.Box();
        private static readonly Mesh man = Primitives.Capsule(3.6f);
        private static readonly Mesh ball = Primitives.Sphere();

        public int Level;
        private SceneObject? sheet;

        protected override void OnBegin() => StartRoutine(Load());

        protected override void OnFrame()
        {
            // There is no sheet until Load has drawn the first one, so the keys do nothing before
            // the levels are there.
            if (!sheet) return;
            // Both keys pressed in one frame cancel out and nothing is redrawn.
            var step = (Input.WasPressed(Key.Right) ? 1 : 0) - (Input.WasPressed(Key.Left) ? 1 : 0);
            if (step != 0) Draw(Level + step);
        }

        private IEnumerator Load()
        {
            yield return ScreenStage.Load();
            new SceneObject("StageManager").Add<StageManager>();
            new SceneObject("QuestManager").Add<QuestManager>();
            // Draw reads the matches at once, so both managers must be ready before it.
            yield return Wait.Until(static () => StageManager.Instance.IsReady() && QuestManager.Instance.IsReady());
            Draw(Level);
        }

        private void Draw(int level)
        {
            var levels = StageManager.GetMatches(Stage.Career);
            // Stepping past either end draws the first or last level again.
            Level = Math.Clamp(level, 1, levels.Length);
            if (sheet) sheet.Destroy();
            sheet = new SceneObject("Sheet", Object);
            var shots = levels[Level - 1]._QuestData._RoundData.SelectMany(static (round, i) => round._Scenarios.Select((shot, j) => (shot, Place: $"{i + 1}.{j + 1}"))).ToList();
            // Makes the grid about as wide for its height as the window, with the depth shortened
            // by the camera's tilt. Twelve shots at 1920 x 1080 give the root of 12 * 1.78 * 47 /
            // 30 * 0.79, about 5.1, so 6 columns and then 2 rows. The cast to float keeps the
            // division from dropping the fraction.
            var columns = (int)MathF.Ceiling(MathF.Sqrt(shots.Count * (float)Screen.Width / Screen.Height * cell.Y / cell.X * MathF.Sin(Tilt * Maths.DegreesToRadians)));
            var rows = (shots.Count + columns - 1) / columns;
            // Cells are centered on the origin, with the first row farthest away. In 6 columns and
            // 2 rows, shot 0 lies at x = -2.5 * 30 = -75 and z = 0.5 * 47 + 5.5 = 29.
            foreach (var (i, (shot, place)) in shots.Index())
                Sketch(shot, $"{Level}: {place}", new Vector3((i % columns - (columns - 1) / 2f) * cell.X, 0, ((rows - 1) / 2f - i / columns) * cell.Y + BehindCaption));
            PlaceCamera(columns * cell.X, rows * cell.Y);
        }

        /// <summary>High enough to see all.</summary>
        private static void PlaceCamera(float width, float depth)
        {
            var camera = Camera.Main!;
            var half = MathF.Tan(camera.FieldOfView / 2 * Maths.DegreesToRadians);
            var tilt = Tilt * Maths.DegreesToRadians;
            // The larger of the distances that fit the width and the tilted depth, plus the amount
            // by which the near edge lies closer than the middle. For 180 x 94 at 1920 x 1080 the
            // width needs 724 and the depth 530, so the camera stands 724 + 29 = 753 away.
            var away = Math.Max(width / 2 / half * Screen.Height / Screen.Width, depth / 2 * MathF.Sin(tilt) / half) + depth / 2 * MathF.Cos(tilt);
            camera.Transform.Position = new Vector3(0, MathF.Sin(tilt), -MathF.Cos(tilt)) * away;
            camera.Transform.LookAt(Vector3.Zero);
        }

        private void Sketch(ScenarioData shot, string name, Vector3 middle)
        {
            // The sketch counts from the ends of half the area that it is given.
            var sketch = new SceneObject(name, sheet).Add<ScenarioSceneController>(s => (s.areaBounds, s.goalieBounds) =
                (new Bounds(middle + new Vector3(0, field.Y / 2, 0), field * 2), new Bounds(middle + new Vector3(0, 0.5f, field.Z / 2 - 2.75f), new Vector3(18.3f, 1, 5.5f) * 2)));
            // Positions go into the data with goal - world added and are drawn with world added,
            // so on the sheet they count from the goal. Leaving out either half would shift the
            // drawing.
            var (goal, world) = (sketch.NormalizedGoal, sketch.NormalizedWorld);
            // Flat direction of length one from the goal to the ball. The keeper stands one unit
            // along it from the goal, and the player one unit beyond the ball. The ball must not
            // lie on the goal's middle, where there is no direction.
            var toBall = Vector3.Normalize(shot.playerPosition with { Y = 0 });
            sketch.goalTenderPosition = toBall;
            // The ball's direction is the heading back to the goal in degrees: a ball at (-10, 0,
            // -10) gives 45.
            sketch.data = new ShotScenarioData
            {
                playerPosition = shot.playerPosition + toBall + goal - world, ballPosition = shot.playerPosition + goal - world,
                ballDirection = MathF.Atan2(-toBall.X, -toBall.Z) / Maths.DegreesToRadians, goalTender = shot.goalieDifficulty > 0,
                defenders = [.. shot.obstacles.Select(o => new DefenderData { position = o.position + goal - world, mode = o.moveDistance > 0 ? DefenderData.Mode.Approaching : DefenderData.Mode.Static })],
            };

            Frame(sketch.areaBounds.Center, field, "#FFD54A");
            // Halved because the bounds were given twice their size above.
            Frame(sketch.goalieBounds.Center, sketch.goalieBounds.Size / 2, "#FFFFFF");
            Frame(goal + new Vector3(0, GoalHeight / 2, 0), new Vector3(GoalWidth, GoalHeight, 0), "#FFFFFF");
            Ball(sketch.data.ballPosition + world, 1, "#FFFFFF");
            foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Beam(sketch.data.ballPosition + world, goal + new Vector3(side * GoalWidth / 2, 0, 0), "#5C7A66");
            Arrow(sketch.data.ballPosition + world, sketch.BallForward);
            if (sketch.data.goalTender) Man(sketch.goalTenderPosition + goal, sketch.GoalTenderForward, "#4CE06A");
            Man(sketch.data.playerPosition + world, sketch.PlayerForward, "#4FD8FF");
            // Defenders were made from the obstacles in the same order, so the pairs match. Only
            // the obstacle knows how far its man moves.
            foreach (var (defender, from) in sketch.data.defenders.Zip(shot.obstacles))
            {
                Man(defender.position + world, sketch.GetDefenderForward(defender), "#FF4B4B");
                // The line has its middle at the man and runs along X for the whole distance.
                if (defender.mode == DefenderData.Mode.Approaching) Edge(defender.position + world, new Vector3(from.moveDistance, 0, 0), "#FF4B4B");
            }
            foreach (var item in shot._CollectibleData) Ball(goal + item._StartingPosition, 0.8f, "#FF9E2C");
            Write($"{name}  {shot.kickType} {shot.playerPosition.Length():0} m\nkeeper {shot.goalieDifficulty}, wall {shot.obstacles.Count}", middle - new Vector3(0, 0, field.Z / 2 + 3.5f));
        }

        private void Man(Vector3 place, Vector3 forward, string color)
        {
            Frame(place, ScenarioSceneController.CHAR_GIZMO, color);
            Add(man, place + new Vector3(0, 0.9f, 0), new Vector3(0.6f, 0.5f, 0.6f), color);
            Arrow(place, forward);
        }

        private void Ball(Vector3 place, float size, string color) => Add(ball, place, new Vector3(size), color);

        private void Arrow(Vector3 from, Vector3 way) => Beam(from, from + way * 2, "#3F7BFF");

        /// <summary>
        /// The box is stretched along Z and then turned, so that its long side points at the end.
        /// </summary>
        private void Beam(Vector3 from, Vector3 to, string color) =>
            Add(box, (from + to) / 2, new Vector3(Line, Line, Vector3.Distance(from, to)), color).Transform.LookAt(to);

        /// <summary>The twelve edges of a box; fewer for a flat one.</summary>
        private void Frame(Vector3 middle, Vector3 size, string color)
        {
            // Each pair of signs gives one edge along each axis, 4 * 3 = 12. Only a height of zero
            // drops the upright ones; the goal, which has no depth, keeps all twelve, some on top
            // of each other.
            foreach (var (a, b) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            {
                Edge(middle + size / 2 * new Vector3(0, a, b), size with { Y = 0, Z = 0 }, color);
                if (size.Y > 0) Edge(middle + size / 2 * new Vector3(a, 0, b), size with { X = 0, Z = 0 }, color);
                Edge(middle + size / 2 * new Vector3(a, b, 0), size with { X = 0, Y = 0 }, color);
            }
        }

        /// <summary>
        /// The length is zero on two axes; adding the line's width to all three makes it thick
        /// there and closes the corners.
        /// </summary>
        private void Edge(Vector3 middle, Vector3 length, string color) => Add(box, middle, length + new Vector3(Line), color);

        private SceneObject Add(Mesh mesh, Vector3 place, Vector3 size, string color)
        {
            if (!paints.TryGetValue(color, out var paint)) paints[color] = paint = new Material("Unlit").Set("_Color", Color.Parse(color));
            var part = new SceneObject("Part", sheet) { Transform = { Position = place, LocalScale = size } };
            part.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (mesh, paint));
            return part;
        }

        /// <summary>
        /// Leaned by the camera's tilt, so the text faces the viewer.
        /// </summary>
        private void Write(string text, Vector3 place) =>
            new SceneObject("Text", sheet) { Transform = { Position = place, LocalEuler = new Vector3(Tilt, 0, 0) } }.Add<TextMesh>(t => (t.Text, t.FontSize) = (text, 200));
    }
}
