import {ContentType} from '@/foundation/domain';

export const streamSettings = {
  streaming: {
    bufferingGoal: 30,
    // The fragments of a manifest lie where it says: the one before the first is never needed.
    inaccurateManifestTolerance: 0,
    ignoreTextStreamFailures: true,
    // The library would go on with a new source, but forget the place, and that the stream played.
    allowMediaSourceRecoveries: false,
  },
  manifest: {
    hls: {
      ignoreTextStreamFailures: true,
      ignoreImageStreamFailures: true,
      // A search for captions that the manifest does not name reads three fragments before the first picture.
      disableClosedCaptionsDetection: true,
    },
  },
};

export interface Circumstances {
  contentType: ContentType | undefined;
  /** Lines of the picture; 0 for no limit. */
  maxVideoHeight: number;
  /** In which a stream starts, where it has it; else in its own. */
  audioLanguage: string | undefined;
  /** Until the first picture, or the first change of mind. */
  isStarting: boolean;
  /** Something that the stream cannot do without has been refused. */
  hasFailed: boolean;
  /** Fragments come that cannot be read: they may be whole in the smallest rendition. */
  isFragile: boolean;
  /** The server lacks a part of the present picture. */
  lacksPicture: boolean;
}

export const settingsFor = ({
  contentType,
  maxVideoHeight,
  audioLanguage,
  isStarting,
  hasFailed,
  isFragile,
  lacksPicture,
}: Circumstances) => ({
  preferredAudio: audioLanguage === undefined ? [] : [{language: audioLanguage}],
  // A stream starts on its smallest rendition and grows with the first picture. Where no rendition keeps these
  // limits, the library takes the smallest.
  abr: {
    restrictions: {
      maxHeight: maxVideoHeight || Infinity,
      maxBandwidth: isStarting || isFragile ? 0 : Infinity,
    },
  },
  // A rendition's playlist is fetched when the library changes to it; if that fails, the picture stands for ever.
  manifest: {retryParameters: {maxAttempts: isStarting ? 2 : Infinity, backoffFactor: 1}},
  streaming: {
    // Header and first fragment come side by side. Later a seek or another track could abort such a fetch, and the
    // library would ask for the aborted header for ever. It also keeps a refusal of what was fetched ahead.
    segmentPrefetchLimit: isStarting && !hasFailed ? 1 : 0,
    // For so many seconds another rendition takes the place of one that has failed. A lost network takes them all away,
    // and then the library might never come back: it asks for the same fragment again.
    maxDisabledTime: lacksPicture ? 30 : 0,
    // Live television goes on live after a long sleep, a shifted programme where its window begins.
    returnToEndOfLiveWindowWhenOutside: contentType === ContentType.LIVE,
    // From the middle of a fragment the decoder would first have to work through its beginning.
    startAtSegmentBoundary: contentType === ContentType.LIVE,
  },
});
