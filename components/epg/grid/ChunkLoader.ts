import {Log} from '@/foundation/core/log';
import {
  epgChunkToString,
  getEPGChunkParameters,
  getEPGParamsFromEPGChunk,
  mapEPGOffsetsToEPGChunks,
  type EPGChunk,
} from '@/foundation/epg';
import {EventEmitter} from '@/foundation/events';
import {Reattempts} from '@/foundation/http/Reattempts';
import type {Direction} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {unique} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {cacheSize} from '../shared/epgConstants';
import {calculateNeededChunksOffsets} from './calculateNeededChunksOffsets';
import {getRowsAround, toDuration} from './gridGeometry';
import {LruCache} from './LruCache';

const TAG = 'ChunkLoader';

/** Null when the catalog has failed. */
export async function fetchChunk(
  chunk: EPGChunk,
  channels: readonly ChannelObject[],
): Promise<EPGChunk | null> {
  const request = getEPGParamsFromEPGChunk(chunk, channels);
  try {
    return {...chunk, events: [...(await mw.catalog.getEPG(request)).values()].flat()};
  } catch (error) {
    Log.error('fetchChunk', 'Error fetching epg chunk: ', request, error);
    return null;
  }
}

/** Where a grid stands, and where it is going. */
export interface GridPlace {
  channels: readonly ChannelObject[];
  direction: Direction;
  /** The half hour at the left edge. */
  windowStart: number;
  row: number;
  scrollY: number;
  windowSize: Size;
}

interface LoadedChunks {
  chunks: readonly EPGChunk[];
  fetching: boolean;
}

/** Keeps the blocks of the guide around a grid's window. It serves one channel list: another list takes another loader. */
export class ChunkLoader extends EventEmitter<{change: void}> {
  state: LoadedChunks = {chunks: [], fetching: true};
  private readonly cache = new LruCache<EPGChunk>(cacheSize);
  /** Each by the question that it waits for. */
  private readonly inFlight = new Map<string, object>();
  private needed = new Set<string>();
  /** Shown until they have come again. */
  private readonly outdated = new Set<string>();
  private readonly failed = new Set<string>();
  private place: GridPlace | undefined;
  private lastPlace = '';
  private readonly reattempts = new Reattempts();

  constructor(
    private readonly origin: number,
    /** Ends when a chunk that has arrived may be drawn. */
    private readonly awaitQuiet: () => Promise<void> = () => Promise.resolve(),
  ) {
    super();
  }

  async fetchChunks(place: GridPlace): Promise<void> {
    this.place = place;
    const missing = this.findMissing(place).filter(({id}) => !this.inFlight.has(id));
    if (!missing.length) return;
    const question = {};
    for (const {id} of missing) this.inFlight.set(id, question);
    this.publish(this.state.chunks);
    await (this.cache.isEmpty()
      ? this.preload(missing, place.channels, question)
      : Promise.all(missing.map(chunk => this.add(chunk, place.channels, question))));
    // Another batch may have failed before this one came.
    if ([...this.failed].some(id => this.needed.has(id))) this.reattempts.schedule(this.fetchAgain);
    else this.reattempts.end();
  }

  /** The guide has changed. */
  renew(channels: readonly ChannelObject[]): void {
    for (const {id} of this.cache.toArray()) this.outdated.add(id);
    // What was asked for before tells nothing of now.
    this.inFlight.clear();
    if (this.place) this.place = {...this.place, channels};
    this.fetchAgain();
  }

  /** Asks no more by itself. */
  rest(): void {
    this.reattempts.end();
  }

  /** Where the viewer is by then. */
  private readonly fetchAgain = (): void => {
    this.lastPlace = '';
    if (this.place) void this.fetchChunks(this.place);
  };

  /** The first picture comes whole. */
  private async preload(
    chunks: EPGChunk[],
    channels: readonly ChannelObject[],
    question: object,
  ): Promise<void> {
    Log.info(TAG, `Fetching ${chunks.length} chunks for initial EPG preload`);
    const start = Date.now();
    await Promise.all(
      chunks.map(async chunk => this.store(chunk, await fetchChunk(chunk, channels), question)),
    );
    Log.info(TAG, `Finished fetching chunks for initial EPG preload in ${Date.now() - start}ms`);
    this.publish(this.cache.toArray());
  }

  private async add(chunk: EPGChunk, channels: readonly ChannelObject[], question: object): Promise<void> {
    const name = epgChunkToString(chunk);
    Log.info(TAG, `Fetching chunk: ${name}`);
    const start = Date.now();
    const loaded = await fetchChunk(chunk, channels);
    await this.awaitQuiet();
    if (loaded) Log.info(TAG, `Finished fetching chunk in ${Date.now() - start}ms ${name}`);
    this.store(chunk, loaded, question);
    this.publish(this.cache.toArray());
  }

  private findMissing({channels, direction, windowStart, row, scrollY, windowSize}: GridPlace): EPGChunk[] {
    if (!channels.length) {
      Log.info(TAG, 'Cannot fetch chunks, channel list is empty.');
      return [];
    }
    const chunkAt = (time: number, index: number) =>
      getEPGChunkParameters(new Date(time), index, new Date(this.origin));
    const current = chunkAt(windowStart, row);
    const edges = [windowStart, windowStart + toDuration(windowSize.width)];
    // A tall window reaches further than the neighbours of the current chunk.
    const inSight = getRowsAround(scrollY, windowSize.height, 1, channels.length)
      .filter((index, position) => position === 0 || index % (current.endRow + 1 - current.startRow) === 0)
      .flatMap(index => edges.map(time => chunkAt(time, index)));
    const place = [direction, current.id, inSight.at(-1)?.id, inSight.length].join();
    if (place === this.lastPlace) {
      Log.debug(TAG, 'Omitting chunk fetch, current chunk has not changed.');
      return [];
    }
    this.lastPlace = place;
    Log.info(TAG, `Changing current chunk to ${epgChunkToString(current)}. Calculating needed chunks.`);
    const offsets = calculateNeededChunksOffsets(direction, current, windowStart, scrollY, windowSize);
    const wanted = unique([...inSight, ...mapEPGOffsetsToEPGChunks(offsets, channels, current)], 'id').slice(
      0,
      cacheSize,
    );
    // A guide that is empty now may be filled later.
    const missing = wanted.filter(({id}) => !this.cache.get(id)?.events?.length || this.outdated.has(id));
    this.needed = new Set(missing.map(({id}) => id));
    return missing;
  }

  private store(chunk: EPGChunk, loaded: EPGChunk | null, question: object): void {
    if (this.inFlight.get(chunk.id) !== question) return;
    this.inFlight.delete(chunk.id);
    if (!loaded) {
      Log.debug(TAG, `Chunk ${epgChunkToString(chunk)} is missing`);
      this.failed.add(chunk.id);
      return;
    }
    this.failed.delete(chunk.id);
    if (this.needed.has(chunk.id)) {
      this.outdated.delete(chunk.id);
      this.cache.put(chunk.id, loaded);
    } else Log.info(TAG, `Chunk ${epgChunkToString(chunk)} is no longer needed`);
  }

  private publish(chunks: readonly EPGChunk[]): void {
    this.state = {chunks, fetching: this.inFlight.size > 0};
    this.notify('change');
  }
}
