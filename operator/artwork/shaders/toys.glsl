uniform vec3 ground, rock, lamps;
uniform float snow;

float hill(vec2 p) { return .5 * sin(p.x * .55 + seed) * cos(p.y * .42 + seed * 2.) + .25 * sin(p.x * 1.1 + p.y * .6 + seed) + .03 * p.y * smoothstep(3., 14., p.y); }

float smin(float a, float b, float k) { float h = clamp(.5 + .5 * (b - a) / k, 0., 1.); return mix(b, a, h) - k * h * (1. - h); }

vec2 nearer(vec2 a, vec2 b) { return a.x < b.x ? a : b; }

// Distance and what it is: 0 meadow, 1 trunk, 2 to 3 crown, 4 cloud, 5 to 6 balloon, 7 house, 8 roof.
vec2 map(vec3 p) {
  vec2 found = vec2((p.y - hill(p.xz)) * .8, 0.);
  vec2 cell = floor(p.xz / 1.9);
  float key = hash(cell + seed);
  vec2 middle = (cell + .5 + .3 * (vec2(key, fract(key * 17.)) - .5)) * 1.9;
  if (key > .38 && abs(middle.x - .6 * sin(middle.y * .4)) > 1.1) {
    vec3 q = p - vec3(middle.x, hill(middle), middle.y);
    float s = .7 + .6 * fract(key * 7.);
    found = nearer(found, vec2(max(length(q.xz) - .06 * s, abs(q.y) - .7 * s), 1.));
    float crown = length(q - vec3(0, .95, 0) * s) - .4 * s;
    if (fract(key * 31.) > .5) crown = smin(crown, length(q - vec3(.12, 1.35, .05) * s) - .27 * s, .15);
    else crown = max(dot(vec2(length(q.xz), q.y - 1.75 * s), normalize(vec2(2.6, 1.))), .38 * s - q.y) - .05;
    found = nearer(found, vec2(crown, 2. + fract(key * 57.)));
  } else if (key < .1) {
    vec3 q = p - vec3(middle.x, hill(middle), middle.y);
    vec3 b = abs(q - vec3(0, .25, 0)) - vec3(.26, .3, .22);
    found = nearer(found, vec2(length(max(b, 0.)) + min(max(b.x, max(b.y, b.z)), 0.) - .03, 7.));
    found = nearer(found, vec2(max(max(abs(q.x) * .7 + (q.y - .95) * .72, abs(q.z) - .32), .52 - q.y) - .02, 8.));
  }
  vec3 q = p - vec3(0, 5., 0);
  vec2 place = floor(q.xz / vec2(6., 5.));
  float puff = hash(place + 3. + seed);
  q.xz = q.xz - (place + .5) * vec2(6., 5.);
  q.y += 1.5 * puff - .5;
  if (p.z > 6. && puff > .35) {
    float cloud = length(q) - .7;
    cloud = smin(cloud, length(q - vec3(.8, -.15, 0)) - .5, .25);
    cloud = smin(cloud, length(q - vec3(-.85, -.2, .1)) - .45, .25);
    found = nearer(found, vec2(cloud, 4.));
  }
  for (float i = 0.; i < 3.; i++) {
    vec3 b = p - vec3(2.6 * i - 1.6 + sin(seed + i * 3.), 2.5 + .7 * sin(seed * 3. + i * 2.), 6.5 + 2.2 * i);
    float skin = length(b * vec3(1, .88, 1)) - .52;
    skin = smin(skin, length(b + vec3(0, .5, 0)) - .18, .3);
    vec3 basket = abs(b + vec3(0, .95, 0)) - vec3(.09, .07, .09);
    found = nearer(found, vec2(skin * .9, 5. + i * .3));
    found = nearer(found, vec2(length(max(basket, 0.)) - .02, 1.));
  }
  return found;
}

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  vec3 from = vec3(0, hill(vec2(0)) + eye, 0), ray = normalize(vec3(uv.x, uv.y + pitch, 1.8));
  float t = .1, id = -1.;
  for (int i = 0; i < 200; i++) {
    vec2 d = map(from + ray * t);
    if (d.x < .0015 * t) { id = d.y; break; }
    t += min(d.x * .75, .5);
    if (t > 40.) break;
  }
  vec3 air = mix(horizon, zenith, smoothstep(-.05, .6, ray.y)), c = air + glow * .3 * pow(max(dot(ray, sunAt()), 0.), 8.);
  if (stars > 0.) c += stars * step(.99, hash(floor(uv * 90.))) * smoothstep(.4, 0., length(fract(uv * 90.) - .5)) * 2.;
  if (id >= 0.) {
    vec3 p = from + ray * t;
    vec2 e = vec2(.002 * t + .001, 0);
    vec3 n = normalize(vec3(map(p + e.xyy).x - map(p - e.xyy).x, map(p + e.yxy).x - map(p - e.yxy).x, map(p + e.yyx).x - map(p - e.yyx).x));
    vec3 skin = mix(ground * (.85 + .3 * noised(p.xz * 3.).x), vec3(.9, .95, 1.), snow);
    if (id < 1. && abs(p.x - .6 * sin(p.z * .4)) < .32) skin = mix(rock, vec3(.9, .8, .6), .5);
    if (id == 1.) skin = vec3(.35, .2, .12);
    if (id >= 2. && id < 4.) skin = mix(mix(ground * .6, lamps, step(.55, fract(id))), rock, .5 * step(.8, fract(id)));
    if (id == 4.) skin = vec3(1.);
    if (id >= 5. && id < 7.) skin = mix(mix(lamps, rock, fract(id) * 1.6), vec3(1., .95, .85), step(.5, fract(atan(n.x, n.z) * 1.6 + .2)));
    if (id == 7.) skin = vec3(.95, .88, .78);
    if (id == 8.) skin = lamps * .8;
    float shade = 1., s = .05;
    for (int i = 0; i < 26; i++) { float h = map(p + n * .01 + sunAt() * s).x; shade = min(shade, 7. * h / s); s += clamp(h, .05, .4); if (shade < .02 || s > 7.) break; }
    float hollow = clamp(.3 + map(p + n * .25).x / .25 * .7, 0., 1.);
    c = skin * (glow * 1.7 * max(dot(n, sunAt()), 0.) * clamp(shade, 0., 1.) + (zenith * .5 + horizon * .45) * (.65 + .35 * n.y) * hollow) + glow * .12 * pow(1. + dot(ray, n), 3.) * hollow;
    c = mix(c, horizon, 1. - exp(-pow(t * .038 * fog, 2.)));
  }
  finish(c);
}
