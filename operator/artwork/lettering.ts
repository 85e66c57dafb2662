/*
 * Turns text into SVG path data with one Latin and one Hebrew font, read from their installed
 * packages on first use. The text itself selects the font, for measuring as for drawing.
 */
import {readFile} from 'node:fs/promises';
import {createRequire} from 'node:module';
import type * as OpenType from 'opentype.js';

const require = createRequire(import.meta.url);
export const isHebrew = (text: string) => /[\u0590-\u05ff]/.test(text);

const load = async (file: string): Promise<OpenType.Font> => {
  const {parse}: typeof OpenType = require('opentype.js');
  const {buffer, byteOffset, byteLength} = await readFile(
    require.resolve(`@fontsource/${file}-700-normal.woff`),
  );
  // A Buffer can be a window on a larger block of memory, so just its own bytes are cut out for
  // the parser.
  return parse(buffer.slice(byteOffset, byteOffset + byteLength));
};

export interface Lettering {
  /** As it is drawn, from left to right. */
  width(text: string, size: number): number;
  line(text: string, x: number, y: number, size: number, anchor?: 'start' | 'middle' | 'end'): string;
}

const create = (latin: OpenType.Font, hebrew: OpenType.Font): Lettering => {
  const fontOf = (text: string) => (isHebrew(text) ? hebrew : latin);
  // Glyphs are laid from left to right, so Hebrew is reversed beforehand.
  const drawn = (text: string) => (isHebrew(text) ? text.split('').reverse().join('') : text);
  const width = (text: string, size: number) => fontOf(text).getAdvanceWidth(drawn(text), size);
  return {
    width,
    line: (text, x, y, size, anchor = 'start') => {
      // With "middle", a text 60 wide at x = 100 starts at 70.
      const share = {start: 0, middle: 0.5, end: 1}[anchor];
      return fontOf(text)
        .getPath(drawn(text), x - width(text, size) * share, y, size)
        .toPathData(1);
    },
  };
};

/**
 * Holds the promise, so callers that arrive during loading share it.
 */
let lettering: Promise<Lettering> | undefined;

/** Draws in the client's own letters, which the drawing library would only know were they installed. */
export const loadLettering = () =>
  (lettering ??= Promise.all([
    load('fira-sans/files/fira-sans-latin'),
    load('rubik/files/rubik-hebrew'),
  ]).then(([latin, hebrew]) => create(latin, hebrew)));
