/*
 * Builds one OpenGL program from a vertex and a fragment source, with the same defines placed
 * before both. The constructor does all the work and throws with the driver's log when compiling
 * or linking fails.
 */
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>One variant of a shader source.</summary>
internal sealed class GlProgram
{
    private readonly GL _gl;
    public uint Id { get; }
    public int Flat { get; }
    public int ShadowColor { get; }
    public int Size { get; }
    public int Share { get; }

    public GlProgram(GL gl, string vertex, string fragment, params ReadOnlySpan<string> defines)
    {
        _gl = gl;
        // GLSL wants #version ahead of all other code, so it is added here and the defines follow
        // it.
        var head = new System.Text.StringBuilder("#version 330 core\n");
        foreach (var d in defines) head.Append("#define ").Append(d).Append('\n');
        uint v = Compile(ShaderType.VertexShader, head + vertex), f = Compile(ShaderType.FragmentShader, head + fragment);
        Id = gl.CreateProgram();
        gl.AttachShader(Id, v);
        gl.AttachShader(Id, f);
        gl.LinkProgram(Id);
        if (gl.GetProgram(Id, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException(gl.GetProgramInfoLog(Id));
        gl.DeleteShader(v);
        gl.DeleteShader(f);

        uint block = gl.GetUniformBlockIndex(Id, "View");
        // A variant without the View block yields uint.MaxValue; otherwise the block reads from
        // binding point 0.
        if (block != uint.MaxValue) gl.UniformBlockBinding(Id, block, 0);
        // Uniform1 writes to the program in use, so this must come first.
        gl.UseProgram(Id);
        gl.Uniform1(Find("uTexture"), 0);
        gl.Uniform1(Find("uPoses"), 1);
        gl.Uniform1(Find("uPaints"), 2);
        (Flat, ShadowColor, Size, Share) = (Find("uFlat"), Find("uShadowColor"), Find("uSize"), Find("uShare"));
    }

    /// <summary>
    /// Gives -1 for a uniform the variant lacks, and OpenGL ignores writes to -1.
    /// </summary>
    private int Find(string uniform) => _gl.GetUniformLocation(Id, uniform);

    private uint Compile(ShaderType type, string source)
    {
        uint s = _gl.CreateShader(type);
        _gl.ShaderSource(s, source);
        _gl.CompileShader(s);
        if (_gl.GetShader(s, ShaderParameterName.CompileStatus) == 0) throw new InvalidOperationException(_gl.GetShaderInfoLog(s));
        return s;
    }
}
