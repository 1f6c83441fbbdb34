using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>A program for the graphics card, written as the body that computes <c>result</c> from the common inputs.</summary>
public sealed unsafe class Shader
{
    private const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 texCoord;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 flashColor;
        layout(location = 4) in vec4 effects;
        uniform vec4 target;
        out vec2 uv;
        out vec4 tint;
        out vec4 flash;
        out vec2 effect;
        flat out int slot;
        void main() {
            uv = texCoord;
            tint = color;
            flash = flashColor;
            effect = vec2(effects.y, effects.z * 4.0);
            slot = int(effects.x * 255.0 + 0.5);
            gl_Position = vec4(position * target.xy + target.zw, 0.0, 1.0);
        }
        """;

    // Colours are premultiplied all the way.
    private const string Head = """
        #version 330
        in vec2 uv;
        in vec4 tint;
        in vec4 flash;
        in vec2 effect;
        flat in int slot;
        uniform sampler2D t0; uniform sampler2D t1; uniform sampler2D t2; uniform sampler2D t3;
        uniform sampler2D t4; uniform sampler2D t5; uniform sampler2D t6; uniform sampler2D t7;
        out vec4 result;

        """;

    private readonly Dictionary<string, int> locations = [];
    private readonly string body;
    private uint id;
    private bool compiled;

    public Shader(string name, string body)
    {
        Name = name;
        this.body = body;
    }

    public string Name { get; }

    internal uint Id
    {
        get
        {
            if (!compiled)
            {
                Compile();
            }

            return id;
        }
    }

    internal void Set(string name, ReadOnlySpan<float> value, ShaderUniformDataType type)
    {
        var location = Locate(name);
        if (location >= 0)
        {
            fixed (float* data = value)
            {
                Rlgl.SetUniform(location, data, (int)type, 1);
            }
        }
    }

    internal void Set(string name, int value)
    {
        var location = Locate(name);
        if (location >= 0)
        {
            Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Int, 1);
        }
    }

    internal void Unload()
    {
        if (id != 0)
        {
            Rlgl.UnloadShaderProgram(id);
        }

        id = 0;
        compiled = false;
        locations.Clear();
    }

    private void Compile()
    {
        compiled = true;
        var vertex = Marshal.StringToCoTaskMemUTF8(Vertex);
        var fragment = Marshal.StringToCoTaskMemUTF8(Head + body);
        id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        Marshal.FreeCoTaskMem(vertex);
        Marshal.FreeCoTaskMem(fragment);
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
        {
            Log.Error($"shader {Name} does not compile");
            id = this == Shaders.Sprite ? 0 : Shaders.Sprite.Id;
        }

        Rlgl.EnableShader(id);
        for (var i = 0; i < SlotNames.Length; i++)
        {
            Set(SlotNames[i], i);
        }
    }

    internal static readonly string[] SlotNames = ["t0", "t1", "t2", "t3", "t4", "t5", "t6", "t7"];

    private int Locate(string name)
    {
        if (!locations.TryGetValue(name, out var location))
        {
            var text = Marshal.StringToCoTaskMemUTF8(name);
            location = Rlgl.GetLocationUniform(id, (sbyte*)text);
            Marshal.FreeCoTaskMem(text);
            locations.Add(name, location);
        }

        return location;
    }
}

/// <summary>The game's shaders by name.</summary>
public static class Shaders
{
    // A choice among eight textures makes a software renderer read all eight for every pixel.
    private static readonly Shader[] sprites = [CreateSprite(1), CreateSprite(2), CreateSprite(4), CreateSprite(8)];

    /// <summary>Draws nearly everything: tint, flash, grey and brightness come with the vertices, and so does the choice of texture.</summary>
    public static Shader Sprite => sprites[^1];

    /// <summary>The same, cut out by the picture "t4" and the edges of its area.</summary>
    internal static readonly Shader CutSprite = CreateSprite(4, """
        uniform vec3 shapeX; uniform vec3 shapeY; uniform vec4 shapeUv;
        float seen() {
            vec3 pixel = vec3(gl_FragCoord.xy, 1.0);
            vec2 at = vec2(dot(shapeX, pixel), dot(shapeY, pixel));
            vec2 edge = clamp(min(at, 1.0 - at) / max(fwidth(at), 0.00001) + 0.5, 0.0, 1.0);
            return edge.x * edge.y * texture(t4, shapeUv.xy + clamp(at, 0.0, 1.0) * shapeUv.zw).a;
        }

        """);

    /// <summary>One pass of a soft blur; "_Step" is the way to the next pixel, across or down.</summary>
    public static readonly Shader Blur = new("Gaussian Blur", """
        uniform vec2 _Step;
        void main() {
            vec4 c = texture(t0, uv) * 0.227027;
            c += (texture(t0, uv + _Step * 1.384615) + texture(t0, uv - _Step * 1.384615)) * 0.316216;
            c += (texture(t0, uv + _Step * 3.230769) + texture(t0, uv - _Step * 3.230769)) * 0.070270;
            result = c * tint;
        }
        """);

    /// <summary>Lays the light map over a finished view: "_Ambient" is what unlit places keep, and nothing gets brighter than it is.</summary>
    public static readonly Shader LightCombine = new("Light Combine", """
        uniform vec4 _Ambient;
        void main() {
            vec4 c = texture(t0, uv);
            vec3 light = texture(t1, uv).rgb;
            result = vec4(c.rgb * min(_Ambient.rgb + light, vec3(1.0)), c.a) * tint;
        }
        """);

    internal static Shader SpriteFor(int textures) => sprites[textures switch { 1 => 0, 2 => 1, <= 4 => 2, _ => 3 }];

    internal static void Unload()
    {
        foreach (var shader in sprites)
        {
            shader.Unload();
        }

        CutSprite.Unload();
        Blur.Unload();
        LightCombine.Unload();
    }

    /// <param name="seen">A function that says how much of a pixel is shown.</param>
    private static Shader CreateSprite(int textures, string seen = "float seen() { return 1.0; }\n")
    {
        var read = new StringBuilder(seen).Append("vec4 read() {");
        for (var i = 0; i < textures - 1; i++)
        {
            read.Append($" if (slot == {i}) return texture(t{i}, uv);");
        }

        read.Append($" return texture(t{textures - 1}, uv); }}\n");
        return new Shader("Sprites/Default", read + """
            void main() {
                vec4 c = read();
                float light = dot(c.rgb, vec3(0.299, 0.587, 0.114));
                c.rgb = mix(c.rgb, vec3(light), effect.x) * effect.y;
                float fill = smoothstep(0.12, 0.24, light / max(c.a, 0.01));
                c.rgb = mix(c.rgb, flash.rgb * c.a, flash.a * fill);
                result = c * tint * seen();
            }
            """);
    }
}

/// <summary>A shader with its values, for the few things the common look cannot do. Each material is a draw call of its own.</summary>
public sealed class Material(Shader shader)
{
    private readonly Dictionary<string, (Vector4 Value, ShaderUniformDataType Type)> values = [];

    public Shader Shader { get; } = shader;

    /// <summary>Beside the drawn texture: "_Light" and the like; the first is t1.</summary>
    internal List<Texture> Textures { get; } = [];

    public void SetVector(string name, Vector2 value) => values[name] = (new Vector4(value, 0, 0), ShaderUniformDataType.Vec2);

    public void SetVector(string name, Vector4 value) => values[name] = (value, ShaderUniformDataType.Vec4);

    public void SetColor(string name, Color value) => SetVector(name, value.AsVector());

    public void SetTextures(params ReadOnlySpan<Texture> textures)
    {
        Textures.Clear();
        Textures.AddRange(textures);
    }

    internal void Apply()
    {
        Span<float> floats = stackalloc float[4];
        foreach (var (name, (value, type)) in values)
        {
            value.CopyTo(floats);
            Shader.Set(name, floats, type);
        }
    }
}
