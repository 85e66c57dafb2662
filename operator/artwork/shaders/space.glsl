uniform float radius, bands, ring, towns;
uniform vec2 centre;
uniform vec3 sea, land, nebula;

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  vec3 c = zenith * .25;
  float cloud = fbm(uv * 1.3 + seed + fbm(uv * 2.1 + seed * 3., 5) * 1.4, 8);
  c += nebula * pow(cloud, 3.2) * 2.6 + glow * pow(fbm(uv * 1.8 - seed + cloud, 7), 6.) * 2.5;
  for (int i = 1; i < 4; i++) {
    vec2 p = uv * 45. * float(i) + seed, k = floor(p);
    float h = hash(k);
    c += step(.93, h) * smoothstep(.28, .0, length(fract(p) - .25 - .5 * vec2(hash(k + 5.), hash(k + 9.)))) * (.3 + 3. * pow(fract(h * 331.), 8.)) * mix(vec3(1., .8, .6), vec3(.7, .85, 1.), fract(h * 91.)) / float(i);
  }
  vec3 light = sunAt() * vec3(1, 1, -1);
  vec2 d = (uv - centre) / radius;
  float r = length(d);
  if (r < 1.) {
    vec3 n = vec3(d, sqrt(1. - r * r));
    vec2 p = vec2(atan(n.x, n.z) * 1.4, asin(n.y) * 2.) * 1.6 + seed;
    float form = mix(fbm(p * 1.6 + fbm(p * 3., 5), 9), fbm(vec2(p.x * .5 + fbm(p * 2., 5) * .6, p.y * 5.), 7), bands);
    vec3 face = mix(sea, land, smoothstep(.5, .5 + mix(.05, .35, bands), form)) * (.65 + .7 * fbm(p * 9., 5));
    float cover = smoothstep(.5, .85, fbm(p * 2.3 + 4. + fbm(p * 4., 5), 8)) * (1. - bands);
    float day = smoothstep(-.08, .5, dot(n, light));
    vec3 surface = mix(face, vec3(.9), cover * .85) * day * 1.5;
    float town = smoothstep(.62, .8, fbm(p * 14., 3)) * step(.5, form) * pow(hash(floor(p * 110.)), 5.);
    surface += towns * town * (1. - day) * vec3(3., 1.9, .8);
    surface += horizon * pow(1. - n.z, 2.5) * (.1 + 1.5 * day);
    c = mix(surface, c, smoothstep(.995, 1., r));
  }
  c += horizon * exp(-abs(r - 1.) * 16.) * smoothstep(.995, 1., r) * smoothstep(-.5, .8, dot(normalize(vec3(d, .2)), light)) * 1.1;
  if (ring > 0.) {
    vec2 q = mat2(.94, -.34, .34, .94) * d * vec2(1, 1);
    float a = length(q * vec2(1, 4.6));
    float grain = fbm(vec2(a * 12., 3.), 5) * smoothstep(1.35, 1.5, a) * smoothstep(2.3, 2.1, a);
    if (r > 1. || q.y < 0.) c = mix(c, mix(land, vec3(.9, .85, .8), .5), grain * ring * (r < 1. ? 1. : .9));
  }
  finish(c);
}
