/*
 * Fills an existing mesh with line geometry from space-separated numbers. Parse reads the first
 * five lines before it clears the mesh, then adds the values in groups and the indices as one
 * part. The first four lines are required.
 */
using System.Globalization;

namespace Clv;

/// <summary>Reads a line drawing from text. Each line holds one kind of value: positions, colours, texture coordinates, indices, then optionally normals and second colours.</summary>
public static class LineData
{
    public static void Parse(string data, Mesh mesh)
    {
        var lines = data.Split('\n');
        float[] positions = ParseNumbers(lines[0]), colours = ParseNumbers(lines[1]), uv = ParseNumbers(lines[2]);
        var indices = lines[3].Split(' ').Select(int.Parse).ToArray();
        // Without a fifth line the normals are zero vectors, one for each texture coordinate pair:
        // 8 uv numbers give 4 normals, or 12 floats.
        float[] normals = lines.Length >= 5 ? ParseNumbers(lines[4]) : new float[uv.Length / 2 * 3];

        mesh.Clear();
        for (int i = 0; i + 2 < positions.Length; i += 3) mesh.Positions.Add(new Vector3(positions.AsSpan(i)));
        for (int i = 0; i + 3 < colours.Length; i += 4) mesh.Colours.Add(Colour.From(new Vector4(colours.AsSpan(i))));
        for (int i = 0; i + 1 < uv.Length; i += 2) mesh.Uv.Add(new Vector4(uv[i], uv[i + 1], 0, 0));
        for (int i = 0; i < uv.Length / 2; i++) mesh.Normals.Add(new Vector3(normals.AsSpan(i * 3)));
        mesh.AddPart(Primitive.Lines, indices);
        if (lines.Length == 6) AddSecondColours(mesh, ParseNumbers(lines[5]));
        mesh.MarkChanged();
    }

    static void AddSecondColours(Mesh mesh, float[] colours)
    {
        for (int i = 0; i + 3 < colours.Length; i += 4)
            mesh.Uv2.Add(new Vector4(Pack(colours[i], colours[i + 1]), Pack(colours[i + 2], colours[i + 3]), 0, 0));

        // Two 12-bit values in one number.
        static float Pack(float high, float low) => MathF.Floor(high * 4095) * 4096 + MathF.Floor(low * 4095);
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal separator whatever the player's locale.
    /// </summary>
    static float[] ParseNumbers(string line) => [.. line.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
}
