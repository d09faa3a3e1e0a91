/*
 * Draws scenes of a few flat squares and compares single pixels with the colours that the rules of
 * the renderer demand. WithDisplay creates the hidden window and the GlDevice and has to surround
 * everything else; inside it Look places the camera, Square adds shapes, and See runs a frame,
 * renders and reads colours. The scene, the device and the shadows are static state, so each body
 * runs in Fresh.Run and the class belongs to the collection "Display".
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What a camera sees of small scenes, drawn without a window.</summary>
[Collection("Display")]
public class SceneDrawingTests
{
    private const int Side = 90;

    /// <summary>Colours of a picture of the first camera, at places from -1 to 1 across and up.</summary>
    private static string[] See(params ReadOnlySpan<(float X, float Y)> places)
    {
        Fresh.Steps();
        var picture = Camera.Main!.RenderNow(Side, Side)!;
        var seen = new string[places.Length];
        // Row 0 is the top, so Y is turned over: (-0.3, 0) becomes column 31 and row 45 of 90. X
        // must stay below 1 and Y above -1, or the index lands one past the edge.
        for (int i = 0; i < places.Length; i++)
            seen[i] = picture.At((int)((places[i].X + 1) / 2 * Side), (int)((1 - places[i].Y) / 2 * Side)).Hex;
        return seen;
    }

    private static void WithDisplay(Action body)
    {
        if (OperatingSystem.IsMacOS()) return; // that system draws on its first thread only, which belongs to the test runner
        Fresh.Run(() =>
        {
            // Disposed as soon as the body returns, so nothing may draw after that.
            using var window = new GameWindow("Test", 320, 180, offscreen: true);
            Graphics.Device = new GlDevice(window.Find, new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin")));
            body();
        });
    }

    private static Camera Look(Vector3 from, Vector3 at, float fov = 60) => Scenes.Persistent.Add("Camera", n =>
    {
        // The position comes first, since LookAt takes the direction from where the node stands.
        n.LocalPosition = from;
        n.LookAt(at);
        n.Add<Camera>(c => c.FieldOfView = fov);
    }).Need<Camera>();

    /// <summary>A flat square that faces +z.</summary>
    private static MeshRenderer Square(Vector3 place, int rgb, float side = 2, uint slot = 255)
    {
        float s = side / 2;
        Vector3 a = new(-s, -s, 0), b = new(s, -s, 0), c = new(s, s, 0), d = new(-s, s, 0);
        // The highest byte of a vertex colour holds the slot, not an opacity. With 255 the vertex
        // keeps its own colour; the tests that pass 2 or 3 colour it through _Clr2 or _Clr3 of the
        // material.
        var mesh = new Mesh
        {
            Name = "square", Positions = [a, b, c, a, c, d], Normals = [.. Enumerable.Repeat(Vector3.UnitZ, 6)],
            Colors = [.. Enumerable.Repeat(Color.Rgb(rgb).Packed & 0xFFFFFF | slot << 24, 6)],
        };
        return Scenes.Persistent.Add("Square", n =>
        {
            n.LocalPosition = place;
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, new Material { Shading = Shading.Flat }));
        }).Need<MeshRenderer>();
    }

    [DrawingFact]
    public void The_space_is_left_handed_and_faces_have_one_side() => WithDisplay(static () =>
    {
        // A striker who looks towards -z has +x at his left.
        var camera = Look(new Vector3(0, 0, 10), Vector3.Zero);
        Square(new Vector3(3, 0, 0), 0xFF0000);
        Square(new Vector3(-3, 0, 0), 0x00FF00);
        // Half a turn shows the camera its back, so this square must stay unseen and its place
        // black.
        Square(new Vector3(0, 3, 0), 0x0000FF).Node.LocalEuler = new Vector3(0, 180, 0);
        Assert.Equal(["FF0000", "00FF00", "000000"], See((-0.3f, 0), (0.3f, 0), (0, 0.3f)));

        // The mirrored camera sees the same faces, the other way round.
        (camera.Projection, camera.InvertCulling) = (camera.GetProjection(1) * Matrix4x4.CreateScale(-1, 1, 1), true);
        // Mirroring reverses the winding of every face on the screen. Without InvertCulling the
        // fronts would be left out and the backs drawn.
        Assert.Equal(["00FF00", "FF0000", "000000"], See((-0.3f, 0), (0.3f, 0), (0, 0.3f)));
    });

    [DrawingFact]
    public void Changes_show_in_the_next_picture() => WithDisplay(static () =>
    {
        Look(new Vector3(0, 0, 10), Vector3.Zero);
        // Black in the mesh: any other colour in the picture can only come from the material's
        // _Clr2.
        var square = Square(Vector3.Zero, 0, slot: 2);
        square.Material.SetColor("_Clr2", Color.Rgb(0x2F4BFF));
        Assert.Equal(["2F4BFF"], See((0, 0)));
        square.Material.SetColor("_Clr2", Color.Rgb(0xFFD21E));
        Assert.Equal(["FFD21E"], See((0, 0)));
        var picture = new Texture(1, 1, [0, 255, 0, 255]);
        square.Material.Texture = picture;
        // White leaves the colours of the texture as they are, so the next picture shows its green
        // alone.
        square.Material.SetColor("_Clr2", Color.White);
        Assert.Equal(["00FF00"], See((0, 0)));
        picture.Pixels[0] = 255;
        // The array is changed in place, so the reference stays the same and only Version tells
        // the device to load the pixels again. Red added to green makes FFFF00.
        picture.Version++;
        Assert.Equal(["FFFF00"], See((0, 0)));
        // What is only drawn from now on is not kept twice.
        Util.MakeTex2DReadonly(picture);
        Assert.Equal(["FFFF00"], See((0, 0)));
        Assert.Empty(picture.Pixels);
        // The net swings: its vertices move in place.
        for (int i = 0; i < 6; i++) square.Mesh!.Positions[i].X += 3;
        // As with the texture, the count announces a change in place. All vertices moved by 3
        // towards +x, which is left in the picture: the middle turns black and the left yellow.
        square.Mesh!.Version++;
        Assert.Equal(["000000", "FFFF00"], See((0, 0), (-0.3f, 0)));
        square.Node.SetActive(false);
        Assert.Equal(["000000"], See((-0.3f, 0)));
        square.Node.SetActive(true);
        Assert.Equal(["FFFF00"], See((-0.3f, 0)));
        square.Node.DestroyNow();
        // Takes the place of the square just destroyed; anything kept from that one would still
        // show yellow here.
        Square(new Vector3(3, 0, 0), 0xFF0000);
        Assert.Equal(["FF0000"], See((-0.3f, 0)));
    });

    [DrawingFact]
    public void Pictures_leave_the_card_with_their_owner() => WithDisplay(static () =>
    {
        var gl = Silk.NET.OpenGL.GL.GetApi(static name => SDL.SDL3.SDL_GL_GetProcAddress(name));
        World.Draw = ((GlDevice)Graphics.Device!).Draw;
        Look(new Vector3(0, 0, 10), Vector3.Zero);
        var square = Square(Vector3.Zero, 0xFFFFFF);
        int first = 0;
        for (int i = 0; i < 10; i++)
        {
            var picture = square.Material.Texture = new Texture(1, 1, [0, 255, 0, 255]);
            Assert.Equal(["00FF00"], See((0, 0)));
            if (i == 0) first = OnCard();
            // Nine of the ten pictures are destroyed and the last is kept, so in the end the card
            // should hold as many textures as it did with the first.
            if (i < 9) picture.Destroy();
        }
        // The count is taken only after these frames, so the textures need not be freed at the
        // moment of Destroy.
        Fresh.Steps(64);
        Assert.Equal(first, OnCard());

        // IsTexture is true only for names that were bound and not deleted. Counting up to 1000
        // relies on the driver handing out small numbers.
        int OnCard() => Enumerable.Range(1, 1000).Count(i => gl.IsTexture((uint)i));
    });

    [DrawingFact]
    public void A_veil_dims_what_comes_before_it_and_nothing_after() => WithDisplay(static () =>
    {
        Look(new Vector3(0, 0, 10), Vector3.Zero);
        Square(new Vector3(0, 0, 0), 0xFFFFFF, 8);
        Assert.Equal(["FFFFFF"], See((0.3f, 0)));
        // Stands farther from the camera than the white square and still covers it, through OnTop.
        // Order 2 puts it before the keeper with Order 5, which therefore keeps its full colour.
        var veil = Square(new Vector3(0, 0, -1), 0x000000, 8);
        veil.Material = new Material
        {
            Shading = Shading.Flat, Blend = true, OnTop = true, Order = 2,
            Color = Color.White.WithAlpha(0.6f)
        };
        var keeper = Square(new Vector3(0, 0, 1), 0xFF6B2C);
        keeper.Material.Order = 5;
        // The veil covers 0.6, so 0.4 of the white is left: 255 * 0.4 = 102, which is 66 in hex.
        Assert.Equal(["666666", "FF6B2C"], See((0.3f, 0), (0, 0)));
    });

    [DrawingFact]
    public void Each_lamp_darkens_the_ground_once() => WithDisplay(static () =>
    {
        // Slightly off the vertical, as a view straight along the up axis would leave open which
        // way is up in the picture.
        Look(new Vector3(0, 20, 0.1f), Vector3.Zero);
        Square(Vector3.Zero, 0xFFFFFF, 40).Node.LocalEuler = new Vector3(-90, 0, 0);
        // Two casters, one behind the other in the light of the first lamp; the second lamp shines from straight above.
        foreach (float high in (float[])[2, 3])
        {
            // (2, 2) and (3, 3) lie on one line from the middle of the ground towards (1, 1, 0),
            // so both shadows fall on (0, 0).
            var caster = Square(new Vector3(high, high, 0), 0xFF0000, 1);
            caster.Node.LocalEuler = new Vector3(90, 0, 0);
            caster.CastsShadow = true;
        }
        Graphics.Shadows = [new GroundShadow(new Vector3(1, 1, 0), Color.Black.WithAlpha(0.6f))];
        // One lamp leaves 255 * 0.4 = 102, or 66, under both casters. If each caster darkened the
        // ground for itself, it would be 29 already.
        Assert.Equal(["666666", "FFFFFF"], See((0, 0), (0, 0.5f)));
        Graphics.Shadows = [Graphics.Shadows[0], new GroundShadow(new Vector3(1, 1, 0.01f), Color.Black.WithAlpha(0.6f))];
        // The second direction is almost the first, so its shadow falls on the same spot, and
        // different lamps do add up: 102 * 0.4 is about 41, or 29 in hex.
        Assert.Equal(["292929"], See((0, 0)));
        // The setting wins over Graphics.Shadows, which still holds both lamps.
        Quality.Shadows = false;
        Assert.Equal(["FFFFFF"], See((0, 0)));
    });

    [DrawingFact]
    public void Painted_things_cover_or_add_light_and_people_wear_the_colours_of_their_side() => WithDisplay(static () =>
    {
        Look(new Vector3(0, 0, 10), Vector3.Zero);
        Square(new Vector3(0, 0, -1), 0x000080, 20);
        MeshRenderer Painted(float x, Shading shading, uint slot, params byte[] pixel)
        {
            var square = Square(new Vector3(x, 0, 0), 0xFFFFFF, slot: slot);
            square.Material = new Material { Shading = shading, Texture = new Texture(1, 1, pixel) { Multiplied = true }, Blend = true };
            return square;
        }
        // The colours are already multiplied by alpha, so the ground is only scaled: red 128
        // stays, and blue becomes 128 * (1 - 128/255), about 64. That is 800040.
        Painted(-3, Shading.Painted, 255, 128, 0, 0, 128);
        // With alpha 0 nothing of the ground is taken away and the green is purely added: 004080.
        Painted(0, Shading.Painted, 255, 0, 64, 0, 0);
        // The full green of the pixel is replaced by _Clr3, and alpha 0 adds it to the ground:
        // blue 1E + 80 = 9E, hence FFD29E.
        Painted(3, Shading.Crowd, 3, 0, 255, 0, 0).Material.SetColor("_Clr3", Color.Rgb(0xFFD21E));
        Assert.Equal(["000080", "800040", "004080", "FFD29E"], See((0, 0.5f), (0.3f, 0), (0, 0), (-0.3f, 0)));
    });

    [DrawingFact]
    public void Boots_press_a_spot_on_the_ground_that_fades_as_they_rise() => WithDisplay(static () =>
    {
        Look(new Vector3(0, 20, 0.1f), Vector3.Zero);
        Square(Vector3.Zero, 0xFFFFFF, 40).Node.LocalEuler = new Vector3(-90, 0, 0);
        Graphics.Shadows = [new GroundShadow(Vector3.UnitY, Color.Black.WithAlpha(0.2f))];
        var boot = Square(Vector3.Zero, 0xFFFFFF, 4);
        (boot.Node.LocalEuler, boot.Touches) = (new Vector3(-90, 0, 0), true);
        // Full black cannot be the lamp's shadow, which at 0.2 would leave CC. It is the spot that
        // Touches asks for, strongest at height 0.
        Assert.Equal(["000000"], See((0, 0)));
        boot.Node.LocalPosition = new Vector3(0, 5, 0);
        Assert.NotEqual(["000000"], See((0, 0)));
        boot.Node.LocalPosition = new Vector3(0, 20, 0);
        Assert.Equal(["FFFFFF"], See((0, 0)));
    });
}
