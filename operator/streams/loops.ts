/*
 * Serves short MP4 files as endless streams. A file is read once, cut at its `moof` boxes into
 * fragments and kept in `loops`; `initialization` then hands out the part up to the end of `moov`,
 * and `fragment` a copy of one piece with its decode time moved on to the round it is played in.
 */
import {readFileSync} from 'node:fs';
import {notFound} from '../http/answers.ts';

/** Length of a loop and of its fragments, in seconds. */
const loopLength = 24;
export const fragmentLength = 2;

interface Box {
  type: string;
  start: number;
  content: number;
  end: number;
}

const boxesBetween = (file: Buffer, start: number, end: number) => {
  const boxes: Box[] = [];
  for (let position = start; position + 8 <= end; ) {
    const size = file.readUInt32BE(position);
    // A size below 8 cannot even cover the box's own header, and a size of 0 would keep this loop
    // on the same position for ever.
    if (size < 8) {
      throw new Error('Unreadable media file');
    }
    boxes.push({
      type: file.toString('latin1', position + 4, position + 8),
      start: position,
      content: position + 8,
      end: position + size,
    });
    position += size;
  }
  return boxes;
};

const inside = (file: Buffer, box: Box, ...path: string[]): Box => {
  const [type, ...rest] = path;
  if (type === undefined) {
    return box;
  }
  const found = boxesBetween(file, box.content, box.end).find(entry => entry.type === type);
  if (!found) {
    throw new Error(`Media file without ${type}`);
  }
  return inside(file, found, ...rest);
};

interface Fragment {
  bytes: Buffer;
  /** Where the decode time stands in these bytes, and what it is within the loop. */
  timeAt: number;
  time: bigint;
}

interface Loop {
  initialization: Buffer;
  fragments: Fragment[];
  /** Units of time in one loop. */
  units: bigint;
}

const versionAndFlags = 4;

const readLoop = (name: string): Loop => {
  const file = readFileSync(new URL(`${name}.mp4`, import.meta.url));
  const boxes = boxesBetween(file, 0, file.length);
  const whole = {type: 'file', start: 0, content: 0, end: file.length};
  const header = inside(file, whole, 'moov', 'trak', 'mdia', 'mdhd');
  // Skips the creation and modification times, four bytes each in version 0 of `mdhd`; the files
  // have to use that version.
  const timescale = file.readUInt32BE(header.content + versionAndFlags + 8);
  const fragments = boxes.flatMap((box, index): Fragment[] => {
    const data = boxes[index + 1];
    // A fragment is a `moof` with the box right after it; a `moof` at the very end is dropped.
    if (box.type !== 'moof' || !data) {
      return [];
    }
    const timeAt = inside(file, box, 'traf', 'tfdt').content + versionAndFlags;
    return [{bytes: file.subarray(box.start, data.end), timeAt: timeAt - box.start, time: file.readBigUInt64BE(timeAt)}];
  });
  // Subtracted from every fragment, so that a loop starts at 0 whatever its file says.
  const first = fragments[0]?.time ?? 0n;
  return {
    initialization: file.subarray(0, inside(file, whole, 'moov').end),
    fragments: fragments.map(fragment => ({...fragment, time: fragment.time - first})),
    units: BigInt(loopLength * timescale),
  };
};

const names = [
  ...['news', 'film', 'sport', 'kids', 'advert'].flatMap(look => [`${look}-360`, `${look}-720`]),
  'tone-en',
  'tone-de',
];
const loops = new Map<string, Loop>();

const loopNamed = (name: string) => {
  // Checked before reading, because the name becomes part of a file path.
  if (!names.includes(name)) {
    throw notFound(`No stream ${name}`);
  }
  const loop = loops.get(name) ?? readLoop(name);
  loops.set(name, loop);
  return loop;
};

export const initialization = (name: string) => loopNamed(name).initialization;

/** The loop runs for ever: fragment 12 is fragment 0 again, 24 seconds later. */
export const fragment = (name: string, number: number) => {
  const {fragments, units} = loopNamed(name);
  const found = fragments[number % fragments.length];
  if (!found) {
    throw notFound(`No fragment ${number}`);
  }
  // The cached bytes are views into the file, so the time must be written into a copy.
  const bytes = Buffer.from(found.bytes);
  // With 12 fragments, number 25 is fragment 1 in round 2: 2 + 48 = 50 seconds.
  bytes.writeBigUInt64BE(found.time + BigInt(Math.floor(number / fragments.length)) * units, found.timeAt);
  return bytes;
};
