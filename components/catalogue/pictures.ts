/** Drawn pictures with the light and dark places of photographs, so that texts can be judged on them. */
const draw = (width: number, height: number, sky: string[], shapes: string): string => {
  // Spreads the colours evenly from top to bottom: three give offsets 0, 0.5 and 1. At least two
  // are needed, because a single one would divide zero by zero.
  const stops = sky.map(
    (color, index) => `<stop offset="${index / (sky.length - 1)}" stop-color="${color}"/>`,
  );
  // The xmlns attribute must stay directly before viewBox, and no size may be given here: the
  // catalogue's picture lookup searches for that sequence and inserts the width and height. With
  // slice the drawing fills its frame and is cropped around the centre. The sky is painted first,
  // so the shapes lie over it.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice"><linearGradient id="sky" x2="0" y2="1">${stops.join('')}</linearGradient><rect width="${width}" height="${height}" fill="url(#sky)"/>${shapes}</svg>`;
};

/**
 * The lamp sits at 1130,204. The beam starts there and widens towards the left edge, and the glow
 * and the tower share the same centre line, so they have to be moved together.
 */
const lighthouse = draw(
  1600,
  700,
  ['#071A3A', '#1F4671', '#8C6A83', '#E39A72', '#12294D', '#071A3A'],
  '<path d="M1130 204L-20 20V350Z" fill="#FFE9B0" opacity=".14"/>' +
    '<path d="M0 500H1600V700H0Z" fill="#0A1D3B"/>' +
    '<path d="M860 520C960 440 1050 425 1130 425S1310 445 1420 520Z" fill="#050F20"/>' +
    '<path d="M1104 430L1116 225H1144L1156 430Z" fill="#EFE9DD"/>' +
    '<path d="M1110 330L1113 280H1147L1150 330ZM1105 420L1108 375H1152L1155 420Z" fill="#B5382F"/>' +
    '<circle cx="1130" cy="204" r="60" fill="#FFE9B0" opacity=".25"/>' +
    '<path d="M1106 226V216H1154V226ZM1118 192H1142V216H1118Z" fill="#1B2436"/>' +
    '<circle cx="1130" cy="204" r="9" fill="#FFF3CF"/><path d="M1112 192L1130 170L1148 192Z" fill="#B5382F"/>',
);

const city = draw(
  320,
  180,
  ['#1B2A6B', '#7A4FA8', '#F2A65A'],
  '<path d="M0 180V110H30V85H62V120H84V60H112V100H140V76H150V40H170V76H182V112H210V90H246V64H272V104H320V180Z" fill="#131A3D"/>' +
    '<path d="M92 70h6v8h-6zM102 86h6v8h-6zM156 52h6v8h-6zM156 84h6v8h-6zM254 76h6v8h-6zM40 96h6v8h-6z" fill="#FFD98A"/>',
);

/**
 * The snow starts at the summit, 160,44, and must follow the mountain if that is moved. The last
 * shape covers the ground from 140 down.
 */
const coast = draw(
  320,
  180,
  ['#04121F', '#0B4A52', '#4FC3A1'],
  '<path d="M0 140L60 70L100 112L160 44L226 120L262 88L320 140V180H0Z" fill="#0B2B3A"/>' +
    '<path d="M160 44L142 66L158 62L172 72L180 66Z" fill="#E6F4F1"/><path d="M0 140H320V180H0Z" fill="#06202C"/>',
);

/**
 * Crowns are painted after the trunks and hide their tops: the larger crown reaches down to 116,
 * while its trunk begins at 100.
 */
const orchard = draw(
  320,
  180,
  ['#F08A5D', '#F6C667', '#FCE8B2'],
  '<circle cx="232" cy="84" r="26" fill="#FFF4D6"/><path d="M0 130C80 90 180 100 320 126V180H0Z" fill="#4B7B3F"/>' +
    '<path d="M0 150C110 120 220 132 320 156V180H0Z" fill="#2F5A30"/>' +
    '<path d="M66 100h8v44h-8zM140 104h6v36h-6z" fill="#5A3B25"/><circle cx="70" cy="88" r="28" fill="#2F5A30"/>' +
    '<circle cx="143" cy="96" r="20" fill="#3C6B37"/>',
);

const stadium = draw(
  320,
  180,
  ['#0A1030', '#1E2F66', '#5B7FB8'],
  '<path d="M0 96Q160 56 320 96V130H0Z" fill="#161D3F"/><path d="M0 118H320V180H0Z" fill="#2E8B47"/>' +
    '<path d="M60 118H110L90 180H20ZM160 118H210L230 180H160Z" fill="#37A055"/>' +
    '<path d="M30 30h34v12h-34zM256 30h34v12h-34z" fill="#FFFBE6"/><path d="M46 42h3v50h-3zM272 42h3v50h-3z" fill="#0A1030"/>',
);

/**
 * The crescent is a light circle partly covered by a darker one, shifted 8 to the left and 5 up.
 */
const rooftops = draw(
  320,
  180,
  ['#0B1026', '#2B2F6B', '#5A4B8A'],
  '<circle cx="236" cy="48" r="20" fill="#F4EFD8"/><circle cx="228" cy="43" r="18" fill="#1A1F4B"/>' +
    '<path d="M0 180V120L50 84L100 120V108L160 70L220 108V128L268 98L320 128V180Z" fill="#0A0D22"/>' +
    '<path d="M150 108h18v22h-18z" fill="#FFC865"/>',
);

export const heroPicture = lighthouse;
/**
 * Items receive these in this order, so inserting one changes the picture of the items after it.
 */
export const tilePictures = [city, coast, orchard, stadium, rooftops];

/**
 * Logos carry their own size, and viewBox comes right after the tag name, so the lookup leaves
 * them as they are.
 */
const square = (shapes: string) =>
  `<svg viewBox="0 0 120 120" xmlns="http://www.w3.org/2000/svg" width="120" height="120">${shapes}</svg>`;

/** The last channel has none. */
export const channelLogos = [
  square('<circle cx="60" cy="60" r="54" fill="#E4473B"/><path d="M46 34L88 60L46 86Z" fill="#FFF"/>'),
  '<svg viewBox="0 0 160 80" xmlns="http://www.w3.org/2000/svg" width="160" height="80"><rect width="160" height="80" rx="14" fill="#F2B632"/><path d="M24 58V22L48 46V22M68 22H92M68 40H88M68 58H92M68 22V58M108 22L118 58L126 36L134 58L144 22" fill="none" stroke="#1D2B53" stroke-width="9"/></svg>',
  square('<path d="M60 6L112 40V104H8V40Z" fill="#3FA7D6"/><path d="M36 104V62H84V104Z" fill="#0B2545"/>'),
  '',
];

/**
 * The stripe runs from 46 to 74, centred on 60 like the shield, and follows its lower edge.
 */
const shield = (color: string, stripe: string) =>
  square(
    `<path d="M14 10H106V62C106 92 80 108 60 116C40 108 14 92 14 62Z" fill="${color}"/><path d="M46 10H74V111L60 116L46 111Z" fill="${stripe}"/>`,
  );
/**
 * In the order of the sample teams, the home team first.
 */
export const teamLogos = [shield('#12408C', '#F4F4F4'), shield('#B3202A', '#F2C230')];
