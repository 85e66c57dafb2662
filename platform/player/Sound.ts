/** Volume and mute of a media element, also where the browser wants a key or a click before it lets sound out. */
export class Sound {
  private isMuted = false;
  private isHeldBack = false;

  constructor(private readonly element: HTMLMediaElement) {}

  change({volume, mute}: {volume?: number | undefined; mute?: boolean | undefined}): void {
    if (volume !== undefined) this.element.volume = Math.max(0, Math.min(1, volume));
    if (mute !== undefined) this.isMuted = mute;
    this.apply();
  }

  /** Plays, without sound if it must be. */
  async play(): Promise<void> {
    try {
      await this.element.play();
    } catch (refusal) {
      // Anything else is a pause or another stream that came in between.
      if (!(refusal instanceof DOMException) || refusal.name !== 'NotAllowedError') return;
      this.holdBack();
      await this.element.play().catch(() => undefined);
    }
  }

  private holdBack(): void {
    this.isHeldBack = true;
    this.apply();
    const gesture = new AbortController();
    const release = () => {
      gesture.abort();
      this.isHeldBack = false;
      this.apply();
    };
    for (const event of ['keydown', 'click']) {
      window.addEventListener(event, release, {capture: true, signal: gesture.signal});
    }
  }

  private apply(): void {
    this.element.muted = this.isMuted || this.isHeldBack;
  }
}
