/*
 * A guide programme stands here as a resource, with its uid as its id. Properties and relations
 * are worked out from the programme, its station and the viewer's recordings and clock, while the
 * viewing state and its actions are mixed in from what viewing returns. Recording goes through
 * recordEvent, which makes the new item that the action answers with.
 */
import {assetByUid, gridEvent} from '../../catalogue/catalogue.ts';
import {programmeByUid, type Programme} from '../../catalogue/guide.ts';
import {stationUid} from '../../catalogue/stations.ts';
import {isoTime} from '../../catalogue/tools.ts';
import {to, type Definition} from './Definition.ts';
import {isPayPerView, isReplayable} from './lineup.ts';
import {eventRecordings, recordEvent} from './recorder.ts';
import {ticketFor} from './sales.ts';
import {viewing} from './viewing.ts';
import {broadcast, workOf} from './works.ts';

const idOf = ({uid}: Programme) => uid;

/**
 * Start and end are in milliseconds, so a programme of 3,600,000 gives 3600.
 */
const secondsOf = ({start, end}: Programme) => (end - start) / 1000;

const viewed = viewing(idOf, secondsOf);

export const Event: Definition<Programme> = {
  id: idOf,
  // Both lookups must succeed: assetByUid is given this run's number of stations, and a miss there
  // hides the programme.
  byId: (id, {run}) => (assetByUid(id, run.settings.stations) ? programmeByUid(id) : undefined),
  props: {
    ...viewed.props,
    ChannelId: ({station}) => stationUid(station),
    AvailabilityStart: ({start}) => isoTime(start),
    AvailabilityEnd: ({end}) => isoTime(end),
    DurationInSeconds: secondsOf,
    IsPpv: ({station}) => isPayPerView(station),
    IsLive: ({live}) => live,
    IsNetworkRecordingAllowed: ({station}) => isReplayable(station),
    // Compared by uid, so only a recording of this very showing counts, not one of the same work.
    IsRecorded: ({uid}, {account}) => eventRecordings(account).some(({programme}) => programme.uid === uid),
  },
  relations: {
    Titles: to('Title', programme => [broadcast(workOf(programme))]),
    Channels: to('Channel', ({station}) => [station]),
    Products: to('Product', programme => (isPayPerView(programme.station) ? [ticketFor(programme)] : [])),
    TstvContents: to('Content', (programme, {now}) =>
      programme.start <= now && isReplayable(programme.station)
        ? [{id: programme.uid, asset: gridEvent(programme), programme}]
        : [],
    ),
  },
  actions: {
    ...viewed.actions,
    Record: (programme, args, viewer) => ({type: 'Recording', item: recordEvent(programme, args, viewer)}),
  },
};
