using System.Numerics;

namespace Verdanova.Game;

// Shows genes as a strand of DNA: a twisted ladder whose rungs have the colors of their letters.
public static partial class QVBiosphereExtensions
{
    /// <summary>The distance and the rotation (in degrees) from one rung to the next one above it.</summary>
    const float RungDistance = 0.05f, RungRotation = -14;

    const string Shader = """
        uniform half4 Tint;

        half4 paint(Surface s) {
            // Ambient and diffuse light, and a small white highlight.
            float light = 0.28 + 0.72 * max(0, dot(s.normal, toLight));
            float shine = max(0, dot(s.normal, toGlint));
            shine *= shine; shine *= shine; shine *= shine; shine *= shine; // to the power of 16
            return half4(half3(Tint.rgb * light + 0.45 * shine), 1);
        }
        """;

    static readonly string[] rungs = ["firstRung", "secondRung", "thirdRung"];

    public static void AddShader() => Shaders.Add("Nucleotide", Shader);

    extension(QVBiosphere)
    {
        public static Color colorForNucleotide(char letter) => letter switch
        {
            'A' => new(1, 0, 0),
            'T' => new(1, 235 / 255f, 4 / 255f),
            'G' => new(0, 1, 0),
            'C' => new(0, 0, 1),
            _ => new(0.333f, 0.333f, 0.333f),
        };

        public static Node nucleotideForGene(char letter)
        {
            var nucleotide = new Node("nucleotide");
            AddBar(nucleotide);
            AddBall("leftSphereNode", -0.1f, nucleotide);
            AddBall("rightSphereNode", 0.1f, nucleotide);
            QVBiosphere.recolorNucleotide(nucleotide, letter);
            return nucleotide;
        }

        public static Node geneStrandForGene(string code)
        {
            var strand = new Node("geneStrand");
            for (var i = 0; i < rungs.Length; i++)
            {
                var rung = QVBiosphere.nucleotideForGene(code[i]);
                rung.SetParent(strand, keepWorldPosition: false);
                rung.Name = rungs[i];
                var rungsAboveMiddle = 1 - i;
                rung.LocalPosition = new(0, RungDistance * rungsAboveMiddle, 0);
                rung.LocalAngles = new(0, RungRotation * rungsAboveMiddle, 0);
            }
            return strand;
        }

        /// <summary>
        /// Returns the strand of one of several genes, which is placed so that it continues that of the previous gene.
        /// </summary>
        public static Node geneStrandForGeneAtIndex(string code, int index)
        {
            var strand = QVBiosphere.geneStrandForGene(code);
            strand.LocalPosition = new(0, 3 * RungDistance * index, 0);
            strand.LocalAngles = new(0, 3 * RungRotation * index, 0);
            return strand;
        }

        public static void recolorGeneStrandForGene(Node strand, string code)
        {
            for (var i = 0; i < rungs.Length; i++)
                QVBiosphere.recolorNucleotide(strand.Find(rungs[i])!, code[i]);
        }

        public static void recolorNucleotide(Node nucleotide, char letter)
        {
            var color = QVBiosphere.colorForNucleotide(letter);
            nucleotide.GetInChildren<Mesh>()!.Color = color;
            foreach (var ball in nucleotide.GetAllInChildren<Sphere>())
                ball.Material!.Set("Tint", color);
        }
    }

    /// <summary>Adds the horizontal bar between the two balls of a rung.</summary>
    static void AddBar(Node rung)
    {
        var bar = new Node("barCenterNode", rung)
        {
            LocalScale = new(0.03f, 0.1f, 0.03f),
            LocalAngles = new(0, 0, 90),
        };
        MakeTube(bar.Add<Mesh>());
    }

    static void AddBall(string name, float x, Node rung)
    {
        var ball = new Node(name, rung)
        {
            LocalPosition = new(x, 0, 0),
            LocalScale = new(0.05f),
        };
        ball.Add<Sphere>().Material = new("Nucleotide");
    }

    /// <summary>
    /// Gives a mesh the shape of a vertical tube that is two units long and one unit wide. Its ends are open, because spheres
    /// cover them.
    /// </summary>
    static void MakeTube(Mesh mesh)
    {
        const int Sides = 12;
        var vertices = new Vector3[Sides * 2]; // first the lower ring, and then the upper one
        var triangles = new List<int>();

        for (var lower = 0; lower < Sides; lower++)
        {
            var (sin, cos) = MathF.SinCos(lower * MathF.Tau / Sides);
            var upper = lower + Sides;
            vertices[lower] = new(cos / 2, -1, sin / 2);
            vertices[upper] = new(cos / 2, 1, sin / 2);

            // Each side consists of two triangles.
            var nextLower = (lower + 1) % Sides;
            var nextUpper = nextLower + Sides;
            triangles.AddRange([lower, upper, nextLower]);
            triangles.AddRange([nextLower, upper, nextUpper]);
        }

        mesh.HasHardEdges = true;
        mesh.SetShape(vertices, [.. triangles]);
    }
}
