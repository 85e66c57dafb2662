/*
 * Turns the remote assets of a session into playable streams, choosing a mapper by the asset's
 * managedBy value. The Toolbox mapper picks a content by platform and format and may find none,
 * which drops the asset. The Hbo and Viu mappers take the first content and throw when there is
 * none, which fails the whole mapping.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentManager} from '@/foundation/domain';
import {isAndroid, isBrowser, isIOS, isWeb} from '@/foundation/platform';
import {compactMap} from '@/foundation/utils';
import {
  toList,
  toObject,
  toOptionalBoolean,
  toOptionalNumber,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {platform} from '@/mw/configuration/environment';
import type {PlaybackAsset, PlaybackAssetLimitations} from '@/mw/playback/sessions/PlaybackAsset';
import {selectCustomParameter} from '../language/answerHelpers';
import {CustomParameterType, RemoteAssetTypes} from '../language/vocabulary';

/**
 * SessionMapper uses this for the playlist's own entries as well, so a change here reaches both
 * kinds of stream.
 */
export const limitationsOf = (asset: JsonObject): PlaybackAssetLimitations => ({
  allowPause: toOptionalBoolean(asset['allowPause']),
  allowSkipForward: toOptionalBoolean(asset['allowSkipForward']),
  allowSkipBackward: toOptionalBoolean(asset['allowSkipBackward']),
  allowFastForward: toOptionalBoolean(asset['allowFastForward']),
  allowRewind: toOptionalBoolean(asset['allowRewind']),
});

const contentsOf = (asset: JsonObject) => toList(asset['Content']).map(toObject);

/**
 * Type and value must match within the same parameter. The value may be spelled Value or value,
 * and Value wins unless it is null or missing.
 */
const hasParameter = (type: CustomParameterType, value: string) => (content: JsonObject) =>
  toList(content['CustomParameters'])
    .map(toObject)
    .some(
      parameter =>
        selectCustomParameter(parameter, type) && (parameter['Value'] ?? parameter['value']) === value,
    );

/** The preferred one first. */
function playableFormats(): string[] {
  if (isIOS || (isWeb && isBrowser('safari'))) return ['HLS'];
  // On other platforms the list is empty, so mapToolboxRemoteAsset finds nothing and returns
  // undefined.
  return isAndroid || isWeb ? ['DASH', 'HLS'] : [];
}

export function mapToolboxRemoteAsset(asset: JsonObject): PlaybackAsset | undefined {
  Log.debug('ToolboxAssetMapper', `selectEncodedContent ${platform}`);
  const media = contentsOf(asset).filter(hasParameter(CustomParameterType.Type, RemoteAssetTypes.Media));
  // The order of the formats decides, not that of the contents: with HLS listed before DASH, an
  // Android device still gets DASH. Missing formats drop out, so HLS is the fallback.
  const [content] = compactMap(playableFormats(), format =>
    media.find(hasParameter(CustomParameterType.ContentType, format)),
  );
  // The limitations are constants here; an allowPause of false on the asset has no effect.
  return (
    content && {
      url: toText(content['PlaybackUrl']),
      playbackLimitations: {
        allowPause: true,
        allowSkipForward: true,
        allowSkipBackward: true,
        allowFastForward: true,
        allowRewind: true,
      },
      managedBy: ContentManager.Toolbox,
    }
  );
}

const firstContentMapper =
  (partner: string, managedBy: ContentManager) =>
  (asset: JsonObject): PlaybackAsset => {
    const [content] = contentsOf(asset);
    // Unlike a Toolbox asset without a match, this is not skipped: the error leaves
    // remoteAssetMapper, and the session gets no assets at all, not even its own.
    if (!content) {
      Log.error(
        `${partner}RemoteAssetMapper`,
        `map${partner}RemoteAsset`,
        'missing content for remote asset',
        asset,
      );
      throw new Error(ErrorType.PlaybackSessionNoContent);
    }
    return {
      url: toText(content['PlaybackUrl']),
      playbackLimitations: limitationsOf(asset),
      ordinal: toOptionalNumber(asset['ordinal']),
      managedBy,
    };
  };

export const mapHboRemoteAsset = firstContentMapper('Hbo', ContentManager.Hbo);
export const mapViuRemoteAsset = firstContentMapper('Viu', ContentManager.Viu);

/**
 * The keys are compared with managedBy exactly, so a different spelling counts as an unknown
 * partner.
 */
const partners = new Map<unknown, (asset: JsonObject) => PlaybackAsset | undefined>([
  [ContentManager.Toolbox, mapToolboxRemoteAsset],
  [ContentManager.Hbo, mapHboRemoteAsset],
  [ContentManager.Viu, mapViuRemoteAsset],
]);

/** The streams of partners; those of an unknown partner are left out. */
export const remoteAssetMapper = (assets: unknown): PlaybackAsset[] =>
  compactMap(toList(assets).map(toObject), asset => partners.get(asset['managedBy'])?.(asset));
