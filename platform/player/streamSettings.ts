import {ContentType} from '@/foundation/domain';

export const streamSettings = {
  streaming: {
    bufferingGoal: 30,
    // The fragments of a manifest lie where it says: the one before the first is never needed.
    inaccurateManifestTolerance: 0,
    ignoreTextStreamFailures: true,
    // After a failure the library would try the other renditions, which a lost network takes away as well, and then
    // it may never come back. Without this it asks for the same fragment again.
    maxDisabledTime: 0,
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
}

export const settingsFor = ({contentType, maxVideoHeight, audioLanguage, isStarting}: Circumstances) => ({
  preferredAudio: audioLanguage === undefined ? [] : [{language: audioLanguage}],
  // A stream starts on its smallest rendition and grows with the first picture. Where no rendition keeps these
  // limits, the library takes the smallest.
  abr: {
    restrictions: {maxHeight: maxVideoHeight || Infinity, maxBandwidth: isStarting ? 0 : Infinity},
  },
  // A rendition's playlist is fetched when the library changes to it; if that fails, the picture stands for ever.
  manifest: {retryParameters: {maxAttempts: isStarting ? 2 : Infinity, backoffFactor: 1}},
  streaming: {
    // Header and first fragment come side by side. Later a seek or another track could abort such a fetch, and the
    // library would ask for the aborted header for ever.
    segmentPrefetchLimit: isStarting ? 1 : 0,
    // Live television goes on live after a long sleep, a shifted programme where its window begins.
    returnToEndOfLiveWindowWhenOutside: contentType === ContentType.LIVE,
    // From the middle of a fragment the decoder would first have to work through its beginning.
    startAtSegmentBoundary: contentType === ContentType.LIVE,
  },
});
