uniform float wet, tall, lit;
uniform vec3 lamps;

// Which houses stand in a cell: how high, and how far from its edges.
float storeys(vec2 cell) {
  float h = hash(cell + seed * 7.1);
  float centre = exp(-dot(cell - vec2(2, 17), cell - vec2(2, 17)) * .02);
  // Nothing tall stands right before the eye.
  return .2 + tall * pow(h, 3.) * (1. + 1.5 * centre) * smoothstep(1., 7., length(cell));
}

vec3 wall(vec3 p, vec3 n, vec2 cell, float t) {
  vec2 place = vec2(abs(n.x) > .5 ? p.z : p.x, p.y) * vec2(22., 26.), window = floor(place), at = fract(place);
  float key = hash(window + cell * 31.7), group = hash(vec2(window.y, cell.x * 13. + cell.y));
  float frame = smoothstep(.08, .2, at.x) * smoothstep(.92, .8, at.x) * smoothstep(.15, .28, at.y) * smoothstep(.9, .8, at.y);
  float on = step(1. - lit, key * .75 + group * .25);
  vec3 tint = mix(lamps, mix(vec3(.6, .8, 1.), vec3(1., .9, .7), hash(cell)), .4 * hash(window.yx + cell));
  vec3 stone = mix(vec3(.05, .06, .08), horizon * .16, .4 + .3 * hash(cell + 3.)) * (.6 + .4 * abs(n.x)) + glow * .1 * max(dot(n, sunAt()), 0.);
  float blur = smoothstep(6., 26., t);
  stone *= 1. - .5 * frame * (1. - blur);
  return stone + tint * mix(frame * on * (.5 + key), lit * .5, blur) * 1.7;
}

vec3 haze(vec3 c, vec3 ray, float t, float y) {
  return mix(c, horizon * .8 + glow * .5 * pow(max(dot(ray, sunAt()), 0.), 5.), 1. - exp(-t * fog * .045 * exp(-max(y, 0.) * .3)));
}

float roadAt;
vec3 walk(vec3 from, vec3 ray) {
  vec2 cell = floor(from.xz), way = sign(ray.xz), inverse = 1. / abs(ray.xz), side = (way * (cell - from.xz) + way * .5 + .5) * inverse;
  float t = 0., street = ray.y < 0. ? -from.y / ray.y : 1e5;
  roadAt = -1.;
  for (int i = 0; i < 110; i++) {
    float next = min(side.x, side.y), height = storeys(cell), inset = .16 + .08 * hash(cell + 9.);
    vec3 low = vec3(cell.x + inset, 0, cell.y + inset), high = vec3(cell.x + 1. - inset, height, cell.y + 1. - inset);
    vec3 a = (low - from) / ray, b = (high - from) / ray, near = min(a, b), far = max(a, b);
    float enter = max(max(near.x, near.y), near.z), leave = min(min(far.x, far.y), far.z);
    if (enter < leave && enter > 0.) {
      vec3 p = from + ray * enter, n = -sign(ray) * step(vec3(enter - 1e-4), near);
      vec3 c = n.y > .5 ? vec3(.02) + horizon * .08 : wall(p, n, cell, enter);
      if (height > tall * .9 && n.y < .5 && p.y > height - .03) c += vec3(1.5, .1, .05);
      return haze(c, ray, enter, p.y);
    }
    if (street < next) { roadAt = street; return vec3(0); }
    t = next;
    if (t > 75.) break;
    if (side.x < side.y) { side.x += inverse.x; cell.x += way.x; } else { side.y += inverse.y; cell.y += way.y; }
  }
  return haze(sky(ray), ray, ray.y < .25 ? 14. * (1. - ray.y * 4.) : 0., 0.);
}

vec3 traffic(vec3 p, float t) {
  vec2 lane = abs(fract(p.xz) - vec2(0)), line = min(lane, 1. - lane);
  float ahead = exp(-pow((line.x - .05) * 45., 2.)) * smoothstep(.55, .9, noised(vec2(p.z * 7., floor(p.x + .5) * 9.)).x);
  float across = exp(-pow((line.y - .05) * 45., 2.)) * smoothstep(.55, .9, noised(vec2(p.x * 7., floor(p.z + .5) * 9.)).x);
  vec3 red = vec3(1.6, .12, .05), white = vec3(1.6, 1.3, .9);
  return ahead * mix(red, white, step(.5, fract(p.x))) * 2. + across * mix(white, red, step(.5, fract(p.z))) * 1.2 + lamps * .12 * exp(-min(line.x, line.y) * 12.);
}

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  vec3 from = vec3(.0, eye, .3), ray = normalize(vec3(uv.x + .0001, uv.y + pitch, 1.9));
  vec3 c = walk(from, ray);
  if (roadAt > 0.) {
    float t = roadAt;
    vec3 p = from + ray * t;
    c = vec3(.02, .022, .03) + traffic(p, t);
    if (wet > 0.) {
      vec3 n = normalize(vec3((noised(p.xz * vec2(30., 9.)).yz + noised(p.xz * 70.).yz) * .012, 1.).xzy);
      c += walk(p + vec3(0, .001, 0), reflect(ray, n)) * wet * (.25 + .75 * pow(1. + ray.y, 5.)) * (.5 + .5 * noised(p.xz * 6.).x);
    }
    c = haze(c, ray, t, 0.);
  }
  finish(c);
}
