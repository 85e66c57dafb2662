#version 300 es
precision highp float;
out vec4 colour;
uniform vec2 size;
uniform float seed, clouds, stars, fog, sunSize, eye, pitch;
uniform vec2 sun; // direction and height, in radians
uniform vec3 zenith, horizon, glow;

float hash(vec2 p) { vec3 q = fract(vec3(p.xyx) * .1031); q += dot(q, q.yzx + 33.33); return fract((q.x + q.y) * q.z); }
vec3 noised(vec2 x) {
  vec2 p = floor(x), w = fract(x), u = w * w * w * (w * (w * 6. - 15.) + 10.), du = 30. * w * w * (w * (w - 2.) + 1.);
  float a = hash(p), b = hash(p + vec2(1, 0)), c = hash(p + vec2(0, 1)), d = hash(p + vec2(1, 1));
  return vec3(a + (b - a) * u.x + (c - a) * u.y + (a - b - c + d) * u.x * u.y, du * (vec2(b - a, c - a) + (a - b - c + d) * u.yx));
}
const mat2 turn = mat2(.8, -.6, .6, .8);
float fbm(vec2 p, int octaves) { float s = 0., a = .5; for (int i = 0; i < octaves; i++) { s += a * noised(p).x; a *= .5; p = turn * p * 2.03; } return s; }

vec3 sunAt() { return normalize(vec3(sin(sun.x) * cos(sun.y), sin(sun.y), cos(sun.x) * cos(sun.y))); }

vec3 sky(vec3 ray) {
  float up = max(ray.y, 0.), near = max(dot(ray, sunAt()), 0.);
  vec3 c = mix(horizon, zenith, 1. - exp(-up * 4.5));
  c += glow * (.35 * pow(near, 6.) + .35 * pow(near, 48.)) * (1. - .5 * stars);
  c = mix(c, glow * 1.6, smoothstep(cos(sunSize), cos(sunSize * .94), dot(ray, sunAt())));
  if (stars > 0.) {
    vec2 p = ray.xy / (1. + ray.z) * 300.;
    float h = hash(floor(p));
    c += stars * step(.985, h) * smoothstep(.45, .0, length(fract(p) - .5)) * up * 3. * fract(h * 777.);
  }
  if (clouds > 0. && ray.y > .01) {
    vec2 p = ray.xz / (ray.y + .08) * .7 + seed;
    float d = fbm(p + fbm(p * 1.7, 4), 7), lit = fbm(p + sunAt().xz * .12 + fbm(p * 1.7, 4), 5);
    float cover = smoothstep(1. - clouds, 1.25 - clouds * .7, d) * smoothstep(.01, .14, ray.y);
    vec3 shade = mix(horizon * .55 + zenith * .3, glow * 1.05 + horizon * .15, clamp(.45 + (d - lit) * 5. + .4 * pow(near, 8.), 0., 1.));
    c = mix(c, shade, cover * .9);
  }
  return c;
}

// A film's curve, and a grain that hides the steps of the sky.
void finish(vec3 c) {
  c = c * (2.51 * c + .03) / (c * (2.43 * c + .59) + .14);
  colour = vec4(pow(clamp(c, 0., 1.), vec3(1. / 2.2)) + (hash(gl_FragCoord.xy) - .5) / 255., 1);
}
