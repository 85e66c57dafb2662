import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

const header = 8;
const longHeader = 16;
const boxNames = new Set(['ftyp', 'styp', 'moov', 'moof', 'mdat', 'sidx', 'emsg', 'prft', 'free', 'skip']);

const textAt = (data: ArrayBuffer, start: number, end: number): string =>
  String.fromCharCode(...new Uint8Array(data.slice(start, end)));

const isPage = (data: ArrayBuffer): boolean => /^\s*<(!doctype|html|\?xml)/i.test(textAt(data, 0, 100));

const endsWithBoxes = (data: ArrayBuffer): boolean => {
  const view = new DataView(data);
  let place = 0;
  while (place + header <= data.byteLength) {
    let size = view.getUint32(place);
    // It goes on to the end.
    if (size === 0) return true;
    if (size === 1) {
      if (place + longHeader > data.byteLength) return false;
      size = view.getUint32(place + header) * 2 ** 32 + view.getUint32(place + header + 4);
    }
    if (size < header) return false;
    place += size;
  }
  return place === data.byteLength;
};

/** Knows by its boxes which MP4 was cut off on its way. Of other formats it knows only a page in their place. */
export class FragmentCheck {
  /** Kinds of tracks that have shown a whole fragment: some servers end them elsewhere, and elements play that. */
  private readonly orderly = new Set<string>();

  isBroken(kind: string, data: ArrayBuffer, isHeader = false): boolean {
    if (!boxNames.has(textAt(data, 4, header))) return isPage(data);
    if (!endsWithBoxes(data)) return this.orderly.has(kind);
    if (!isHeader) this.orderly.add(kind);
    return false;
  }
}

/**
 * A fragment that was cut off on its way, or a server's error page in its place, counts as one that has not come: the
 * element would play nothing more after it.
 */
export const refuseBrokenFragments = (
  player: shaka.Player,
  onBroken: (context: shaka.extern.RequestContext) => void,
): void => {
  const fragmentRequest = 1;
  let check = new FragmentCheck();
  player.addEventListener('unloading', () => (check = new FragmentCheck()));
  player.getNetworkingEngine()?.registerResponseFilter((type, {data}, context) => {
    if (type !== fragmentRequest || !context?.stream || !(data instanceof ArrayBuffer)) return;
    const kind = context.stream.type;
    if ((kind !== 'video' && kind !== 'audio') || !check.isBroken(kind, data, !context.segment)) return;
    onBroken(context);
    throw new Error('A fragment came broken');
  });
};
