// Ears: 0 round, 1 pointed, 2 long, 3 hanging. How far they reach, and how far apart they stand.
uniform float ears, reach, apart, patches, stripes, mane, snout, brows;
uniform vec3 fur, belly, inner, nose, wall, shirt;

float ball(vec3 p, vec3 r) { float k = length(p / r); return k * (k - 1.) / length(p / (r * r)); }
float smin(float a, float b, float k) { float h = clamp(.5 + .5 * (b - a) / k, 0., 1.); return mix(b, a, h) - k * h * (1. - h); }
vec2 nearer(vec2 a, vec2 b) { return a.x < b.x ? a : b; }

float ear(vec3 p) {
  if (ears < .5) return ball(p - vec3(apart, .72, -.05), vec3(.33, .33, .16) * reach);
  if (ears < 1.5) {
    vec3 q = p - vec3(apart, .7, -.05);
    q.xy = mat2(.93, .36, -.36, .93) * q.xy;
    float wide = .34 * reach * clamp(1. - (q.y + .15) / (.78 * reach), 0., 1.);
    return max(length(vec2(q.x, q.z * 1.8)) - wide, max(q.y - .6 * reach, -q.y - .3)) * .6;
  }
  if (ears < 2.5) {
    vec3 q = p - vec3(apart * .8 + .12 * p.y * p.y * .25, 1.15, -.05);
    return ball(q, vec3(.19, .62 * reach, .13));
  }
  vec3 q = p - vec3(.93, .22, .02);
  q.xy = mat2(.96, -.26, .26, .96) * q.xy;
  return ball(q, vec3(.2, .5 * reach, .26));
}

// Distance and what it is: 0 fur, 1 eye, 2 nose, 3 shirt, 4 mane, 5 mouth.
vec2 map(vec3 p) {
  vec3 q = vec3(abs(p.x), p.yz);
  float head = ball(p, vec3(1., .88, .86));
  head = smin(head, ball(q - vec3(.38, -.3, .34), vec3(.5, .42, .46)), .25);
  head = smin(head, ball(p - vec3(0, -.26, .72), vec3(.36, .26, .3 * snout)), .12);
  head = smin(head, ear(q), .06);
  vec2 found = vec2(head, 0.);
  found = nearer(found, vec2(ball(q - vec3(.39, .1, .76), vec3(.135, .165, .1)), 1.));
  found = nearer(found, vec2(ball(p - vec3(0, -.13, .76 + .26 * snout), vec3(.13, .09, .08)), 2.));
  found = nearer(found, vec2(ball(p - vec3(0, -1.75, -.1), vec3(1.15, .95, .7)), 3.));
  if (mane > 0.) {
    float angle = atan(p.y, p.x), tuft = .07 * abs(sin(angle * 9.));
    found = nearer(found, vec2((length(vec2(length(p.xy) - .98, (p.z + .1) * .8)) - .36 - tuft) * .7, 4.));
  }
  return found;
}

vec3 skin(vec3 p, float id) {
  if (id == 1.) return vec3(.012, .01, .012);
  if (id == 2.) return nose;
  if (id == 3.) return shirt;
  if (id == 4.) return inner;
  vec3 q = vec3(abs(p.x), p.yz), c = fur;
  c = mix(c, belly, smoothstep(.06, -.06, ball(vec3(q.x, p.y + .42, p.z - .7), vec3(.5, .34, .6))));
  if (patches > 0.) c = mix(c, inner, patches * smoothstep(.03, -.03, ball(q - vec3(.43, .07, .7), vec3(.25, .3, .4))));
  float line = sin(q.x * 3. + p.y * 14.) * step(.35, p.y) + sin(p.y * 17. + q.x * 3.) * step(.72, q.x);
  c = mix(c, inner, stripes * smoothstep(.55, .75, line) * step(p.y, .95));
  float within = ear(vec3(q.x, q.y, q.z - .1)) + .1;
  if (p.z > -.05 && q.y > (ears > 2.5 ? -9. : .55)) c = mix(c, inner, smoothstep(.07, .03, within) * step(length(p / vec3(1., .9, .9)), 1.25 + 9. * step(.5, ears)) * step(1.04, length(p / vec3(1., .88, .86))));
  c = mix(c, vec3(1., .32, .3), .35 * smoothstep(.2, .05, length(q.xy - vec2(.66, -.2))) * step(0., p.z));
  // The mouth.
  vec2 m = vec2(abs(q.x - .1), p.y + .31);
  float smile = abs(length(m - vec2(0, .04)) - .1);
  if (p.z > .6 && p.y < -.27) c = mix(c, vec3(.06, .02, .03), smoothstep(.025, .012, smile) * step(q.x, .2));
  c = mix(c, vec3(.1, .05, .04), brows * smoothstep(.035, .02, abs(p.y - .38 + .5 * pow(q.x - .4, 2.))) * step(abs(q.x - .4), .13) * step(0., p.z));
  return c;
}

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  vec3 total = vec3(0);
  for (float s = 0.; s < 4.; s++) {
    vec2 at = uv + (vec2(mod(s, 2.), floor(s / 2.)) - .5) / size.y;
    vec3 from = vec3(0, .05, 6.2), ray = normalize(vec3(at * 1.62 + vec2(0, .12), -6.2));
    ray.xz = mat2(.97, -.24, .24, .97) * ray.xz;
    from.xz = mat2(.97, -.24, .24, .97) * from.xz;
    float t = 3.5, id = -1.;
    for (int i = 0; i < 110; i++) { vec2 d = map(from + ray * t); if (d.x < .001) { id = d.y; break; } t += d.x * .8; if (t > 10.) break; }
    vec3 c = wall * (1.25 - .45 * length(at - vec2(-.3, .4)));
    if (id >= 0.) {
      vec3 p = from + ray * t;
      vec2 e = vec2(.002, 0);
      vec3 n = normalize(vec3(map(p + e.xyy).x - map(p - e.xyy).x, map(p + e.yxy).x - map(p - e.yxy).x, map(p + e.yyx).x - map(p - e.yyx).x));
      vec3 light = normalize(vec3(-.5, .8, .9)), half_ = normalize(light - ray);
      float shade = 1., s2 = .04;
      for (int i = 0; i < 22; i++) { float h = map(p + n * .01 + light * s2).x; shade = min(shade, 6. * h / s2); s2 += clamp(h, .03, .2); }
      float hollow = clamp(.75 + .25 * map(p + n * .2).x / .2, 0., 1.), shine = id == 1. ? 900. : id == 2. ? 60. : 12.;
      c = skin(p, id) * (vec3(1.5, 1.4, 1.25) * max(.35 + .65 * dot(n, light), 0.) * mix(.75, 1., clamp(shade, 0., 1.)) + (.45 + .25 * n.y) * hollow * (wall * .5 + .6));
      c += pow(max(dot(n, half_), 0.), shine) * (id == 1. ? 5. : id == 2. ? .5 : .05) + wall * .5 * pow(1. + dot(ray, n), 3.) * hollow;
      if (id == 1.) c += .8 * smoothstep(.9, .95, dot(n, normalize(vec3(-.25, .35, 1.))));
    }
    total += c;
  }
  finish(total / 4.);
}
