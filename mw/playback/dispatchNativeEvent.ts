import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {NativeEventPayloads, NativePlaybackEvent} from '@/platform/player/NativePlayerModule';
import type {PlaybackController} from './PlaybackController';

const toErrorNumber = (error: number | string): number => {
  const code = typeof error === 'string' && !error.trim() ? NaN : Number(error);
  return Number.isNaN(code) ? ErrorType.NativePlayerUnknownError : code;
};

type Handlers = {
  [Type in keyof NativeEventPayloads]: (
    controller: PlaybackController,
    payload: NativeEventPayloads[Type],
  ) => unknown;
};

const handlers: Handlers = {
  audioEnabled: (controller, value) => controller.onAudioEnabled(value),
  audioLanguagesChanged: (controller, record) => controller.onAudioLanguagesChanged(record),
  beginOfContent: (controller, record) => controller.onBeginOfContent(record),
  buffering: (controller, value) => controller.onBuffering(value),
  buffered: (controller, value) => controller.onBuffered(value),
  endOfContent: (controller, record) => controller.onEndOfContent(record),
  error: (controller, {error, message, extra}) => controller.onError(toErrorNumber(error), message, extra),
  positionChanged: (controller, record) => controller.positionChanged(record),
  ready: (controller, record) => controller.validateUrl(record.url) && controller.onReady(record),
  stopped: (controller, record) => controller.validateUrl(record.url) && controller.onStopped(record),
  subtitlesChanged: (controller, record) => controller.onSubtitlesChanged(record),
  videoResolutionsChanged: () => {},
  visualSeekSupported: (controller, {supported}) => controller.onVisualSeekSupported(supported === true),
  bitrateChanged: (controller, value) => controller.onBitrateChanged(value),
};

const isKnown = (type: string): type is keyof Handlers => Object.hasOwn(handlers, type);

const handle = <Type extends keyof Handlers>(
  type: Type,
  controller: PlaybackController,
  payload: NativeEventPayloads[Type] | undefined,
): void => {
  if (payload) handlers[type](controller, payload);
};

/** Hands an event of the host's player to the controller; one without payload is dropped. */
export const dispatchNativeEvent = (controller: PlaybackController, event: NativePlaybackEvent): void => {
  const type = event.eventType;
  if (!isKnown(type)) Log.debug('Player', 'handleEvent: event not supported:', type);
  else if (type === 'visualSeekSupported') handle(type, controller, event.visualSeekSupported ?? {});
  else handle(type, controller, event[type]);
};
