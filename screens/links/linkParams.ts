import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {ResumeRedirectParam, SubscriptionUpgradeResultRedirectParam} from '@/mw/payment/return/resumeTypes';
import {appendOptionsToUrl, getURLSearchParams} from '@/foundation/core/urls';
import {MediaType, RecordingStatus, SearchSource, SoftLinkType} from '@/foundation/domain';
import {extractRouteName} from '@/foundation/hooks/recordingsVisibility';
import {AppRoutes as R} from '@/foundation/ui/routes';
import {toObject} from '@/foundation/utils/json';
import {ContentLocation} from '@/mw/playback/ContentLocation';

export type Params = Record<string, unknown>;

/** Takes a value as a screen has it, or its text in a link; nothing where it is of another kind. */
type Reader = (value: unknown) => unknown;
type Readers = Readonly<Record<string, Reader>>;

const text: Reader = value =>
  (typeof value === 'string' && value) || typeof value === 'number' ? String(value) : undefined;
const number: Reader = value => (text(value) && Number.isFinite(Number(value)) ? Number(value) : undefined);
const oneOf =
  (...known: unknown[]): Reader =>
  value =>
    known.find(each => each === value || String(each) === text(value));
const flag = oneOf(true, false);
const place: Reader = value => number(value) ?? oneOf('beginning', 'bookmark', 'live')(value);

const readAll = (readers: Readers, values: Params): Params =>
  Object.fromEntries(
    Object.entries(readers)
      .map(([name, read]) => [name, read(values[name])])
      .filter(([, value]) => value !== undefined),
  );

/** With these fields and no others; an incomplete one is none. */
const record =
  (readers: Readers): Reader =>
  value => {
    const fields = readAll(readers, toObject(typeof value === 'string' ? parse(value) : value));
    return Object.keys(fields).length === Object.keys(readers).length ? fields : undefined;
  };

function parse(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

const mediaType = oneOf(...Object.values(MediaType));
const route = oneOf(...Object.values(R));
const contentLocation = oneOf(...Object.values(ContentLocation));
const live = {
  channelId: text,
  eventId: text,
  position: place,
  viewMode: oneOf(ViewMode.ChannelsGrid, ViewMode.OneChannelEpg, ViewMode.Epg),
  fullScreen: flag,
  contentLocation,
};
/** The address to which a bank's page returns tells what was being paid. */
const paymentReturn = Object.fromEntries(
  [
    ...Object.values(ResumeRedirectParam),
    SubscriptionUpgradeResultRedirectParam.UpgradeResult,
    'restoreSubscription',
    'paymentMethodType',
  ].map(name => [name, text]),
);

/**
 * All that a link can give to a screen. Anybody can write a link, and the viewer takes what he reads in the application
 * for the operator's word: so these are ids, choices and what the viewer has typed, never a text or an object to show.
 */
const linkParams: Partial<Record<string, Readers>> = {
  [R.Epg]: {...live, mediaId: text, mediaType},
  [R.Zapper]: live,
  [R.VodCategory]: {menuSlug: text},
  [R.SearchResultFull]: {
    searchSource: oneOf(...Object.values(SearchSource)),
    searchPhrase: text,
    searchFilter: text,
    channelSorting: record({type: text, ascending: flag}),
  },
  [R.RecordingsFolder]: {
    seriesRecordingId: text,
    topLevelSeriesRecordingId: text,
    status: oneOf(RecordingStatus.Scheduled, RecordingStatus.Recorded),
  },
  [R.Reel]: {id: text},
  [R.ChannelDetail]: {mediaId: text, contentLocation},
  [R.MediaDetail]: {
    mediaId: text,
    mediaType,
    softlink: record({id: text, idType: text, type: oneOf(...Object.values(SoftLinkType))}),
    selectedSeasonId: text,
    contentLocation,
    redirectResult: text,
  },
  [R.MediaPlayer]: {
    id: text,
    sourceType: mediaType,
    position: place,
    prevScreen: route,
    fullScreen: flag,
    contentLocation,
  },
  [R.PasswordResetTriggerScreen]: {username: text},
  [R.Registration]: {...paymentReturn, email: text, username: text},
  [R.CheckSubscription]: paymentReturn,
  [R.Settings]: {...paymentReturn, subRoute: route},
  [R.SettingsSubscriptions]: paymentReturn,
};

const shownFromMemory: readonly string[] = [R.MediaGrid, R.SportEventGrid, R.OrderDetails, R.SettingsAccount];

/** Without what another screen has handed to it, the screen has nothing to show. */
export const needsMemory = (route: string): boolean => shownFromMemory.includes(route);

const pickLinkParams = (route: string, params: Params): Params =>
  readAll(linkParams[extractRouteName(route)] ?? {}, params);

export const readLinkParams = (route: string, query: string): Params =>
  // Other sites write a space as "+".
  pickLinkParams(route, getURLSearchParams(query.replaceAll('+', ' ')));

/** The query that gives the screen the same again. */
export const writeLinkParams = (route: string, params: object): string =>
  appendOptionsToUrl(
    '',
    Object.fromEntries(
      Object.entries(pickLinkParams(route, {...params})).map(([name, value]) => [
        name,
        typeof value === 'string' ? value : JSON.stringify(value),
      ]),
    ),
  ).slice(1);
