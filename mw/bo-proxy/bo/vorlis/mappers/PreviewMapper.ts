/*
 * Turns the previews nested in a title into `PreviewObject`s with their streams. `offeredPreviews`
 * chooses which count, `previewFromJson` converts one, and `playbackStreamsFromJSON` flattens its
 * contents.
 */
import {toList, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import {PlatformTrackSelector} from '@/mw/model/media/PlatformTrackSelector';
import {PlaybackStreamObject} from '@/mw/model/media/PlaybackStreamObject';
import {PreviewObject} from '@/mw/model/media/PreviewObject';
import {listOf} from '../language/answerHelpers';

/** Those that play by themselves are not offered. */
export const offeredPreviews = (title: JsonObject): JsonObject[] =>
  listOf(title, 'Previews', 'Title').filter(preview => !preview['PreviewAutomaticPlayback']);

/**
 * Gives one stream for each location of type `sessionless`, so a content with two of them yields
 * two streams with the same content id, and a content with none yields nothing. `toList` lets a
 * single element stand in place of a list.
 */
const playbackStreamsFromJSON = (preview: JsonObject): PlaybackStreamObject[] =>
  listOf(preview, 'Contents', 'Content').flatMap(({id, PlayInfos}) =>
    toList(PlayInfos)
      .flatMap(info => toList(toObject(info)['Location']))
      .map(toObject)
      .filter(({type}) => type === 'sessionless')
      .map(({Uri}) => new PlaybackStreamObject(toText(id), toText(Uri), toText(Uri))),
  );

function previewFromJson(json: JsonObject): PreviewObject {
  const preview = new PreviewObject(
    toText(json['id']),
    toText(json['Name']),
    PlatformTrackSelector.selectAnyStream,
  );
  preview.streams = playbackStreamsFromJSON(json);
  return preview;
}

export const PreviewMapper = {
  previewsFromJSON: (title: JsonObject): PreviewObject[] => offeredPreviews(title).map(previewFromJson),
  previewFromJson,
  playbackStreamsFromJSON,
};
