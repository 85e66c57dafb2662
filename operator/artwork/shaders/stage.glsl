uniform float crowd;
uniform vec3 lamps;

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y;
  float smoke = fbm(uv * vec2(1.3, 2.2) + seed + fbm(uv * 2. + seed, 4), 7);
  vec3 c = mix(zenith * .25, horizon * .55, exp(-abs(uv.y + .35) * 2.4)) * (.4 + smoke);
  for (float i = 0.; i < 13.; i++) {
    float key = hash(vec2(i, seed)), at = (i - 6.) * .29;
    vec2 from = vec2(at, .92 + .04 * sin(i * 2.)), way = normalize(vec2((key - .5) * 1.5 - at * .35, -1.)), p = uv - from;
    float along = dot(p, way), off = abs(p.x * way.y - p.y * way.x), width = .012 + along * (.05 + .07 * fract(key * 17.));
    vec3 tint = mix(glow, lamps, step(.5, fract(key * 53.)));
    c += tint * step(0., along) * exp(-pow(off / width, 2.)) * (.15 + 1.1 * smoke) * .5 / (.4 + along * .9);
    c += tint * (.0016 / (dot(p, p) + .0007)) * .6;
  }
  float floorAt = -.5;
  c *= mix(1., .3, smoothstep(floorAt + .01, floorAt - .01, uv.y));
  c += (glow * .7 + lamps * .3) * exp(-abs(uv.y - floorAt) * 14.) * exp(-pow(uv.x - .25, 2.) * 1.4) * (.6 + smoke);
  for (float row = 0.; row < 4.; row++) {
    float zoom = 9. - row * 1.9, base = -.52 - row * .13;
    vec2 g = vec2(uv.x * zoom + row * 3.3 + seed, (uv.y - base) * zoom);
    float cut = 9.;
    for (float side = -1.; side <= 1.; side++) {
      float cell = floor(g.x) + side, key = hash(vec2(cell, row + seed));
      vec2 h = g - vec2(cell + .5 + .3 * (key - .5), .1 + .35 * key);
      cut = min(cut, length(h * vec2(1., .85)) - .27);
      cut = min(cut, length(max(abs(h + vec2(0, .75)) - vec2(.3, .3), 0.)) - .2);
      if (fract(key * 13.) > .52) { vec2 a = h - vec2(.36, .3); a.x += a.y * .22 * sin(key * 40.); cut = min(cut, length(max(abs(a) - vec2(.02, .55), 0.)) - .06); }
    }
    float inside = smoothstep(.03, -.03, cut) * crowd;
    vec3 rim = (glow * .5 + lamps * .4) * smoothstep(-.3, .1, cut) * (.16 - .04 * row) * smoothstep(-.1, .6, g.y);
    c = mix(c, zenith * .03 * (4. - row) + rim, inside);
  }
  finish(c);
}
