/*
 * Builds icons as SVG text, for those whose colours are fixed and so cannot come from a font in
 * one colour. Small helpers add the frame, the disc or the ring, and the table maps icon types to
 * the finished strings, made once on import. Types without an entry are drawn by other means. The
 * cast symbol is also exported as a function, since its animation needs one string for each wave.
 */
import {IconType} from './IconType';

/**
 * The size sets only the inner coordinates; how large the icon appears is up to the style of the
 * image.
 */
const svg = (width: number, height: number, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${shapes}</svg>`;

/** The screen of the cast symbol with three waves in its corner; all but the opaque one are dimmed. */
export function drawCastSymbol(opaqueWave?: number): string {
  // Quarter circles around the lower left corner at 0, 20, from the inside out. Given 1, the
  // opacities are 0.6, 1 and 0.6; given nothing, no index matches and all three are dimmed.
  const waves = [
    '<path fill="#FFFFFF" d="M0 16.6A3.4 3.4 0 0 1 3.4 20H0Z"/>',
    '<path fill="none" stroke="#FFFFFF" stroke-width="2.2" d="M0 12.6A7.4 7.4 0 0 1 7.4 20"/>',
    '<path fill="none" stroke="#FFFFFF" stroke-width="2.2" d="M0 8.2A11.8 11.8 0 0 1 11.8 20"/>',
  ].map((wave, index) => `<g opacity="${index === opaqueWave ? 1 : 0.6}">${wave}</g>`);
  // The outline stays open at the lower left, where the waves stand. It runs 1.1 inside the box,
  // half its stroke, so that nothing is cut off at the edges.
  const screen =
    '<path fill="none" stroke="#FFFFFF" stroke-width="2.2" d="M1.1 5.6V3.1a2 2 0 0 1 2-2H21.9a2 2 0 0 1 2 2V16.9a2 2 0 0 1-2 2H15.2"/>';
  return svg(25, 20, screen + waves.join(''));
}

/**
 * The mark is white in either case; only the disc takes the colour.
 */
const checkedDisc = (color: string) =>
  svg(
    20,
    20,
    `<circle cx="10" cy="10" r="10" fill="${color}"/><path fill="none" stroke="#FFFFFF" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" d="M5.6 10.4L8.8 13.5L14.6 7"/>`,
  );

/**
 * Radius 15.25 and half the stroke, 1.25, make 16.5, so the ring just fills its box of 33. The
 * mark comes as ready markup in the same coordinates and brings its own colour.
 */
const ring = (color: string, mark: string) =>
  svg(
    33,
    33,
    `<circle cx="16.5" cy="16.5" r="15.25" fill="none" stroke="${color}" stroke-width="2.5"/>${mark}`,
  );

/** Icons in colours of their own. */
export const drawings: Partial<Record<IconType, string>> = {
  [IconType.CastDisconnected]: drawCastSymbol(),
  [IconType.WarningCircle]: svg(
    24,
    24,
    '<circle cx="12" cy="12" r="12" fill="#CB2828"/><rect x="10" y="3" width="4" height="12" rx="2" fill="#FFFFFF"/><circle cx="12" cy="18" r="2" fill="#FFFFFF"/>',
  ),
  [IconType.Downloaded]: ring(
    '#01B46B',
    '<path fill="none" stroke="#01B46B" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round" d="M9.5 17.2L14.4 22L23.5 11.8"/>',
  ),
  [IconType.DownloadFailed]: ring(
    '#CB2828',
    '<rect x="14.9" y="7.5" width="3.2" height="12" rx="1.6" fill="#CB2828"/><circle cx="16.5" cy="23.6" r="2" fill="#CB2828"/>',
  ),
  [IconType.Microphone]: svg(
    24,
    30,
    '<rect x="8" y="0" width="8" height="17" rx="4" fill="#2398FF"/><path fill="none" stroke="#EC5440" stroke-width="2.6" d="M7 19.2A8.2 8.2 0 0 0 20.2 12.5"/><path fill="none" stroke="#EDC600" stroke-width="2.6" d="M3.8 12.5A8.2 8.2 0 0 0 7 19.2"/><path fill="#00BC70" d="M10.7 22H13.3V27.4H17V30H7V27.4H10.7Z"/>',
  ),
  [IconType.CheckGreen]: checkedDisc('#01B46B'),
  [IconType.CheckOrange]: checkedDisc('#fc9300'),
  [IconType.RecordingDot]: svg(20, 20, '<circle cx="10" cy="10" r="10" fill="#CB2828"/>'),
  [IconType.CompletedRecordDot]: svg(
    512,
    512,
    '<circle cx="256" cy="256" r="256" fill="#01b46b"/><path fill="none" stroke="#FFFFFF" stroke-width="52" stroke-linecap="round" stroke-linejoin="round" d="M144 266L226 345L372 178"/>',
  ),
  [IconType.ScheduledRecordDot]: svg(
    512,
    512,
    '<circle cx="256" cy="256" r="250" fill="#FFFFFF"/><mask id="cut"><rect width="512" height="512" fill="#FFFFFF"/><path fill="none" stroke="#000000" stroke-width="40" stroke-linecap="round" d="M372 170A144 144 0 1 0 400 256"/><path fill="#000000" d="M408 92V204H296Z"/><circle cx="256" cy="256" r="62" fill="#000000"/></mask><circle cx="256" cy="256" r="256" fill="#FF9500" mask="url(#cut)"/>',
  ),
  [IconType.FailedRecording]: svg(
    50,
    50,
    '<circle cx="25" cy="25" r="25" fill="#cb2828"/><path fill="none" stroke="#FFFFFF" stroke-width="5" stroke-linecap="round" d="M16 16L34 34M34 16L16 34"/>',
  ),
};
