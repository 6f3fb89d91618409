/*
 * Builds small .glb files in memory and checks what ModelFile.Read makes of them: the change of
 * handedness, the error for a cut file and the splitting of large meshes. Glb packs JSON and
 * floats into the container, and the tests compare the resulting nodes and meshes with values
 * worked out from the file's numbers.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Vorrelund.Tests;

public class ModelFileTests
{
    /// <summary>A .glb as the standard lays it out: a header, a block of JSON, a block of numbers.</summary>
    internal static byte[] Glb(string json, float[] numbers)
    {
        // Blocks must end on a multiple of four bytes, so 45 characters are padded with spaces to
        // 48. The count is in characters, so the JSON has to be plain ASCII. Floats need no
        // padding.
        var text = Encoding.UTF8.GetBytes(json.PadRight((json.Length + 3) / 4 * 4));
        var data = MemoryMarshal.AsBytes<float>(numbers);
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write("glTF"u8);
        // The version, the length of the whole file and the length of the JSON. The 28 bytes are
        // 12 of header and 8 before each of the two blocks.
        foreach (int number in new[] { 2, 28 + text.Length + data.Length, text.Length }) writer.Write(number);
        writer.Write("JSON"u8);
        writer.Write(text);
        writer.Write(data.Length);
        writer.Write("BIN\0"u8);
        writer.Write(data);
        return file.ToArray();
    }

    /// <summary>In such a file a person looks along z and has the right hand at -x; the hand is turned to the person's left.</summary>
    private static byte[] Person() => Glb("""
        {"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0]}],
         "nodes":[{"name":"Body","translation":[0,2,0],"children":[1]},
                  {"name":"Hand_R","translation":[-0.5,0,0.25],"rotation":[0,0.70710678,0,0.70710678],"mesh":0}],
         "meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
         "buffers":[{"byteLength":36}],"bufferViews":[{"buffer":0,"byteLength":36}],
         "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3","min":[0,0,0],"max":[1,1,0]}]}
        """, [0, 0, 0, 1, 0, 0, 0, 1, 0]);

    [Fact]
    public void ARightHandStaysARightHand()
    {
        using var game = Game.Start();
        var person = ModelFile.Read("Person", Person()).Copy(Scene.World);
        var hand = person.Get("Body/Hand_R");
        // Reading negates x: the file's -0.5 becomes 0.5, and the body adds its height of 2.
        Near(new Vector3(0.5f, 2, 0.25f), hand.Position);
        Near(-Vector3.UnitX, hand.Forward);

        // The triangle faced the file's z, and so the hand's forward.
        var mesh = hand.Get<Mesh>().Data!;
        var (a, b, c) = (mesh.Positions[mesh.Triangles[0]], mesh.Positions[mesh.Triangles[1]], mesh.Positions[mesh.Triangles[2]]);
        // Negating x alone would turn the triangle's face to -z, so two of its corners must also
        // change places.
        Near(Vector3.UnitZ, Vector3.Normalize(Vector3.Cross(b - a, c - a)));
        // The file holds no normals; the reader has to work them out from the triangle.
        Near(Vector3.UnitZ, mesh.Normals[0]);
        Near(new Vector3(-1, 0, 0), mesh.Bounds.Min);
        Assert.Empty(Log.Problems);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(40)]
    [InlineData(-20)]
    public void ADamagedFileGivesOneClearMessage(int length)
    {
        var whole = Person();
        // The cuts leave nothing, part of the first four letters, a piece of the JSON, and too few
        // numbers behind a complete JSON.
        var part = whole[..(length < 0 ? whole.Length + length : length)];
        var error = Assert.Throws<InvalidDataException>(() => ModelFile.Read("Person", part));
        Assert.DoesNotContain('\n', error.Message);
    }

    /// <summary>Artists' files may count points with 32 bits; the GPU does with 16.</summary>
    [Fact]
    public void ALargeMeshBecomesSeveral()
    {
        const int Triangles = 30_000, Points = 3 * Triangles;
        var numbers = new float[Points * 4];
        for (int i = 0; i < Points; i++)
        {
            numbers[i * 3] = i;
            // The second part of the buffer holds the indices, as integer bits stored in floats.
            // They run backwards, from 89999 to 0, so a reader that ignored them would be noticed.
            numbers[Points * 3 + i] = BitConverter.Int32BitsToSingle(Points - 1 - i);
        }
        var file = Glb($$"""
            {"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0]}],"nodes":[{"name":"Rock","mesh":0}],
             "meshes":[{"primitives":[{"attributes":{"POSITION":0},"indices":1}]}],
             "buffers":[{"byteLength":{{Points * 16}}}],"bufferViews":[{"buffer":0,"byteLength":{{Points * 16}}}],
             "accessors":[{"bufferView":0,"componentType":5126,"count":{{Points}},"type":"VEC3"},
                          {"bufferView":0,"byteOffset":{{Points * 12}},"componentType":5125,"count":{{Points}},"type":"SCALAR"}]}
            """, numbers);

        var parts = ModelFile.Read("Rock", file).Get("Rock").All<Mesh>().Select(mesh => mesh.Data!).ToArray();
        Assert.All(parts, part => Assert.InRange(part.Positions.Length, 1, 65535));
        // Each point has its own number as x, so undoing the negation tells which point of the
        // file a corner came from.
        var corners = parts.SelectMany(part => part.Triangles.Select(corner => -part.Positions[corner].X));
        // The file's first triangle is 89999, 89998, 89997; with the last two swapped it becomes
        // 89999, 89997, 89998. Comparing the whole sequence also proves that splitting neither
        // loses nor reorders triangles.
        var turned = Enumerable.Range(0, Triangles).Select(i => Points - 3f * i).SelectMany(i => new[] { i - 1, i - 3, i - 2 });
        Assert.Equal(turned, corners);
    }

    internal static void Near(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} is not {expected}");
}
