/*
 * Presents channels, their stream locations and their policies as resources. A channel is either
 * the index of a station, counted from 0, or the word `virtual` for the one that leads to a film.
 * `ofStation` separates the two cases, so that station functions only ever receive an index.
 * Programmes, tickets and locations are worked out per request, while the values of the virtual
 * channel are fixed on loading.
 */
import {assetByUid, film, station} from '../../catalogue/catalogue.ts';
import {guideReach, minute} from '../../catalogue/guide.ts';
import {picture} from '../../catalogue/pictures.ts';
import {stationAt, stationUid} from '../../catalogue/stations.ts';
import {isoTime} from '../../catalogue/tools.ts';
import {streamOf} from '../../services/playback.ts';
import {profileOf, type Viewer} from '../door.ts';
import {to, type Definition, type Items} from './Definition.ts';
import {guideOf, isPayPerView, isReplayable} from './lineup.ts';
import {plansOfStation, saleId, ticketsOfStation, withOwnPlan} from './sales.ts';
import {pictureOf, picturesOf} from './works.ts';

/** It has no programmes: it leads to a film. */
const virtual = {id: 'channel-virtual', name: 'Film of the month', number: 999, film: film(6)};

export const channelId = (channel: Items['Channel']) =>
  channel === 'virtual' ? virtual.id : stationUid(channel);

const nameOf = (channel: Items['Channel']) =>
  channel === 'virtual' ? virtual.name : stationAt(channel).name;

/**
 * `ofVirtual` is a finished value, made once and shared by all requests, so it must not depend on
 * the viewer and must not be changed by a reader.
 */
const ofStation =
  <Value>(read: (station: number, viewer: Viewer) => Value, ofVirtual: Value) =>
  (channel: Items['Channel'], viewer: Viewer) =>
    channel === 'virtual' ? ofVirtual : read(channel, viewer);

/** A pay-per-view channel also has a wide picture, which stands in for a programme that was not bought. */
const picturesOfStation = (index: number) => {
  const {Picture} = picturesOf(station(index));
  // The background picture is reused with its purpose replaced by `horizontal`.
  const banner = pictureOf({...picture(stationUid(index), 'background'), purpose: 'horizontal'});
  return {Picture: isPayPerView(index) ? [...Picture, banner] : Picture};
};

/**
 * Tickets depend on the time, so they are listed anew for each request. The virtual channel is
 * sold with the plans of station 0.
 */
const productsOf = ofStation(
  (index, {now}) => [...plansOfStation(index), ...ticketsOfStation(index, now)],
  plansOfStation(0),
);

export const Channel: Definition<Items['Channel']> = {
  id: channelId,
  byId: (id, {run}) => {
    // Channel numbers start at 1 and indexes at 0, so number 1 gives index 0. That is a valid
    // channel although it is falsy: a caller has to compare with undefined to see that nothing was
    // found.
    const number = assetByUid(id, run.settings.stations)?.channelNumber;
    return id === virtual.id ? 'virtual' : number && number - 1;
  },
  props: {
    LogicalChannelNumber: ofStation(index => index + 1, virtual.number),
    Name: nameOf,
    LongName: nameOf,
    Pictures: ofStation(picturesOfStation, {
      Picture: picturesOf(virtual.film)
        .Picture.filter(({type}) => type === 'horizontal')
        .map(wide => ({...wide, type: 'logo'})),
    }),
    ShortSynopsis: ofStation(() => undefined, virtual.film.description),
    IsViewableOnCpe: () => true,
    IsAdult: ofStation(index => stationAt(index).theme === 'adult', false),
    AllGenres: ofStation(index => {
      // The theme serves twice: as it is in the `href`, and with a capital first letter as the
      // name shown.
      const {theme} = stationAt(index);
      return {
        AllGenre: [
          {href: `urn:kavrin:channel-genres:${theme}`, Value: theme.charAt(0).toUpperCase() + theme.slice(1)},
        ],
      };
    }, undefined),
    CustomProperties: ofStation(() => undefined, {
      CustomProperty: [{href: 'urn:marbeck:metadata:cs:PropertyCS:2010:isVirtual', Value: 'True'}],
    }),
    SoftLinks: ofStation(() => undefined, {
      SoftLink: [{id: virtual.film.uid, type: 'ToTitle', idType: 'VodBackOfficeId'}],
    }),
    IsPpv: ofStation(isPayPerView, false),
    PpvRanges: ofStation(
      (index, {now}) => ({
        PpvRange: ticketsOfStation(index, now).flatMap(ticket =>
          ticket.programme
            ? {
                start: isoTime(ticket.programme.start),
                end: isoTime(ticket.programme.end),
                Value: saleId(ticket),
              }
            : [],
        ),
      }),
      undefined,
    ),
    IsNetworkRecordingAllowed: ofStation(isReplayable, false),
    // Dividing by `minute` turns the reach of the guide into minutes.
    RecordingInThePastLimit: () => guideReach / minute,
    OngoingEventRecording: () => 'FromStart',
  },
  relations: {
    Products: to('Product', (channel, viewer) => withOwnPlan(productsOf(channel, viewer), viewer)),
    Policies: to('Policy', channel => [nameOf(channel) === 'Old Town TV' ? 'home' : 'everywhere']),
    Events: to(
      'Event',
      ofStation((index, {now}) => guideOf(index, now), []),
    ),
  },
  actions: {
    // Favourites hold channel ids, not indexes, so the virtual channel fits in as well. Without a
    // profile in the request `profileOf` throws and nothing changes.
    AddToFavorites: (channel, _, viewer) => {
      profileOf(viewer).favouriteChannels.add(channelId(channel));
    },
    // Must use the same id as `AddToFavorites`, or the entry would not be found.
    DeleteFromFavorites: (channel, _, viewer) => {
      profileOf(viewer).favouriteChannels.delete(channelId(channel));
    },
  },
};

/**
 * Takes a station index only; `virtual` has no place here.
 */
export const ChannelLocation: Definition<number> = {
  id: stationUid,
  props: {
    Locations: index => ({Location: [{Value: streamOf(station(index))}]}),
    IsViewableOnCpe: () => true,
  },
};

/**
 * A policy is nothing but its name. `home` depends on the location setting of the run, and any
 * other name is available.
 */
export const Policy: Definition<string> = {
  id: name => name,
  props: {IsAvailableByPolicy: (name, {run}) => name !== 'home' || run.settings.location === 'allowed'},
};
