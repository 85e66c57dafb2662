import {expect, inject, vi} from 'vitest';
import {BrowserPlayer} from '../BrowserPlayer';
import type {NativeEventPayloads, NativePlaybackEvent, NativePlayerParameters} from '../NativePlayerModule';
import {addPlayerView} from '../pictureBoxes';

export type EventType = keyof NativeEventPayloads;

/** A player before the local operator, with everything it tells. */
export class PlayerTestBench {
  readonly events: NativePlaybackEvent[] = [];
  readonly player = new BrowserPlayer(event => this.events.push(event));
  readonly operator: string;

  constructor(run: string) {
    this.operator = `${inject('operatorUrl')}/run/${run}`;
  }

  get types(): string[] {
    return this.events.map(({eventType}) => eventType);
  }

  last<Type extends EventType>(type: Type): NonNullable<NativePlaybackEvent[Type]> {
    const payload = this.events.findLast(({eventType}) => eventType === type)?.[type];
    return payload ?? expect.fail(`No ${type} yet`);
  }

  /** As last told. */
  get position(): number {
    return this.last('positionChanged').position ?? 0;
  }

  /** Until the stream has told of a place. */
  untilPlaying(): Promise<unknown> {
    return vi.waitUntil(() => this.types.includes('positionChanged'), 20_000);
  }

  /** What happened from the call of this on. */
  async until(type: EventType, timeout = 20_000): Promise<void> {
    const known = this.events.length;
    await vi.waitUntil(() => this.types.indexOf(type, known) >= 0, {timeout, interval: 10});
  }

  start(path: string, parameters: NativePlayerParameters, viewId = 1) {
    const url = path.includes('://') ? path : this.operator + path;
    return this.player.setParameters(viewId, {playerType: 'main', volume: 0.5, ...parameters, url});
  }

  change(parameters: NativePlayerParameters) {
    return this.player.setParameters(1, {playerType: 'main', ...parameters});
  }

  stop() {
    return this.player.setParameters(1, {playerType: 'main'});
  }

  control(path: string, body: unknown, method = 'POST') {
    const headers = {'Content-Type': 'application/json'};
    return fetch(`${this.operator}/control/${path}`, {method, headers, body: JSON.stringify(body)});
  }
}

export const addTestView = (viewId = 1) => {
  const box = document.createElement('div');
  box.style.cssText = 'position:relative;width:640px;height:360px';
  document.body.append(box);
  const removeView = addPlayerView(viewId, box);
  return {
    box,
    remove: () => {
      removeView();
      box.remove();
    },
  };
};

/** Until further frames have reached the screen. */
export const untilMoving = async (video: HTMLVideoElement): Promise<void> => {
  const count = () => video.getVideoPlaybackQuality().totalVideoFrames;
  const before = count();
  await vi.waitUntil(() => count() > before + 8);
};
