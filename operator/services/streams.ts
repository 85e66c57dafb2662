/*
 * Serves live stations, programmes and titles as playlists, manifests, subtitles and media. A
 * handler finds out what the uid stands for and which stretch of time can be seen, counts that in
 * whole fragments and passes it on with a function for addresses; the builders turn both into
 * text. Fragments are then asked for one by one by their number. Films with adverts share
 * `filmFile` with plain titles and differ in duration and addresses.
 */
import {readFile} from 'node:fs/promises';
import {assetByUid} from '../catalogue/catalogue.ts';
import {programmeByUid} from '../catalogue/guide.ts';
import {slotAt, slotOf} from '../catalogue/liveEvents.ts';
import {stationAt, type Theme} from '../catalogue/stations.ts';
import {here, notFound, Refusal, Reply} from '../http/answers.ts';
import {oneOf, text} from '../http/shape.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Handler, Routes} from '../http/routes.ts';
import {beaconEvents, breaksOf, isInBreak, lengthOf, vmap} from '../streams/adverts.ts';
import {clipOfTitle, loopOfTitle} from '../streams/looks.ts';
import {fragment, fragmentLength, initialization} from '../streams/loops.ts';
import {
  dashManifest,
  hlsMaster,
  hlsMasterOfManyTracks,
  hlsPlaylist,
  isTrack,
  liveDashManifest,
  subtitlePlaylist,
  trackAddress,
} from '../streams/manifests.ts';
import {seekSheet} from '../streams/seekSheet.ts';
import {captions, subtitleLanguages, subtitles} from '../streams/subtitles.ts';

/**
 * Milliseconds, to fit the run's clock; `fragmentLength` itself is in seconds.
 */
const fragmentTime = fragmentLength * 1000;
/** Live streams count their fragments from here. */
const origin = Date.UTC(2020, 0, 1);
/** How far back a live stream can be wound, in fragments. */
const liveWindow = 450 / fragmentLength;

/**
 * Themes left out, such as radio, become `news` in `lookOf`.
 */
const looks: Partial<Record<Theme, string>> = {
  film: 'film',
  series: 'film',
  sport: 'sport',
  kids: 'kids',
  adult: 'film',
};

const playlist = (text: string) => new Reply(200, text, {'Content-Type': 'application/vnd.apple.mpegurl'});
const manifest = (text: string) => new Reply(200, text, {'Content-Type': 'application/dash+xml'});
/**
 * Clients may keep these answers for a year without asking again, so changed content under the
 * same address would not reach them.
 */
const lasting = {'Cache-Control': 'max-age=31536000, immutable'};

/**
 * Channel numbers start at 1 and stations at 0, so channel 5 is station 4. An unknown uid or an
 * asset without a number gives -1, which `live` takes as no station.
 */
const stationIndex = (uid: string) => (assetByUid(uid)?.channelNumber ?? 0) - 1;

const lookOf = (stationNumber: number) => looks[stationAt(stationNumber).theme] ?? 'news';

/** The last part of an address, cut into name and kind: "720.m3u8". */
const fileOf = (request: OperatorRequest) => {
  // A name that does not fit the pattern gives two empty strings instead of an error; the callers
  // do the refusing.
  const [, name = '', kind = ''] = /^([\w-]+)\.(\w+)$/.exec(request.param('file')) ?? [];
  return {name, kind};
};

const live: Handler = request => {
  const uid = request.param('uid');
  const station = stationIndex(uid);
  const slot = slotOf(uid);
  // What is no station can still be a live event. Its slot must have come; slots that are over
  // remain available.
  if (station < 0 && (slot === undefined || slot > slotAt(request.run.now()))) {
    throw notFound(`No live stream ${uid}`);
  }
  const {name} = fileOf(request);
  const {encoderStart, encoderStop} = request.run.settings;
  // A start of 0 means the common origin. The stream is closed only if the stop lies after the
  // start, so a stop from before a restart does not count.
  const start = encoderStart || origin;
  const isClosed = encoderStop > encoderStart;
  const addressOf = (track: string) => trackAddress(station < 0 ? 'sport' : lookOf(station), track);
  if (name === 'manifest') {
    // The DASH manifest takes the window in seconds, the HLS playlist below takes it in fragments.
    const window = liveWindow * fragmentLength;
    const refresh = Number(request.query.get('refresh') ?? 2);
    const end = isClosed ? encoderStop : undefined;
    return manifest(liveDashManifest({start, end, window, refresh}, addressOf));
  }
  if (name === 'index') {
    return playlist(
      hlsMaster({hasPicture: station < 0 || stationAt(station).theme !== 'radio', hasSubtitles: false}),
    );
  }
  if (!isTrack(name)) {
    throw notFound(`No track ${name}`);
  }
  const address = addressOf(name);
  // Rounding down leaves out the fragment still being made. If the window held 75 fragments, an
  // end of 1000 would list 925 to 999, and an end of 40 all from 0 to 39. The date belongs to the
  // first listed fragment and has to move along with it.
  const end = Math.floor(((isClosed ? encoderStop : request.run.now()) - start) / fragmentTime);
  const first = Math.max(0, end - liveWindow);
  const window = {
    first,
    count: end - first,
    date: start + first * fragmentTime,
    ended: isClosed,
    slides: true,
  };
  return playlist(hlsPlaylist(window, number => `${address}/${number}.m4s`, `${address}/init.mp4`));
};

/** A programme from its beginning: whole when it is over, growing while it is on the air. */
const programme: Handler = request => {
  const found = programmeByUid(request.param('uid'));
  const now = request.run.now();
  if (!found || found.start > now) {
    throw notFound(`Nothing to see of ${request.param('uid')}`);
  }
  const {name} = fileOf(request);
  if (name === 'index') {
    return playlist(hlsMaster({hasPicture: true, hasSubtitles: false}));
  }
  if (!isTrack(name)) {
    throw notFound(`No track ${name}`);
  }
  const address = trackAddress(lookOf(found.station), name);
  const ended = found.end <= now;
  // The programme's end caps the count. At least one fragment is listed, so a programme that has
  // just begun does not give an empty playlist. Were a fragment 6 seconds long, 20 seconds would
  // give 3 and 2 seconds would give 1.
  const count = Math.max(1, Math.floor((Math.min(found.end, now) - found.start) / fragmentTime));
  return playlist(
    hlsPlaylist(
      {first: 0, count, date: found.start, ended},
      number => `${address}/${number}.m4s`,
      `${address}/init.mp4`,
    ),
  );
};

const durationOf = (uid: string) => {
  const duration = assetByUid(uid)?.duration;
  if (duration === undefined) {
    throw notFound(`Nothing to play for ${uid}`);
  }
  // Rounded up to whole fragments, because `filmFile` divides by the fragment length to get a
  // count. With fragments of 6 seconds, 100 would become 102.
  return Math.ceil(duration / fragmentLength) * fragmentLength;
};

interface Film {
  uid: string;
  /**
   * In seconds, with the adverts included if there are some.
   */
  duration: number;
  /** Address of the fragments of one track. */
  address: (track: string) => string;
  /** The same for DASH, which adds the track by itself. */
  template: string;
}

const filmFile = (request: OperatorRequest, {uid, duration, address, template}: Film) => {
  const {name, kind} = fileOf(request);
  // What follows the dash is a detail: `sheet-3.svg` is sheet 3, and a subtitle playlist has its
  // language there.
  const [part, detail = ''] = name.split('-');
  // Kind and part are matched together, so `index.mpd` is not mistaken for the playlist
  // `index.m3u8`.
  switch (`${kind} ${part}`) {
    case 'mpd manifest':
      return manifest(dashManifest(duration, template));
    case 'm3u8 index':
      return playlist(hlsMaster({hasPicture: true, hasSubtitles: true}));
    case 'm3u8 tracks':
      return playlist(hlsMasterOfManyTracks());
    case 'm3u8 subtitles':
      return playlist(subtitlePlaylist(detail, duration));
    case 'svg sheet':
      return seekSheet(Number(detail), {uid, loop: loopOfTitle(uid)}).then(
        drawn => new Reply(200, drawn, {'Content-Type': 'image/svg+xml', ...lasting}),
      );
    default:
      // In these two cases the whole name counts, not the part before the dash.
      if (kind === 'vtt' && [...subtitleLanguages, 'captions'].includes(name)) {
        const lines = name === 'captions' ? captions(duration) : subtitles(name, duration);
        return new Reply(200, lines, {'Content-Type': 'text/vtt; charset=utf-8'});
      }
      if (kind === 'm3u8' && isTrack(name)) {
        const window = {first: 0, count: duration / fragmentLength, ended: true};
        return playlist(
          hlsPlaylist(window, number => `${address(name)}/${number}.m4s`, `${address(name)}/init.mp4`),
        );
      }
      throw notFound(`No such file: ${request.param('file')}`);
  }
};

const title: Handler = request => {
  const uid = request.param('uid');
  const address = (track: string) => trackAddress(loopOfTitle(uid), track);
  return filmFile(request, {uid, duration: durationOf(uid), address, template: address('')});
};

/** The same film with advertisements in it. The client adds to its address to ask for the breaks and to report. */
const filmWithAdverts: Handler = request => {
  const uid = request.param('uid');
  const filmDuration = durationOf(uid);
  const breaks = breaksOf(uid, filmDuration);
  const {query, run} = request;
  const {path} = request;
  // One address has three uses: `action` asks for the breaks, `event` reports a beacon, and
  // without either the file itself is served. Giving `vmap` this same path makes the reports come
  // back here.
  if (query.has('action')) {
    oneOf('vmap')(query.get('action'), 'action');
    const session = {id: text(query.get('sessionId'), 'sessionId'), address: here + path};
    return new Reply(200, vmap(breaks, session), {'Content-Type': 'text/xml; charset=utf-8'});
  }
  if (query.has('event')) {
    // A beacon must name an advert from this film's own breaks; other ids are refused.
    const adverts = breaks.flatMap(entry => entry.adverts.map(({id}) => id));
    run.beacons.push({
      time: run.now(),
      path,
      event: oneOf(...beaconEvents)(query.get('event'), 'event'),
      ad: oneOf(...adverts)(query.get('ad'), 'ad'),
      sessionId: text(query.get('adSession'), 'adSession'),
    });
    return undefined;
  }
  // A film of 600 seconds with two breaks of 30 lasts 660.
  const duration = filmDuration + breaks.reduce((sum, entry) => sum + lengthOf(entry), 0);
  const own = `${here}/streams/adverts/${uid}/media/`;
  // Tracks named by a number go through this film's own media route, where `filmOrAdvert` can swap
  // fragments. Other tracks come straight from the title's loop.
  const address = (track: string) =>
    /^\d+$/.test(track) ? own + track : trackAddress(loopOfTitle(uid), track);
  return filmFile(request, {uid, duration, address, template: own});
};

const fragmentNumber = (request: OperatorRequest) => {
  const {name, kind} = fileOf(request);
  if (kind !== 'm4s' || !/^\d+$/.test(name)) {
    throw notFound(`No fragment ${request.param('file')}`);
  }
  return Number(name);
};

const isInitialization = (request: OperatorRequest) => request.param('file') === 'init.mp4';

const mediaFile = (bytes: Buffer) => new Reply(200, bytes, {'Content-Type': 'video/mp4', ...lasting});

/** All loops of one size are made alike, so advertisements can take their turn in the film's own track. */
const filmOrAdvert: Handler = request => {
  const size = request.param('size');
  const uid = request.param('uid');
  const own = loopOfTitle(uid);
  // Asked first, because `fragmentNumber` refuses `init.mp4`. The film's own initialization also
  // has to serve the advert fragments.
  if (isInitialization(request)) {
    return mediaFile(initialization(`${own}-${size}`));
  }
  const number = fragmentNumber(request);
  // The breaks are computed from the duration without adverts, exactly as in `filmWithAdverts`;
  // otherwise playlist and fragments would disagree on where they lie. The fragment's number times
  // its length is its starting second.
  const breaks = breaksOf(uid, durationOf(uid));
  const look = isInBreak(breaks, number * fragmentLength) ? 'advert' : own;
  return mediaFile(fragment(`${look}-${size}`, number));
};

const clips = ['clip-landscape.mp4', 'clip-portrait.mp4'];

/** Players fetch plain files piece by piece. One named after a title shows what the title's picture does. */
const clip: Handler = async request => {
  const wanted = request.param('file');
  const uid = wanted.replace(/\.mp4$/, '');
  // The requested name is merely compared; the file to read comes from `clipOfTitle` or from the
  // list.
  const file = assetByUid(uid) ? clipOfTitle(uid) : clips.find(name => name === wanted);
  if (!file) {
    throw notFound(`No clip ${wanted}`);
  }
  const bytes = await readFile(new URL(`../streams/${file}`, import.meta.url));
  // A single range with a start is understood. Other forms, such as `bytes=-500`, do not match and
  // get the whole file with status 200.
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.header('Range') ?? '') ?? [];
  const headers = {'Content-Type': 'video/mp4', 'Accept-Ranges': 'bytes', ...lasting};
  if (from === undefined) {
    return new Reply(200, bytes, headers);
  }
  const start = Number(from);
  // The end is inclusive and cut to the last byte: for 500 bytes, `bytes=100-` and `bytes=100-999`
  // both give 100 to 499. A start beyond the end is refused with 416.
  const end = Math.min(to ? Number(to) : bytes.length - 1, bytes.length - 1);
  if (start > end) {
    throw new Refusal(416, 'Nothing there');
  }
  // `subarray` excludes its end while `Content-Range` includes it, hence the extra 1.
  return new Reply(206, bytes.subarray(start, end + 1), {
    ...headers,
    'Content-Range': `bytes ${start}-${end}/${bytes.length}`,
  });
};

export const streamRoutes: Routes = {
  'GET streams/live/{uid}/{file}': live,
  'GET streams/programme/{uid}/{file}': programme,
  'GET streams/title/{uid}/{file}': title,
  'GET streams/adverts/{uid}/{file}': filmWithAdverts,
  'GET streams/adverts/{uid}/media/{size}/{file}': filmOrAdvert,
  'GET streams/media/{loop}/{file}': request =>
    mediaFile(
      isInitialization(request)
        ? initialization(request.param('loop'))
        : fragment(request.param('loop'), fragmentNumber(request)),
    ),
  'GET streams/clips/{file}': clip,
};
