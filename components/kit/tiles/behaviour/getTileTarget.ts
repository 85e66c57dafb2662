import {
  isChannel,
  isEvent,
  isLiveEvent,
  isRecording,
  isSeason,
  isSeries,
  isTitle,
  MediaType,
  TitleType,
} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** What a tile leads to: one screen, or several showings of which the viewer chooses one. */
type TileTarget =
  | {kind: 'details'; id: string; type: MediaType; seasonId?: string}
  | {kind: 'channel'; id: string}
  | {kind: 'choice'; events: EventObject[]};

const detailsOf = (media: MediaObject): TileTarget => ({
  kind: 'details',
  id: media.id,
  type: media.getType(),
});

export function getTileTarget(media: MediaObject): TileTarget | undefined {
  if (isRecording(media)) return media.event && detailsOf(media.event);
  if (isTitle(media) && media.type === TitleType.EPG) {
    const [event, ...others] = media.events;
    if (others.length) return {kind: 'choice', events: media.events};
    return event && detailsOf(event);
  }
  if (isTitle(media) || isEvent(media) || isSeries(media) || isLiveEvent(media)) return detailsOf(media);
  if (isSeason(media) && media.parentSeriesId) {
    return {kind: 'details', id: media.parentSeriesId, type: MediaType.Series, seasonId: media.id};
  }
  return isChannel(media) ? {kind: 'channel', id: media.id} : undefined;
}
