uniform vec3 ground, lamps;
uniform float court;

float mark(float d) { return smoothstep(.028, .012, abs(d)); }

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  vec3 from = vec3(sun.x, eye, -3.4), ray = normalize(vec3(uv.x, uv.y + pitch, 1.7));
  vec3 c = mix(horizon, zenith, smoothstep(0., .45, ray.y));
  c += .25 * horizon * fbm(ray.xy * 5. + seed, 6);
  // The stands rise behind the pitch; each seat has a spectator.
  const vec2 half_ = vec2(5.2, 3.3);
  float best = 1e5;
  for (int s = 0; s < 4; s++) {
    vec3 n = s == 0 ? vec3(0, .72, -.7) : s == 1 ? vec3(.7, .72, 0) : s == 2 ? vec3(-.7, .72, 0) : vec3(0, .35, -.94);
    vec3 foot = s == 0 ? vec3(0, .1, half_.y + .5) : s == 1 ? vec3(-half_.x - .5, .1, 0) : s == 2 ? vec3(half_.x + .5, .1, 0) : vec3(0, 1.75, half_.y + 2.1);
    float t = dot(foot - from, n) / dot(ray, n);
    vec3 p = from + ray * t;
    float top = s == 3 ? 2.9 : 1.55;
    if (t > 0. && t < best && p.y > foot.y && p.y < top) {
      best = t;
      vec2 seat = vec2(abs(n.x) > .1 ? p.z : p.x, p.y * 1.5) * vec2(26., 22.);
      vec2 k = floor(seat + vec2(.5 * mod(floor(seat.y), 2.), 0));
      float key = hash(k + seed), light = .35 + .5 * smoothstep(0., 2., p.y);
      vec3 shirt = mix(mix(ground, vec3(.9), step(.6, key)), lamps, step(.8, key)) * (.4 + .6 * fract(key * 71.));
      vec2 body = fract(seat + vec2(.5 * mod(floor(seat.y), 2.), 0)) - vec2(.5, .45);
      c = mix(vec3(.03, .04, .06), shirt, smoothstep(.48, .3, length(body))) * light;
      c += step(.9985, hash(k + floor(seed) + 77.)) * 4.;
      if (s == 0 && p.y > 1.42) c = lamps * .5 * step(.3, noised(vec2(p.x * 7., 3.)).x) + .05;
    }
  }
  float t = -from.y / ray.y;
  if (t > 0. && t < best) {
    vec3 p = from + ray * t;
    vec2 a = abs(p.xz);
    if (a.x < half_.x + .5 && a.y < half_.y + .5) {
      float stripe = step(.5, fract(p.x * .55));
      vec3 turf = ground * (.75 + .35 * stripe) * (.75 + .5 * fbm(p.xz * vec2(40., 55.), 4));
      if (court > .5) turf = mix(lamps * .55, ground, step(max(a.x - 4.2, a.y - 2.2), 0.)) * (.85 + .2 * fbm(p.xz * 6., 4));
      float lines = max(mark(p.x), mark(length(p.xz) - 1.)) * step(a.x, half_.x) * step(a.y, half_.y);
      lines = max(lines, mark(max(a.x - half_.x, a.y - half_.y)));
      lines = max(lines, mark(max(half_.x - 1.6 - a.x, a.y - 1.9)) * step(half_.x - 1.65, a.x) * step(a.x, half_.x));
      if (court > .5) lines = max(max(mark(max(a.x - 4.2, a.y - 2.2)), mark(a.y - 1.7) * step(a.x, 4.2)), mark(a.x - 2.2) * step(a.y, 1.7));
      c = mix(turf * 1.5, vec3(.95), lines * .85);
      c *= .7 + .6 * exp(-dot(p.xz, p.xz) * .03);
    } else c = vec3(.05, .07, .09);
    best = t;
  }
  c = mix(c, horizon, (1. - exp(-min(best, 20.) * .03 * fog)));
  for (float i = 0.; i < 4.; i++) {
    vec2 at = vec2((i - 1.5) * 1.05 + .1 * sin(seed), .8 + .09 * abs(i - 1.5)), d = uv - at;
    for (float k = 0.; k < 8.; k++) { vec2 e = d - vec2(mod(k, 4.) - 1.5, floor(k / 4.) - .5) * .045; c += vec3(1., .97, .9) * .00055 / (dot(e, e) + .0002); }
    c += glow * .055 / (dot(d, d) * 2. + .12) * (.6 + .7 * fbm(uv * 2. + seed + i, 5));
    c += glow * .05 * exp(-abs(d.y) * 40.) * exp(-abs(d.x) * 2.);
  }
  finish(c);
}
