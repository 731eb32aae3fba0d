using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>
/// The bones that figures share, with their rest pose. <see cref="Build"/> makes them as scene objects:
/// <code>
/// var figure = new SceneObject("Player");
/// skeleton.Build(figure);                              // figure/ROOT/Bip001/…
/// figure.FindDeep("Bip001_Head")!.Transform.LocalEuler = new Vector3(20, 0, 0);
/// </code>
/// A bone's local turn is the identity when the figure stands to attention, arms straight down; all axes are then
/// those of the body. The text of the content explains the directions.
/// </summary>
public sealed class Skeleton : Asset
{
    private readonly Dictionary<string, int> numbers = [];

    private Skeleton(IReadOnlyList<Bone> bones)
    {
        Bones = bones;
        for (var i = 0; i < bones.Count; i++) numbers.Add(bones[i].Name, i);
    }

    /// <summary>Parents stand before their children.</summary>
    public IReadOnlyList<Bone> Bones { get; }

    /// <summary>The place of a bone in the list, or -1.</summary>
    public int Number(string name) => numbers.GetValueOrDefault(name, -1);

    /// <summary>Makes the bones below an object, in their rest pose, and returns them in the order of the list.</summary>
    public Transform[] Build(SceneObject figure)
    {
        var built = new Transform[Bones.Count];
        for (var i = 0; i < built.Length; i++)
        {
            var bone = Bones[i];
            built[i] = new SceneObject(bone.Name, bone.Parent < 0 ? figure : built[bone.Parent].Object).Transform;
            built[i].LocalPosition = bone.Position;
            built[i].LocalRotation = bone.RestRotation;
        }
        return built;
    }

    /// <summary>From each bone to the figure, in the rest pose.</summary>
    public Matrix4x4[] RestMatrices()
    {
        var matrices = new Matrix4x4[Bones.Count];
        for (var i = 0; i < matrices.Length; i++)
        {
            var bone = Bones[i];
            var local = Maths.Pose(bone.Position, bone.RestRotation, Vector3.One);
            matrices[i] = bone.Parent < 0 ? local : local * matrices[bone.Parent];
        }
        return matrices;
    }

    /// <summary>Reads one bone a line: indentation nests, then name, position and, if any, the turn in the rest pose.</summary>
    public static Skeleton Parse(string text)
    {
        var bones = new List<Bone>();
        var open = new Stack<(int Indent, int Bone)>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            if (words.Length is not (4 or 7)) throw new FormatException($"Line {number}: a bone has a name, three numbers and perhaps three more.");
            var indent = line.TakeWhile(char.IsWhiteSpace).Count();
            while (open.Count > 0 && open.Peek().Indent >= indent) open.Pop();
            var parent = open.Count > 0 ? open.Peek().Bone : -1;
            open.Push((indent, bones.Count));
            bones.Add(new Bone(words[0], parent, Read(words, 1, number), words.Length == 7 ? Read(words, 4, number) : Vector3.Zero));
        }
        return new Skeleton(bones);
    }

    private static Vector3 Read(string[] words, int first, int line)
    {
        Span<float> values = stackalloc float[3];
        for (var i = 0; i < 3; i++)
            if (!float.TryParse(words[first + i], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]))
                throw new FormatException($"Line {line}: '{words[first + i]}' is no number.");
        return new Vector3(values);
    }

    /// <summary>A bone: its parent's place in the list (-1 for none), its place in the parent's axes, its turn in the rest pose.</summary>
    public sealed record Bone(string Name, int Parent, Vector3 Position, Vector3 RestTurn)
    {
        public Quaternion RestRotation { get; } = Maths.FromEuler(RestTurn);
    }
}
