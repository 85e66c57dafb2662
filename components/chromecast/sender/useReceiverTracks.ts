import {useState} from 'react';
import {toOptionalText, toText} from '@/foundation/utils/json';
import type {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import type {Track} from '@/mw/playback/tracks/tracks';
import type {CastTrack} from '@/platform/chromecast/NativeChromecastModule';
import {send, useReceiverEvent} from './receiver';

interface ReceiverTrack extends Track {
  /** As the receiver has sent it, which may be a number. */
  castId: CastTrack['id'];
}

const toTrack = ({id, language, type, codec}: CastTrack): ReceiverTrack => ({
  id: String(id),
  castId: id,
  language: toText(language),
  type: toText(type),
  codec: toOptionalText(codec),
});

/** The audio or subtitle tracks of the receiver. A choice shows once the receiver reports it. */
export function useReceiverTracks(
  event: ChromecastEvent.AudioLanguagesChanged | ChromecastEvent.SubtitlesChanged,
  setTrack: (id: string | number) => Promise<unknown>,
) {
  const [tracks, setTracks] = useState<ReceiverTrack[]>([]);
  const [selectedId, setSelectedId] = useState<CastTrack['id']>();

  useReceiverEvent(event, report => {
    setTracks((report.tracks ?? []).map(toTrack));
    if (report.currentTrack) setSelectedId(report.currentTrack.id);
  });

  return {
    tracks,
    selected: tracks.find(({castId}) => castId !== undefined && castId === selectedId),
    select: ({castId}: ReceiverTrack) => castId !== undefined && send(setTrack(castId)),
  };
}
