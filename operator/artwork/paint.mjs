#!/usr/bin/env node
// Paints the stills beside this script, which takes Chromium some seconds each:
//   node operator/artwork/paint.mjs [NAME…]
import {execFileSync} from 'node:child_process';
import {readFile} from 'node:fs/promises';
import {register} from 'node:module';
import {fileURLToPath} from 'node:url';
import {chromium} from 'playwright';
import sharp from 'sharp';

// The hooks have to be in place before any TypeScript is loaded. Static imports would run ahead of
// this call, hence the awaited ones below.
register('../typescript.mjs', import.meta.url);
const {faces} = await import('./faces.ts');
const {scenes} = await import('./scenes.ts');

/** Runs in the page. In strips, since the graphics driver gives up on what takes too long. */
const paint = ({source, uniforms, size: [width, height]}) => {
  // Playwright sends this function to the page as text, so it can use its argument and the page's
  // globals, but nothing else from this module.
  const canvas = Object.assign(document.createElement('canvas'), {width, height});
  const gl = canvas.getContext('webgl2', {preserveDrawingBuffer: true});
  const program = gl.createProgram();
  const shaders = [
    [gl.VERTEX_SHADER, '#version 300 es\nin vec2 corner; void main() { gl_Position = vec4(corner, 0, 1); }'],
    [gl.FRAGMENT_SHADER, source],
  ];
  for (const [kind, text] of shaders) {
    const shader = gl.createShader(kind);
    gl.shaderSource(shader, text);
    gl.compileShader(shader);
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader));
    gl.attachShader(program, shader);
  }
  // A bound location takes effect at the next link, so this has to come before it.
  gl.bindAttribLocation(program, 0, 'corner');
  gl.linkProgram(program);
  gl.useProgram(program);
  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
  // A single triangle that reaches out to 3 covers the whole picture, which spans -1 to 1.
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
  gl.enableVertexAttribArray(0);
  gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);
  // Colours are handed over as linear light: #ff8000 becomes 1, about 0.22 and 0.
  const toLight = colour => [1, 3, 5].map(at => (parseInt(colour.slice(at, at + 2), 16) / 255) ** 2.2);
  for (const [name, value] of Object.entries({size: [width, height], ...uniforms})) {
    // The count of numbers selects the setter: a plain number goes to uniform1fv, the size to
    // uniform2fv, a colour to uniform3fv.
    const numbers = typeof value === 'string' ? toLight(value) : [value].flat();
    gl[`uniform${numbers.length}fv`](gl.getUniformLocation(program, name), numbers);
  }
  gl.enable(gl.SCISSOR_TEST);
  for (let top = 0; top < height; top += 40) {
    gl.scissor(0, top, width, 40);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
    // Reading one pixel back makes the driver finish this strip before the next is asked for.
    gl.readPixels(0, top, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
  }
  const picture = canvas.toDataURL('image/png');
  // Frees the context at once, since a browser keeps only a limited number alive and the same page
  // paints all the pictures.
  gl.getExtension('WEBGL_lose_context').loseContext();
  return picture.slice(picture.indexOf(',') + 1);
};

const shader = name => readFile(new URL(`shaders/${name}.glsl`, import.meta.url), 'utf8');
const wanted = process.argv.slice(2);
const browser = await chromium.launch({
  executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-gpu-watchdog'],
});
const page = await browser.newPage();
// The index counts skipped pictures too, so a scene gets the same seed whether painted alone or
// with the rest. Inserting one ahead of others changes their seeds.
for (const [index, [name, scene]] of Object.entries({...scenes, ...faces}).entries()) {
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  const source = (await shader('common')) + (await shader(scene.shader));
  const [width, height] = name in faces ? [320, 320] : [1920, 1080];
  // Four points for each that is kept: else edges would be stairs.
  const size = [2 * width, 2 * height];
  const picture = await page.evaluate(paint, {source, uniforms: {...scene.uniforms, seed: index + 1}, size});
  await sharp(Buffer.from(picture, 'base64'))
    .resize({width})
    .webp({quality: 75, effort: 6})
    .toFile(fileURLToPath(new URL(`stills/${name}.webp`, import.meta.url)));
  console.log(name);
}
await browser.close();
