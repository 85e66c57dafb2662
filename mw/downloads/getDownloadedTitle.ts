import {EntitlementState, Metadata} from '@/foundation/domain';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {DownloadObject} from './DownloadObject';

const always = {
  firstAvailability: new Date(0),
  lastAvailability: new Date(8.64e15),
  entitlementEnd: new Date(8.64e15),
};

/** What the device knows of the film without any server: enough to play it, with its length and its place. */
export const getDownloadedTitle = (download: DownloadObject): TitleObject => {
  const {mediaId, name, playableId, duration, parentalRatings: pcRatings, isAdult} = download;
  const metadata = Object.assign(new Metadata(), {duration});
  const entitlementState = EntitlementState.Entitled;
  const content = Object.assign(new ContentObject(playableId, [], entitlementState), {duration, ...always});
  return Object.assign(new TitleObject(mediaId, name, undefined, metadata, undefined, true), {
    pcRatings,
    isAdult,
    entitlementState,
    contents: [content],
  });
};
