uniform float leaves;
uniform vec3 ground, rock;

void main() {
  vec2 uv = (gl_FragCoord.xy * 2. - size) / size.y, from = vec2(sun.x, sun.y);
  vec2 away = uv - from;
  float near = exp(-dot(away, away) * 1.3), angle = atan(away.y, away.x);
  vec3 mist = mix(horizon, glow * 1.25, near), c = mix(mist, zenith, smoothstep(-.2, 1.3, uv.y) * (1. - near * .8));
  c = mix(c, glow * 1.6, smoothstep(sunSize, sunSize * .9, length(away)) * step(.001, sunSize));
  const float layers = 9.;
  for (float i = 0.; i < layers; i++) {
    float depth = i / (layers - 1.), zoom = mix(9., 1.1, pow(depth, .6));
    float soil = mix(-.12, -.98, depth) + .12 * (noised(vec2(uv.x * (2. + 3. * (1. - depth)) + i * 9. + seed, i)).x - .5) + .04 * fbm(uv * vec2(30., 3.) + i, 3);
    vec2 p = vec2(uv.x * zoom + i * 5.37 + seed * 3.1, uv.y * zoom);
    float dark = 0.;
    for (float side = -1.; side <= 1.; side++) {
      float cell = floor(p.x) + side, key = hash(vec2(cell, i * 3. + seed));
      if (key < .25) continue;
      float bend = (noised(vec2(p.y * .35, cell * 7.)).x - .5) * .28 + (key - .5) * .16 * p.y;
      float width = (.05 + .1 * fract(key * 37.)) * (1. - .05 * p.y) * (1. + .5 * exp(-(uv.y - soil) * zoom * 2.2));
      width *= 1. + .16 * (fbm(p * vec2(3., 5.), 3) - .5);
      float x = p.x - cell - .5 - (fract(key * 91.) - .5) * .5 - bend;
      dark = max(dark, smoothstep(width, width - .03 - .1 * (1. - depth) * .3, abs(x)));
      // Branches leave the trunk upwards.
      float reach = abs(x), rung = p.y * .9 - reach * .7 + key * 9.;
      dark = max(dark, smoothstep(.035, .0, abs(fract(rung) - .5) - .01) * smoothstep(.8, .1, reach) * step(.3, hash(vec2(floor(rung), cell))) * smoothstep(-.1, .5, uv.y) * .9);
    }
    float crown = smoothstep(.5, .62, fbm(p * 1.7 + i * 7., 6) * (.5 + .42 * smoothstep(-.1, 1., uv.y)) + leaves * .22 * smoothstep(.1, 1., uv.y));
    dark = max(dark * step(soil, uv.y + .0), crown);
    float earth = smoothstep(soil + .01, soil - .01, uv.y);
    vec3 wood = mix(mist * .85, rock * .25, pow(depth, .75)), turf = mix(mist * .9, ground * (.3 + .6 * fbm(p * vec2(9., 22.), 4)) + mist * .08, pow(depth, .6));
    c = mix(c, wood * (.85 + .3 * fbm(p * vec2(14., 2.), 4)), dark);
    c = mix(c, turf, earth);
    c += mist * .045 * fog * (1. - depth) * exp(-abs(uv.y + .1) * 2.);
  }
  float shafts = fbm(vec2(cos(angle), sin(angle)) * 5. + seed, 4);
  c += glow * smoothstep(.42, .75, shafts) * exp(-length(away) * 1.1) * .3 * fog;
  finish(c);
}
