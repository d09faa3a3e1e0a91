namespace DuridaRuvir;

/// <summary>
/// The programs that run on the graphics card. Each source serves several variants, chosen by #define: a card without hardware runs both sides
/// of an if. Light is computed per vertex, as all faces are flat, in linear space; fog and blending happen in sRGB, as in a browser.
/// </summary>
internal static class Shaders
{
    /// <summary>Vectors in a row of the two tables: a place as three rows of a matrix; picture's place, shading, and seven colours.</summary>
    public const int PoseWidth = 3, PaintWidth = 9;
    public const int MaxLights = 6;

    private const string ViewBlock = """
        layout(std140) uniform View
        {
            mat4 uViewProjection;
            vec4 uEye;
            vec4 uForward;          // depth along the view is dot(uForward, vec4(place, 1))
            vec4 uFogColor;
            vec4 uFog;              // near, far
            vec4 uSky, uGround;
            vec4 uLightDirection[6], uLightColor[6];
            mat4 uUnproject;
            vec4 uSkyTop, uSkyMiddle, uSkyHorizon;
        };

        vec3 toScreen(vec3 c)
        {
            return mix(pow(c, vec3(0.41666)) * 1.055 - 0.055, c * 12.92, vec3(lessThanEqual(c, vec3(0.0031308))));
        }

        """;

    public const string SceneVertex = ViewBlock + """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec4 aNormal;
        layout(location = 2) in vec4 aColor;    // linear; alpha is the recolour slot
        layout(location = 3) in vec2 aUv;
        layout(location = 4) in uvec2 aPart;    // rows of its place and its colours
        #ifdef INSTANCED
        layout(location = 5) in vec4 aPlace;    // xyz and the phase of the hop
        layout(location = 6) in vec4 aTurn;     // scale and turn about y
        layout(location = 7) in vec4 aTint;
        uniform vec2 uHop;                      // height and time
        #endif
        #ifdef SHADOW
        uniform vec4 uFlat;                     // slope in x and z, height over the ground
        #endif

        uniform samplerBuffer uPoses, uPaints;
        out vec4 vColor;
        out vec2 vUv;
        out float vDepth;
        #ifdef STRIPED
        out vec3 vWhite;
        out float vStripe;
        #endif

        void main()
        {
            int pose = int(aPart.x) * 3, paints = int(aPart.y) * 9;
            vec4 row0 = texelFetch(uPoses, pose), row1 = texelFetch(uPoses, pose + 1), row2 = texelFetch(uPoses, pose + 2);
            vec4 p = vec4(aPosition, 1.0);
            vec3 n = aNormal.xyz;
        #ifdef INSTANCED
            float s = sin(aTurn.w), c = cos(aTurn.w);
            mat3 turn = mat3(c, 0.0, -s, 0.0, 1.0, 0.0, s, 0.0, c);
            p.xyz = turn * (p.xyz * aTurn.xyz) + aPlace.xyz;
            p.y += uHop.x * abs(sin((uHop.y * (1.6 + 0.5 * aPlace.w) + aPlace.w) * 3.14159265));
            n = turn * (n / aTurn.xyz);
        #endif
            vec3 world = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
        #ifdef SHADOW
            world = vec3(world.x - uFlat.x * world.y, uFlat.z + 0.0001 * world.y, world.z - uFlat.y * world.y);
            gl_Position = uViewProjection * vec4(world, 1.0);
        #else
            vec4 how = texelFetch(uPaints, paints + 1);    // lit, own light, fog, seen from both sides
            vec3 across = cross(row1.xyz, row2.xyz);
            n = vec3(dot(across, n), dot(cross(row2.xyz, row0.xyz), n), dot(cross(row0.xyz, row1.xyz), n)) * sign(dot(row0.xyz, across));
            n = normalize(n);
            n *= mix(1.0, sign(dot(n, uEye.xyz - world) + 1e-9), how.w);
            vec3 light = mix(uGround.rgb, uSky.rgb, 0.5 * n.y + 0.5);
            for (int i = 0; i < 6; i++) light += uLightColor[i].rgb * max(0.0, dot(n, uLightDirection[i].xyz));
            light = mix(vec3(1.0), light, how.x) + how.y;
            vec4 paint = texelFetch(uPaints, paints + 2 + int(aColor.a * 7.0 + 0.5));
            vec3 color = aColor.rgb * paint.rgb * light;
        #ifdef INSTANCED
            color *= aTint.rgb;
        #endif
        #ifdef STRIPED
            vWhite = toScreen(min(light, 1.0));
            vStripe = (world.x + world.y) / 3.0;
        #endif
        #ifdef TEXTURED
            vColor = vec4(color, paint.a);
            vec4 at = texelFetch(uPaints, paints);
            vUv = aUv * at.zw + at.xy;
            vUv.y = 1.0 - vUv.y;                        // pictures are kept from the top down
        #else
            vColor = vec4(toScreen(min(color, 1.0)), paint.a);
            vUv = aUv;
        #endif
            gl_Position = uViewProjection * vec4(world, 1.0);
            vDepth = dot(uForward, vec4(world, 1.0)) * how.z;
        #endif
        }
        """;

    public const string SceneFragment = ViewBlock + """
        in vec4 vColor;
        in vec2 vUv;
        in float vDepth;
        #ifdef STRIPED
        in vec3 vWhite;
        in float vStripe;
        #endif
        #ifdef TEXTURED
        uniform sampler2D uTexture;
        #endif
        #ifdef SHADOW
        uniform vec4 uShadowColor;
        #endif
        out vec4 oColor;

        void main()
        {
        #ifdef SHADOW
            oColor = uShadowColor;
        #else
            vec4 c = vColor;
        #ifdef TEXTURED
            c *= texture(uTexture, vUv);
            c.rgb = toScreen(min(c.rgb, 1.0));
        #endif
        #ifdef STRIPED
            float edge = abs(fract(vStripe) - 0.5) * 2.0, soft = max(fwidth(vStripe) * 2.0, 1e-5);
            c.rgb = mix(c.rgb, vWhite, clamp((edge - 0.5) / soft + 0.5, 0.0, 1.0));
        #endif
            c.rgb = mix(c.rgb, uFogColor.rgb, smoothstep(uFog.x, uFog.y, vDepth));
            oColor = c;
        #endif
        }
        """;

    /// <summary>The sky behind everything: three colours by the angle from straight up.</summary>
    public const string SkyVertex = ViewBlock + """
        out vec3 vRay;
        void main()
        {
            vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
            vec4 far = uUnproject * vec4(corner, 1.0, 1.0);
            vRay = far.xyz / far.w - uEye.xyz;
            gl_Position = vec4(corner, 1.0, 1.0);
        }
        """;

    public const string SkyFragment = ViewBlock + """
        in vec3 vRay;
        out vec4 oColor;
        void main()
        {
            float down = acos(clamp(normalize(vRay).y, -1.0, 1.0)) / 3.14159265;
            vec3 c = mix(uSkyTop.rgb, uSkyMiddle.rgb, clamp(down / 0.34, 0.0, 1.0));
            oColor = vec4(mix(c, uSkyHorizon.rgb, clamp((down - 0.34) / 0.16, 0.0, 1.0)), 1.0);
        }
        """;

    /// <summary>The interface: quads in pixels with y down, pictures with their colour already multiplied by their alpha.</summary>
    public const string FlatVertex = """
        layout(location = 0) in vec2 aPosition;
        layout(location = 1) in vec2 aUv;
        layout(location = 2) in vec4 aColor;
        uniform vec2 uSize;
        out vec2 vUv;
        out vec4 vColor;
        void main()
        {
            gl_Position = vec4(aPosition.x / uSize.x * 2.0 - 1.0, 1.0 - aPosition.y / uSize.y * 2.0, 0.0, 1.0);
            vUv = aUv;
            vColor = aColor;
        }
        """;

    public const string FlatFragment = """
        in vec2 vUv;
        in vec4 vColor;
        uniform sampler2D uTexture;
        out vec4 oColor;
        void main()
        {
            oColor = texture(uTexture, vUv) * vec4(vColor.rgb * vColor.a, vColor.a);
        }
        """;
}
