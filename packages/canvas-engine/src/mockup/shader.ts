/** One triangle over the whole picture. */
export const VERT = `#version 300 es
in vec2 a;
void main() { gl_Position = vec4(a, 0.0, 1.0); }`;

/**
 * Lays the design on the photo, pixel by pixel. Blurred copies of the photo are its smaller mipmap levels, and lengths are
 * in pixels of the photo. A photo that comes smaller than it is lacks `uLess` of the first levels.
 */
export const FRAG = `#version 300 es
precision highp float;

uniform sampler2D uPhoto, uDesign, uMask, uOcc;
uniform vec2 uOut, uSize;
uniform int uMode;
uniform mat3 uInv;
uniform vec4 uCyl;   // centre, radius at the top, top, bottom
uniform vec3 uCyl2;  // bow of the top rim, arc, bow of the bottom rim
uniform float uCylR2;
uniform vec4 uBox, uLook;
uniform float uInk, uRef, uHasDesign, uHasMask, uHasOcc, uScreen, uFade, uRecolor, uLess;
uniform vec3 uColor, uGround; // of the product, and of a screen without a picture
out vec4 pixel;

const float SHEEN = 0.2;

float luma(vec3 colour) { return dot(colour, vec3(0.299, 0.587, 0.114)); }
float light(vec2 at, float level) { return luma(textureLod(uPhoto, at, max(0.0, level - uLess)).rgb); }

// Broad folds bend the print: it follows the slope of the light well beyond a crease's sharp line.
vec2 fold(vec2 uv) {
  float most = uLook.w;
  if (most <= 0.0) return vec2(0.0);
  vec2 away = 32.0 / uSize;
  vec2 slope = vec2(light(uv + vec2(away.x, 0.0), 5.0) - light(uv - vec2(away.x, 0.0), 5.0),
                    light(uv + vec2(0.0, away.y), 5.0) - light(uv - vec2(0.0, away.y), 5.0));
  vec2 shift = slope * most * 10.0;
  float far = length(shift);
  return far > most ? shift * most / far : shift;
}

// The place on the print area, how far it faces the camera, and whether there is any surface.
vec4 onSurface(vec2 p) {
  if (uMode == 0) {
    vec3 q = uInv * vec3(p, 1.0);
    return vec4(q.xy / q.z, 1.0, 1.0);
  }
  float radius = mix(uCyl.y, uCylR2, clamp((p.y - uCyl.z) / (uCyl.w - uCyl.z), 0.0, 1.0));
  float across = (p.x - uCyl.x) / radius;
  float angle = asin(clamp(across, -0.9999, 0.9999));
  float facing = cos(angle);
  float top = uCyl.z + uCyl2.x * facing;
  float bottom = uCyl.w + uCyl2.z * facing;
  return vec4(0.5 + angle / uCyl2.y, (p.y - top) / (bottom - top), facing, abs(across) < 1.0 ? 1.0 : 0.0);
}

// How far a place lies inside 0 to 1, with an edge one pixel wide.
float inside(vec2 place) {
  vec2 edge = clamp(min(place, 1.0 - place) / max(fwidth(place), vec2(0.00001)) + 0.5, 0.0, 1.0);
  return edge.x * edge.y;
}

// The product in another colour, under the light and shade of the photo. On dark cloth shade hardly shows: its folds are seen by
// the light that their backs throw off, whatever the dye. What lies flat has the very colour.
vec3 dyed(vec2 uv, float lit) {
  float dark = 1.0 - luma(uColor);
  float raised = light(uv, 2.0) - light(uv, 6.0);
  float thrown = smoothstep(-0.35, 0.85, lit / uRef - 0.75 + raised * 6.0);
  vec3 sheen = vec3(dark * dark * SHEEN * (thrown - 0.5));
  return max(vec3(0.0), uColor * clamp(lit / uRef, 0.0, 1.25) + sheen);
}

// Ink that has sunk into the material, under the light, the weave and the shine of the photo.
vec4 printed(vec4 design, vec2 uv, float facing, float lit) {
  vec3 ink = mix(design.rgb, vec3(luma(design.rgb)), uInk);
  ink *= mix(1.0, clamp(light(uv, 1.0) / uRef, 0.0, 1.35), uLook.x);
  ink += (lit - light(uv, 2.5)) * uLook.z * 1.6;
  float bright = uRef + 0.015;
  float shine = smoothstep(bright, max(bright + 0.001, min(1.0, uRef + 0.12)), lit) * uLook.y;
  ink = 1.0 - (1.0 - clamp(ink, 0.0, 1.0)) * (1.0 - shine);
  float solid = design.a * (1.0 - uInk * 0.6) * mix(1.0, smoothstep(0.0, 0.35, facing), uFade);
  return vec4(ink, solid);
}

void main() {
  vec2 uv = vec2(gl_FragCoord.x / uOut.x, 1.0 - gl_FragCoord.y / uOut.y);
  vec3 photo = texture(uPhoto, uv).rgb;
  float lit = luma(photo);
  vec4 place = onSurface(uv * uSize + fold(uv));
  vec2 d = (place.xy - uBox.xy) / uBox.zw;
  float cover = inside(d) * inside(place.xy) * place.w * uHasDesign;
  vec2 across = dFdx(d), down = dFdy(d);
  if (uHasOcc > 0.5 && uScreen < 0.5) cover *= 1.0 - texture(uOcc, uv).r;
  if (uRecolor > 0.5 && uHasMask > 0.5) photo = mix(photo, dyed(uv, lit), texture(uMask, uv).r);

  // Most of a photo is no print: computers without a graphics card are twice as fast where nothing more is read.
  vec4 design = vec4(0.0);
  if (cover > 0.0) {
    // Colours come multiplied by how solid they are, so that edges stay clean when they are made smaller.
    design = textureGrad(uDesign, clamp(d, 0.0, 1.0), across, down);
    if (design.a > 0.0) design.rgb /= design.a;
  }
  if (uScreen > 0.5) {
    float other = max(photo.r, photo.b);
    float key = smoothstep(0.12, 0.4, photo.g - other);
    photo.g = min(photo.g, other + 0.02);
    float glass = 0.03 * (1.0 - uv.y);
    photo = mix(photo, mix(uGround, design.rgb * 0.97 + glass, design.a * cover), key);
  } else if (design.a > 0.0) {
    vec4 ink = printed(design, uv, place.z, lit);
    photo = mix(photo, clamp(ink.rgb, 0.0, 1.0), clamp(ink.a * cover, 0.0, 1.0));
  }
  pixel = vec4(photo, 1.0);
}`;
