namespace DuridaRuvir;

/// <summary>
/// The programs that run on the graphics card. Each source serves several variants, chosen by #define: a card without hardware runs both
/// sides of an if. Light is computed per vertex, as all faces are flat, in linear space; fog and blending happen in sRGB, as in a browser.
/// </summary>
internal static class Shaders
{
    /// <summary>
    /// Vectors in a row of the two tables: a place as three rows of a matrix; picture's place, shading, and seven colours.
    /// </summary>
    public const int PoseWidth = 3, PaintWidth = 9;
    public const int MaxLights = 6;

    private const string ViewBlock = """
        layout(std140) uniform View
        {
            mat4 uViewProjection;
            vec4 uEye;
            vec4 uForward;          // depth along the view is dot(uForward, vec4(place, 1))
            vec4 uFogColor;
            vec4 uFog;              // near, far, light of the crowd, part of the lamps that are lit
            vec4 uSky, uGround;
            vec4 uLightDirection[6], uLightColor[6];
            mat4 uUnproject;
            vec4 uSkyTop, uSkyMiddle, uSkyHorizon;  // the last one's alpha: the corners are darker
            vec4 uCrowd;            // its time; who is glad; seconds since and left
        };

        vec3 toScreen(vec3 c)
        {
            return mix(pow(c, vec3(0.41666)) * 1.055 - 0.055, c * 12.92, vec3(lessThanEqual(c, vec3(0.0031308))));
        }

        """;

    /// <summary>How people, flags and paper in the stands move: each vertex' normal holds delay, share of the sway, light.</summary>
    private const string Stir = """
        #ifdef CROWD
        /// Metres from its place; the picture's place changes with the pose.
        vec3 stir(inout vec2 uv, vec3 n, bool far)
        {
            float t = uCrowd.x, mood = uCrowd.y, since = uCrowd.z, left = uCrowd.w;
            float d = abs(n.x), h = fract(61.0 * d);    // h is everybody's own number
            bool guest = n.x < 0.0, glad = mood * (guest ? -1.0 : 1.0) > 0.5;
            if (!far && uv.x > 1.5)
            {
                // Paper, thrown when the player's side is glad.
                uv.x -= 2.0;
                float age = 0.9 * (since - 0.9 * d), fallen = (1.6 + 1.2 * h) * age;
                if (mood < 0.5 || age < 0.0) return vec3(0.0, -1000.0, 0.0);
                float tall = (0.33 + 0.67 * cos((5.0 + 6.0 * h) * age)) * min(1.0, 2.0 * left);     // it turns, and is gone when the joy ends
                return vec3(0.32 * sin((2.0 + 2.0 * h) * age + 30.0 * h), n.y * 0.065 * (tall - 1.0) - fallen, 0.0);
            }
            if (n.y < 0.0)
            {
                // Cloth, by the way from its pole.
                float k = glad ? min(1.0, 3.0 * min(since, left)) : 0.0;    // a glad flag turns once more in 2.6 s, so it does not jump
                return vec3(0.10, 0.18, 0.0) * (-n.y * (1.0 + 1.2 * k) * sin(2.6 * t + (glad ? 2.41661 * since : 0.0) + 40.0 * h + 5.0 * n.y));
            }
            vec3 way = vec3(far ? 0.0 : 0.032 * n.y * sin((0.9 + h) * t + 40.0 * h), 0.0, 0.0);
            if (abs(mood) < 0.5 || h >= 0.92 || since <= 0.9 * d || left <= 0.9 * h) return way;
            float beat = (1.5 + 0.5 * h) * t + 7.0 * h, pose = glad ? (fract(beat) < 0.5 ? 1.0 : 2.0) : 3.0;
            if (!far)
            {
                // The tight outline grows to the whole picture, for raised arms.
                float x = (fract(16.0 * uv.x) - 0.5) * 0.80, wide = sign(x) * 0.392 - x, tall = n.y > 0.9 ? 1.2 - (uv.y - 0.75) * 4.8 : 0.0;
                uv += vec2(wide / 12.8, tall / 4.8);
                way += 1.08 * vec3(wide, tall, 0.0);
                if (glad) way.y += 0.22 * abs(sin(3.14159265 * beat)) * min(1.0, 2.0 * (left - 0.9 * h));
            }
            uv.y -= 0.25 * pose;
            return way;
        }
        #endif

        """;

    public const string SceneVertex = ViewBlock + Stir + """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec4 aNormal;
        layout(location = 2) in vec4 aColor;    // linear; alpha is the recolour slot
        layout(location = 3) in vec2 aUv;
        layout(location = 4) in uvec2 aPart;    // rows of its place and its colours
        #ifdef SHADOW
        uniform vec4 uFlat;                     // slope in x and z, height over the ground
        out vec3 vGround;                       // way from the hips, and whether there are any; or how dark a touch is
        #endif
        #ifdef CROWD
        out vec3 vLight;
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
        #ifdef CROWD
            vec2 uv = aUv;
            bool far = texelFetch(uPaints, paints + 1).x > 0.5;
            p.xyz += stir(uv, n, far) * vec3(-5.0, 5.0, 5.0);   // metres to the game's units
        #endif
            vec3 world = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
        #ifdef SHADOW
        #ifdef FIGURE
            vGround = vec3(aColor.r * clamp(1.15 - 0.35 * world.y, 0.0, 1.0));
        #endif
            world = vec3(world.x - uFlat.x * world.y, uFlat.z + 0.0001 * world.y, world.z - uFlat.y * world.y);
        #ifndef FIGURE
            int hips = pose - int(aUv.x * aUv.y + 0.5) * 3;
            vGround = vec3(world.x - texelFetch(uPoses, hips).w, world.z - texelFetch(uPoses, hips + 2).w, aUv.y);
        #endif
            gl_Position = uViewProjection * vec4(world, 1.0);
        #elif defined(PAINTED)
            vec4 how = texelFetch(uPaints, paints + 1);
            vec4 paint = texelFetch(uPaints, paints + 2 + int(aColor.a * 7.0 + 0.5));
            vColor = vec4(toScreen(aColor.rgb * paint.rgb), paint.a);
            gl_Position = uViewProjection * vec4(world, 1.0);
            float depth = dot(uForward, vec4(world, 1.0));
            vDepth = smoothstep(uFog.x, uFog.y, depth) * how.z;
        #ifdef CROWD
            // Less light and more air make people blue, but not before the long lens behind the goal.
            float air = far ? (uEye.z < -95.0 ? 0.25 : 1.0) : smoothstep(200.0, 280.0, depth);
            vLight = n.z * uFog.z * mix(vec3(0.74, 0.84, 1.20), vec3(1.0), min(1.0, 1.15 * n.z * n.z)) * mix(vec3(1.0), vec3(0.70, 0.84, 1.22), air);
            vLight *= 0.38 + 0.62 * uFog.w;
            vColor.rgb *= vLight;
            vDepth = max(vDepth, 0.14 * air);
        #else
            vec2 uv = aUv;
            vColor.rgb *= mix(0.38 + 0.62 * uFog.w, 1.0, how.y);
        #endif
            vec4 at = texelFetch(uPaints, paints);
            vUv = uv * at.zw + at.xy;
            vUv.y = 1.0 - vUv.y;
        #else
            vec4 how = texelFetch(uPaints, paints + 1);    // lit (2: metal), own light, fog, seen from both sides
            vec3 across = cross(row1.xyz, row2.xyz);
            n = vec3(dot(across, n), dot(cross(row2.xyz, row0.xyz), n), dot(cross(row0.xyz, row1.xyz), n)) * sign(dot(row0.xyz, across));
            n = normalize(n);
            n *= mix(1.0, sign(dot(n, uEye.xyz - world) + 1e-9), how.w);
            vec3 light = mix(uGround.rgb, uSky.rgb, 0.5 * n.y + 0.5);
            for (int i = 0; i < 6; i++) light += uLightColor[i].rgb * max(0.0, dot(n, uLightDirection[i].xyz));
            light = mix(vec3(1.0), light, min(how.x, 1.0)) + how.y;
            int slot = int(aColor.a * 7.0 + 0.5);
            vec4 paint = texelFetch(uPaints, paints + 2 + slot);
        #ifdef FIGURE
            // A warm side towards the key lamp and a cool one, an edge of light before the dark stand, folds even in black cloth, and a
            // gleam that is strongest on boots and gloves.
            vec3 eye = normalize(uEye.xyz - world);
            bool gloss = slot == 4, skin = slot == 5, hair = slot == 6;
            vec3 shade = skin ? vec3(0.80, 0.58, 0.56) : vec3(0.62, 0.67, 0.96);
            light *= mix(shade, vec3(1.24, 1.17, 1.05), smoothstep(-0.15, 0.90, dot(n, uLightDirection[0].xyz)));
            vec3 albedo = mix(vec3(0.014, 0.017, 0.036), vec3(1.0), paint.rgb) * aColor.rgb;
            vec3 rim = vec3(0.32, 0.45, 0.70) * smoothstep(0.50, 0.88, 1.0 - abs(dot(n, eye))) * clamp(0.35 + 0.9 * n.y, 0.0, 1.0);
            float gleam = pow(max(0.0, dot(n, normalize(eye + uLightDirection[0].xyz))), 8.0);
            vec3 color = albedo * light + rim * ((hair ? 0.05 : 0.20) + 1.05 * albedo)
                + vec3(1.0, 0.96, 0.88) * gleam * (gloss ? 0.16 : skin ? 0.08 : hair ? 0.025 : 0.03);
        #else
            vec3 color = aColor.rgb * paint.rgb * light;
            if (how.x > 1.5)
            {
                // It mirrors lamps above, the dark stand and half bright grass; its sides are dark, and one strip on the left is light.
                vec3 back = reflect(normalize(world - uEye.xyz), n);
                float around = mix(0.08, 1.30, smoothstep(0.02, 0.60, back.y)) + 0.72 * smoothstep(-0.05, -0.70, back.y);
                around *= 1.12 - 0.66 * smoothstep(0.35, 0.95, abs(back.x)) + 0.55 * smoothstep(0.30, 0.0, abs(back.x + 0.45));
                float lamp = max(0.0, dot(back, uLightDirection[0].xyz)), side = max(0.0, dot(back, uLightDirection[1].xyz));
                lamp = pow(lamp, 14.0) + 0.6 * pow(side, 24.0);
                color = aColor.rgb * paint.rgb * (around + how.y);
                // Gold never turns lemon.
                color = color / max(1.0, max(color.r, color.g)) + vec3(1.0, 0.90, 0.66) * lamp * 0.9;
            }
        #endif
        #ifdef STRIPED
            vWhite = toScreen(min(light, 1.0));
            vStripe = (world.x + world.y) / 3.0;
        #endif
        #ifdef TEXTURED
            // What the slot's number leaves over tells how far a clipped text has faded.
            vColor = vec4(color, paint.a * (1.0 - clamp(2.0 * (aColor.a * 7.0 - float(slot)), 0.0, 1.0)));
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
        #if !defined(SHADOW) && (defined(PAINTED) || defined(FIGURE))
            // Brightness leads to the goal: the corners of the picture are darker and bluer.
            if (uSkyHorizon.a > 0.5)
            {
                vec2 at = clamp(gl_Position.xy / max(gl_Position.w, 0.001), -1.5, 1.5) * vec2(0.74, gl_Position.y > 0.0 ? 1.0 : 0.62);
                vec3 lead = mix(vec3(1.13, 1.11, 1.06), vec3(0.50, 0.54, 0.76), smoothstep(0.22, 1.45, dot(at, at)));
                vColor.rgb *= lead;
        #ifdef CROWD
                vLight *= lead;
        #endif
            }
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
        in vec3 vGround;
        uniform vec4 uShadowColor;
        #endif
        #ifdef CROWD
        in vec3 vLight;
        #endif
        out vec4 oColor;

        void main()
        {
        #ifdef SHADOW
            oColor = uShadowColor;
        #ifdef FIGURE
            oColor.a *= vGround.x;
        #else
            // Dark under a player and faint at his head's end: by the place alone, so that overlapping parts show no seam.
            oColor.a *= mix(1.0, mix(2.3, 0.12, smoothstep(0.5, 8.0, length(vGround.xy))), vGround.z);
        #endif
        #elif defined(PAINTED)
        #if defined(CROWD) && defined(TEXTURED)
            // A step softer than the players, who stand before them. Seen from behind the goal they are small enough.
            vec4 t = texture(uTexture, vUv, uEye.z < -95.0 ? 0.0 : 1.1);
        #elif defined(TEXTURED)
            vec4 t = texture(uTexture, vUv);
        #else
            vec4 t = vec4(1.0);
        #endif
        #ifdef CROWD
            vec3 c = (t.r * vec3(0.98, 0.70, 0.58) + t.b * vec3(0.80, 0.87, 1.00)) * vLight + t.g * vColor.rgb + t.a * vec3(0.015, 0.025, 0.09);
        #else
            vec3 c = t.rgb * vColor.rgb;
        #endif
            oColor = vec4(mix(c, uFogColor.rgb * t.a, vDepth), t.a) * vColor.a;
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
        // a page of letters is only as high as it is full
        uniform float uShare;
        out vec2 vUv;
        out vec4 vColor;
        void main()
        {
            gl_Position = vec4(aPosition.x / uSize.x * 2.0 - 1.0, 1.0 - aPosition.y / uSize.y * 2.0, 0.0, 1.0);
            vUv = vec2(aUv.x, aUv.y * uShare);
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
