import {gestureLength, noteSoundRelease} from './soundRelease';

/** Once, at the next key or touch in whose answer the browser lets sound out: Shift and Escape are none. */
const atNextGesture = (action: () => void): void => {
  const gesture = new AbortController();
  const check = () => {
    if (navigator.userActivation?.isActive === false) return;
    gesture.abort();
    action();
  };
  // A touch on the picture gives no click.
  for (const event of ['keydown', 'click', 'pointerup', 'touchend']) {
    window.addEventListener(event, check, {capture: true, signal: gesture.signal});
  }
};

/** Plays a media element with its volume and mute, also where the browser waits for a gesture of the viewer. */
export class Sound {
  private isMuted = false;
  private isHeldBack = false;
  private isWanted = false;
  private releasedAt = -Infinity;

  constructor(private readonly element: HTMLMediaElement) {
    // Safari forgets a gesture while a stream is on its way, but not that the element has played in answer to one.
    atNextGesture(() => {
      const {paused, ended} = element;
      // Such a one would begin anew.
      if (ended) return;
      element.play().catch(() => undefined);
      if (paused) element.pause();
    });
  }

  change({volume, mute}: {volume?: number | undefined; mute?: boolean | undefined}): void {
    if (volume !== undefined) this.element.volume = Math.max(0, Math.min(1, volume));
    if (mute !== undefined) this.isMuted = mute;
    this.apply();
  }

  /** A gesture has just let a picture move that was refused; it may also press a button, which showed "pause". */
  get isJustReleased(): boolean {
    return performance.now() - this.releasedAt < gestureLength;
  }

  /** Without sound if it must be. */
  async play(): Promise<void> {
    this.isWanted = true;
    // Anything but a refusal is a pause or another stream that came in between.
    if ((await this.isAllowed()) || !this.isWanted) return;
    this.holdBack();
    await this.isAllowed();
  }

  pause(): void {
    this.isWanted = false;
    this.element.pause();
  }

  private async isAllowed(): Promise<boolean> {
    try {
      await this.element.play();
    } catch (error) {
      return !(error instanceof DOMException && error.name === 'NotAllowedError');
    }
    return true;
  }

  private holdBack(): void {
    if (this.isHeldBack) return;
    this.isHeldBack = true;
    this.apply();
    atNextGesture(() => {
      this.isHeldBack = false;
      this.apply();
      noteSoundRelease();
      // An iPhone that saves power refuses even a silent picture.
      if (!this.isWanted || !this.element.paused || this.element.ended) return;
      this.releasedAt = performance.now();
      void this.play();
    });
  }

  private apply(): void {
    this.element.muted = this.isMuted || this.isHeldBack;
  }
}
