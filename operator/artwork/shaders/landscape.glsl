uniform float water, snow, rough, trees, basin;
uniform vec3 ground, rock;

float terrain(vec2 x, int octaves) {
  vec2 p = x * .35 + seed * 17.3, d = vec2(0);
  float a = 0., b = 1.;
  for (int i = 0; i < octaves; i++) {
    vec3 n = noised(p);
    d += n.yz;
    a += b * n.x / (1. + dot(d, d) * rough);
    b *= mix(.32, .5, rough);
    p = turn * p * 2.;
  }
  // A valley lies before the eye.
  float height = a * mix(.9, 2.2, rough) - .35 + .9 * smoothstep(.6, 5., abs(x.x + .4 * sin(x.y * .5 + seed))) * rough;
  // Where water shall lie before the eye, the ground gives way.
  return height - basin * smoothstep(1., .35, length((x - vec2(0, 4)) * vec2(.16, .1)));
}

float march(vec3 from, vec3 ray, float far, int steps) {
  float t = .05, last = t, lh = 0., ly = 0.;
  for (int i = 0; i < steps; i++) {
    vec3 p = from + ray * t;
    float h = p.y - terrain(p.xz, 7);
    if (h < .0012 * t) return t - .3 * abs(h);
    if (t > far || (p.y > 4.2 && ray.y > 0.)) break;
    t += h * mix(.55, .35, rough) + .0008 * t;
  }
  return -1.;
}

vec3 surface(vec3 p, vec3 ray, float t) {
  float e = max(.0012 * t, .002);
  int octaves = 11;
  vec3 n = normalize(vec3(terrain(p.xz - vec2(e, 0), octaves) - terrain(p.xz + vec2(e, 0), octaves), 2. * e, terrain(p.xz - vec2(0, e), octaves) - terrain(p.xz + vec2(0, e), octaves)));
  float mottle = fbm(p.xz * 9., 5);
  vec3 c = mix(rock, ground, smoothstep(.55, .85, n.y + .25 * (mottle - .5)));
  c *= .6 + .8 * mottle;
  if (trees > 0.) {
    float wood = fbm(p.xz * 60., 4) * smoothstep(.5, .75, n.y) * trees;
    c *= 1. - .75 * wood; n = normalize(n + .7 * wood * vec3(noised(p.xz * 90.).yz, 0.).xzy);
  }
  float white = smoothstep(.5, .72, n.y + .35 * (p.y - 2.2 + 2. * snow) + .2 * mottle) * step(.001, snow) * smoothstep(1.9 - 2.2 * snow, 2.6 - 2.2 * snow, p.y + .5 * mottle);
  c = mix(c, vec3(.85, .9, 1.), white);
  float light = max(dot(n, sunAt()), 0.), shadow = 1.;
  float s = .03;
  for (int i = 0; i < 24; i++) { vec3 q = p + sunAt() * s; float h = q.y - terrain(q.xz, 5); shadow = min(shadow, 8. * h / s); if (shadow < 0.) break; s += max(h * .7, .03); }
  shadow = clamp(shadow, 0., 1.);
  return c * (light * shadow * glow * 2.1 + (.45 + .55 * n.y) * (zenith * .55 + horizon * .35) + .12 * max(dot(n, -sunAt() * vec3(1, 0, 1)), 0.) * horizon);
}

vec3 hazy(vec3 c, vec3 ray, float t, float y) {
  float amount = 1. - exp(-pow(t * fog * .09, 1.4) * exp(-max(y, 0.) * .35));
  return mix(c, mix(horizon, glow, .55 * pow(max(dot(ray, sunAt()), 0.), 6.)), amount);
}

vec3 look(vec3 from, vec3 ray, int steps) {
  float t = march(from, ray, 45., steps);
  return t < 0. ? sky(ray) : hazy(surface(from + ray * t, ray, t), ray, t, from.y + ray.y * t);
}

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  float ground0 = max(terrain(vec2(0), 7), water);
  vec3 from = vec3(0, ground0 + eye, 0);
  vec3 ray = normalize(vec3(uv.x, uv.y + pitch, 1.9));
  float t = march(from, ray, 45., 260);
  float w = water > -5. && ray.y < 0. ? (water - from.y) / ray.y : -1.;
  vec3 c;
  if (w > 0. && w < 45. && (t < 0. || w < t)) {
    vec3 p = from + ray * w;
    vec2 wave = (noised(p.xz * vec2(7., 22.)).yz * .5 + noised(p.xz * vec2(23., 60.)).yz * .5 + noised(p.xz * 1.7).yz * .4) * .012 / (1. + .12 * w);
    vec3 n = normalize(vec3(wave.x, 1., wave.y)), bounce = reflect(ray, n);
    bounce.y = abs(bounce.y) + .002;
    float mirror = .12 + .88 * pow(1. - max(dot(n, -ray), 0.), 4.);
    c = mix(zenith * .25 + ground * .05, look(p + vec3(0, .01, 0), bounce, 110), mirror);
    c += glow * pow(max(dot(bounce, sunAt()), 0.), 260.) * .8;
    c = hazy(c, ray, w * .7, 0.);
  } else c = t < 0. ? sky(ray) : hazy(surface(from + ray * t, ray, t), ray, t, from.y + ray.y * t);
  finish(c);
}
