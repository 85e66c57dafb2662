/*
 * Composes the lettered and ornamental parts of pictures as strings of SVG, sized for a given box
 * and without an enclosing svg element. Words become outlines through a Lettering, so no text
 * element or installed font is involved. Colours, ornaments and shields are picked by dice seeded
 * with the name of the channel or team. Shared helpers break a text into lines and find the letter
 * size that fits, and each drawing then places the baselines itself.
 */
import {dice, type Dice} from '../catalogue/dice.ts';
import {isHebrew, type Lettering} from './lettering.ts';

export interface Box {
  width: number;
  height: number;
}

/**
 * Details replace the white fill altogether, so a caller that passes any must name its own fill.
 */
const path = (data: string, details = 'fill="#fff"') => `<path d="${data}" ${details}/>`;

/** Lines of about that many letters. */
const inLines = (text: string, longest: number) =>
  text.split(' ').reduce<string[]>((lines, word) => {
    // The joining space is not counted, so a line may reach exactly the longest length. With 18,
    // "The Reluctant Chef" stays on one line (13 + 4 is below 18); with 12 it takes three, since 3
    // + 9 is not below 12. A longer word gets a line to itself and is not broken.
    const last = lines.at(-1);
    return last !== undefined && last.length + word.length < longest
      ? [...lines.slice(0, -1), `${last} ${word}`]
      : [...lines, word];
  }, []);

const fitting = (lettering: Lettering, lines: string[], width: number, largest: number) =>
  Math.min(largest, ...lines.map(line => (width * largest) / lettering.width(line, largest)));

/** Low on a picture, high on an upright one, on a shade of its own. */
export const title = (lettering: Lettering, text: string, {width, height}: Box) => {
  const lines = inLines(text, width > height ? 18 : 12);
  const margin = width * 0.07;
  const size = fitting(lettering, lines, width - 2 * margin, Math.min(height / 6.5, width / 8));
  const isUpright = height > width;
  // These are baselines. An upright picture counts down from its upper margin; a wide one starts
  // higher for each further line, so that the last baseline stays in place.
  const top = isUpright ? margin + size * 0.8 : height - margin * 0.9 - (lines.length - 1) * size * 1.08;
  // Start and end of the shade as shares of the height: upright from the middle to the top,
  // otherwise from 0.3 down to the bottom. It is darkest where the letters are.
  const [clear, dark] = isUpright ? [0.5, 0] : [0.3, 1];
  return (
    `<linearGradient id="s" x2="0" y1="${clear}" y2="${dark}"><stop stop-opacity="0"/><stop offset="1" stop-opacity="0.8"/></linearGradient>` +
    `<rect width="${width}" height="${height}" fill="url(#s)"/>` +
    lines
      .map((line, index) => {
        const y = top + index * size * 1.08;
        // The whole text is tested, not the line, so a Latin line within a Hebrew title keeps to
        // the right margin with the others.
        return path(
          isHebrew(text)
            ? lettering.line(line, width - margin, y, size, 'end')
            : lettering.line(line, margin, y, size),
        );
      })
      .join('')
  );
};

/** Fills a player, whose own texts lie at the edges. */
export const nameplate = (lettering: Lettering, text: string, {width, height}: Box) =>
  `<rect width="${width}" height="${height}" opacity="0.35"/>` +
  path(lettering.line(text, width / 2, height * 0.42, height / 9, 'middle'));

/** Two colours that go together, for a sign in white letters. */
const coloursOf = (throwing: Dice) =>
  throwing.one([
    ['#1f6fe0', '#0b2f7a'],
    ['#d8324a', '#7a1030'],
    ['#0e9a83', '#064a48'],
    ['#8a3fd8', '#3c1478'],
    ['#e0662a', '#8a2a10'],
    ['#c22f86', '#5c1050'],
    ['#1b8fb8', '#0a3c5c'],
    ['#4c5a78', '#1a2236'],
    ['#3f9a3f', '#14522a'],
    ['#5058d8', '#20246e'],
  ] as const);

/**
 * Measures are shares of the box, so an ornament suits any size. Some reach beyond its edges and
 * count on the clip path of the sign.
 */
const ornaments = [
  ({width: w, height: h}: Box) =>
    `<circle cx="${w * 0.94}" cy="${h * 0.06}" r="${h * 0.5}" fill="#fff" opacity="0.13"/>`,
  ({width: w, height: h}: Box) => path(`M${w * 0.62} 0H${w}V${h}H${w * 0.4}Z`, 'fill="#fff" opacity="0.09"'),
  ({width: w, height: h}: Box) => path(`M0 ${h * 0.88}H${w}V${h}H0Z`, 'fill="#fff" opacity="0.28"'),
  ({width: w, height: h}: Box) =>
    `<circle cx="${w * 0.06}" cy="${h}" r="${h * 0.62}" fill="none" stroke="#fff" stroke-width="${h * 0.09}" opacity="0.14"/>`,
];

/**
 * Words that begin with a digit add nothing: "Marlow Sport 2" gives "MS".
 */
const initialsOf = (name: string) =>
  name
    .split(' ')
    .map(word => (/^\d/.test(word) ? '' : (word[0] ?? '')))
    .join('');

/** The sign of a channel. Channels of one house share its colours. */
export const channelSign = (lettering: Lettering, name: string, box: Box) => {
  const {width, height} = box;
  const words = name.split(' ');
  // Seeded with the first word alone, so "Marlow News" and "Marlow Kids" get the same colours; the
  // ornament below is seeded with the full name.
  const [light, dark] = coloursOf(dice(`network ${words.length > 1 ? words[0] : name}`));
  // The lines share 62% of the height: in a box 100 high, two lines get at most size 31 each.
  const fit = (lines: string[]) => ({
    lines,
    size: fitting(lettering, lines, width * 0.82, (height * 0.62) / lines.length),
  });
  // Two ways to break the name, in lines of about nine letters or with one word to a line. The one
  // that allows larger letters wins, and a tie goes to the first.
  const [few, many] = [fit(inLines(name, 9)), fit(name.split(' '))];
  const whole = many.size > few.size ? many : few;
  // Smaller letters could not be read on a tile.
  const {lines, size} = whole.size < height / 6 ? fit([initialsOf(name)]) : whole;
  // Centres the block of lines; the 0.35 leads from the middle of a letter down to its baseline.
  // At height 100, two lines of size 30 stand at 45.5 and 75.5.
  const top = height / 2 - ((lines.length - 1) * size) / 2 + size * 0.35;
  return (
    `<linearGradient id="b" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>` +
    `<clipPath id="c"><rect width="${width}" height="${height}" rx="${height * 0.14}"/></clipPath>` +
    `<g clip-path="url(#c)"><rect width="${width}" height="${height}" fill="url(#b)"/>${dice(`sign ${name}`).one(ornaments)(box)}</g>` +
    lines
      .map((line, index) => path(lettering.line(line, width / 2, top + index * size, size, 'middle')))
      .join('')
  );
};

/**
 * Outlines in a square of 100 by 100, which the crest scales to its box. Each must be closed, as
 * it serves both as clip and as border.
 */
const shields = [
  'M12 6H88V56Q84 82 50 97Q16 82 12 56Z',
  'M50 3L90 16V52Q88 80 50 97Q12 80 10 52V16Z',
  'M50 4A46 46 0 1 1 49.9 4Z',
  'M12 10Q31 14 50 4Q69 14 88 10V58Q82 84 50 97Q18 84 12 58Z',
];

/**
 * Patterns in the same square, painted in the second colour. They may overshoot it, because the
 * shield clips them.
 */
const fields = [
  '<path d="M0 0H50V100H0Z"/>',
  '<path d="M20 0H36V100H20ZM64 0H80V100H64Z"/>',
  '<path d="M0 20H100V36H0ZM0 68H100V84H0Z"/>',
  '<path d="M-10 40L90 -30V-2L-10 68ZM10 110L110 40V68L10 138Z"/>',
  '<path d="M0 66L50 34L100 66V100H0Z"/>',
  '<path d="M0 0H100V30H0Z"/>',
];

/** The crest of a team, with its letters; a player has a round one. */
export const crest = (lettering: Lettering, name: string, {width, height}: Box) => {
  // Colours, shield and pattern come from the same dice in this order; another order could give
  // the teams other crests.
  const throwing = dice(`crest ${name}`);
  const [first, second] = coloursOf(throwing);
  // "Marlow Town" becomes "MT" and "Harbour" becomes "HAR".
  const letters = (name.includes(' ') ? initialsOf(name) : name.toUpperCase()).slice(0, 3);
  const side = Math.min(width, height);
  const shield = throwing.one(shields);
  // The letters are part of the id because a fixture holds two crests in one picture, and with a
  // shared id both would take the first one's shield.
  const clip = `crest-${letters}`;
  return (
    `<g transform="translate(${(width - side) / 2} ${(height - side) / 2}) scale(${side / 100})">` +
    `<clipPath id="${clip}"><path d="${shield}"/></clipPath><g clip-path="url(#${clip})"><rect width="100" height="100" fill="${first}"/>` +
    `<g fill="${second}">${throwing.one(fields)}</g><circle cx="50" cy="51" r="25" fill="${second}"/></g>` +
    `<path d="${shield}" fill="none" stroke="${second}" stroke-width="7"/><path d="${shield}" fill="none" stroke="#f3d489" stroke-width="2.6"/>` +
    `<circle cx="50" cy="51" r="25" fill="none" stroke="#f3d489" stroke-width="1.8"/>` +
    path(lettering.line(letters, 50, 60, fitting(lettering, [letters], 40, 26), 'middle')) +
    '</g>'
  );
};

/** Two teams before their stadium. */
export const fixture = (lettering: Lettering, teams: string[], {width, height}: Box) => {
  const side = height * 0.46;
  return (
    `<rect width="${width}" height="${height}" opacity="0.35"/>` +
    teams
      .map((name, index) => {
        // Leaves 0.44 of a side between the crests, centred: they span -1.22 to -0.22 and 0.22 to
        // 1.22 sides from the middle. There is room for two teams; a third would cover the second.
        const left = width / 2 + (index === 0 ? -1.22 : 0.22) * side;
        return `<g transform="translate(${left} ${height * 0.27})">${crest(lettering, name, {width: side, height: side})}</g>`;
      })
      .join('')
  );
};

/** The brand while the client starts, whose wheel turns low on the picture. */
export const splash = (lettering: Lettering, {width, height}: Box) => {
  // A unit is a hundredth of the shorter side, so the emblem keeps its shape on any screen: 10.8
  // at 1920 by 1080.
  const [unit, x, y] = [Math.min(width, height) / 100, width / 2, height * 0.43];
  const [name, addition, size] = ['Kavrin', ' TV', 9 * unit];
  // Name and addition are separate paths for the sake of their colours, but are measured together
  // to be centred as one. The addition brings its own leading space.
  const left = x - lettering.width(name + addition, size) / 2;
  return (
    `<radialGradient id="g" cx="0.5" cy="0.42" r="0.8"><stop stop-color="#173a7a"/><stop offset="0.55" stop-color="#0a1a3c"/><stop offset="1" stop-color="#050a1a"/></radialGradient>` +
    `<linearGradient id="l" x2="1" y2="1"><stop stop-color="#00f2ff"/><stop offset="1" stop-color="#3f7cff"/></linearGradient>` +
    `<rect width="${width}" height="${height}" fill="url(#g)"/>` +
    `<rect x="${x - 8 * unit}" y="${y - 17 * unit}" width="${16 * unit}" height="${16 * unit}" rx="${4.6 * unit}" fill="url(#l)"/>` +
    path(
      `M${x - 2.6 * unit} ${y - 13 * unit}v${8 * unit}l${6.8 * unit} ${-4 * unit}z`,
      `fill="#071637" stroke="#071637" stroke-width="${unit}" stroke-linejoin="round"`,
    ) +
    path(lettering.line(name, left, y + 9 * unit, size)) +
    path(lettering.line(addition, left + lettering.width(name, size), y + 9 * unit, size), 'fill="#3ddcf5"')
  );
};
