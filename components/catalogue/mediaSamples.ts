/*
 * Builds channels and media items from the sample texts and the drawn pictures, using the
 * application's own model classes. The channels are made once, on loading; createMedia makes new
 * items at each call, with times counted from the present moment. Small builders inside it supply
 * the metadata, wrap titles into events and events into recordings, and withPicture deals out the
 * drawings in turn. The order of those calls therefore decides which item gets which drawing.
 */
import {DateUtils} from '@/foundation/core/dates';
import {
  Genre,
  Metadata,
  Picture,
  PictureType,
  RecordingStatus,
  RecordingType,
  SeriesType,
  TitleType,
} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {SportEventObject} from '@/mw/model/media/SportEventObject';
import {TeamObject} from '@/mw/model/media/TeamObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {channelLogos, teamLogos, tilePictures} from './pictures';
import type {Samples} from './samples';

const {addMinutes} = DateUtils;

/**
 * The drawings contain # in their colours, which would start a fragment and cut the address short
 * if left unencoded. The picture lookup also searches for this encoded form. The default covers an
 * index past the end of a list.
 */
const toAddress = (svg = '') => `data:image/svg+xml,${encodeURIComponent(svg)}`;

export const channels = channelLogos.map((logo, index) => {
  const channel = new ChannelObject(`channel-${index}`, undefined, `Channel ${index + 1}`, index + 1);
  // An empty logo leaves the list of pictures empty, which shows a channel without a logo.
  channel.pictures = logo ? [new Picture(PictureType.Logo, toAddress(logo))] : [];
  // The second channel, channel-1, is the one that policy makes unavailable.
  channel.isAvailableByPolicy = index !== 1;
  return channel;
});

const product = fake<Product>({
  isPPV: true,
  isInRelationWindow: true,
  relationEnd: new Date(),
  isAllowed: () => true,
});
const content = fake<ContentObject>({products: [product]});

let made = 0;

/**
 * The counter wraps around the five drawings, so the sixth item gets the first one again. The
 * members are assigned last and override what the item already has.
 */
const withPicture = <Media extends MediaObject>(media: Media, members: Partial<Media> = {}): Media => {
  const drawing = tilePictures[made++ % tilePictures.length];
  media.pictures = [new Picture(PictureType.Horizontal, toAddress(drawing))];
  return Object.assign(media, members);
};

/** One item of each kind that tiles tell apart, as an operator's catalogue and guide hold them. */
export function createMedia({genres, series, tiles, teams, stadium, competition}: Samples) {
  // Starting again from zero gives the same items the same drawings at each call.
  made = 0;
  // Titles are taken by position, so their order in the samples matters.
  const [news, coast, orchard, final, crime, cooking] = tiles.map(({title}) => title);
  // Turns minutes into seconds: 97 becomes 5820. The genre's index also moves the production year,
  // so index 2 gives 2023.
  const metadata = (minutes: number, genre: number) =>
    Object.assign(new Metadata(), {
      duration: minutes * 60,
      productionYear: 2021 + genre,
      genres: [new Genre(`${genre}`, genres[genre] ?? '')],
    });
  const title = (name = '', genre = 0, type = TitleType.VOD) =>
    new TitleObject(name, name, type, metadata(97, genre));
  const episode = (name = '') =>
    new TitleObject(name, name, TitleType.VOD, metadata(52, 0), {
      seriesId: 'series',
      seasonId: 'season',
      seriesName: series,
      seasonName: series,
      title: name,
      number: 4,
      seasonNumber: 2,
      firstEpisodeOfSeason: false,
    });
  // The start is in minutes from now and the length is one hour: -25 gives an event with 35
  // minutes left. The channel's number also picks the genre. The start is part of the id, so one
  // title can be broadcast several times without a clash.
  const event = (name = '', channel = 0, starts = 0, members: Partial<EventObject> = {}) => {
    const start = addMinutes(new Date(), starts);
    const shown = title(name, channel, TitleType.EPG);
    return withPicture(
      new EventObject(`${name} ${starts}`, name, shown, start, addMinutes(start, 60), `channel-${channel}`),
      members,
    );
  };
  // The id comes from the status, so two recordings of the same status would share it. The
  // duration of 3600 matches the event's hour, and the bookmark of 1500 lies 25 minutes in.
  const recording = (status: RecordingStatus, recorded: EventObject) =>
    Object.assign(
      withPicture(new RecordingObject(`recording-${status}`, RecordingType.Single, recorded.name)),
      {
        status,
        event: recorded,
        duration: 3600,
        bookmark: 1500,
      },
    );
  // A negative start means that the event has begun, and marks it as live.
  const liveEvent = (name: string, starts: number, sport?: SportEventObject) =>
    withPicture(
      new LiveEventObject({
        id: name,
        name,
        metadata: metadata(120, 0),
        country: 'PT',
        language: 'EN',
        pictures: [],
        start: addMinutes(new Date(), starts),
        streams: [],
        isLive: starts < 0,
        event: sport,
        product,
      }),
    );
  // The first team plays at home, and logos are matched to teams by position.
  const match = new SportEventObject({
    id: 'match',
    name: competition,
    competitionName: competition,
    stadiumName: stadium,
    teamType: '',
    description: '',
    pictures: [],
    sportsName: '',
    season: '',
    featured: false,
    postponed: false,
    teams: teams.map(
      (name, index) =>
        new TeamObject({
          name,
          isHome: index === 0,
          logo: new Picture(PictureType.Logo, toAddress(teamLogos[index])),
        }),
    ),
  });
  const programme = title(coast, 1, TitleType.EPG);
  // One title with three broadcasts on three channels: on now, in a day and in four days. These
  // take the first three drawings, so onNow below gets the fourth.
  programme.events = [event(coast, 0, -20), event(coast, 1, 1440), event(coast, 2, 4 * 1440)];

  return {
    onNow: event(news, 0, -25),
    live: event(final, 2, -40, {isLiveBroadcast: true}),
    upcoming: event(crime, 1, 1440, {isFirstShowing: true}),
    restartable: event(cooking, 0, -1440, {tstvContents: [content], bookmark: 1400}),
    toBuy: event(final, 2, 180, {isPPV: true}),
    film: withPicture(title(orchard, 2), {bookmark: 2600}),
    trailer: withPicture(title(coast, 1), {isTrailer: true}),
    episode: withPicture(episode(cooking), {bookmark: 900}),
    withoutPicture: title(crime, 2),
    series: withPicture(new SeriesObject('series', series, metadata(0, 0), SeriesType.Series)),
    recording: recording(RecordingStatus.Recorded, event(news, 0, -3000)),
    failedRecording: recording(RecordingStatus.Failed, event(coast, 1, -9000)),
    programme: withPicture(programme),
    concert: liveEvent(orchard ?? '', 300),
    match: liveEvent(competition, 95, match),
  };
}
