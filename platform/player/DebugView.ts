import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

const describe = (player: shaka.Player): string => {
  const {width, height, streamBandwidth, estimatedBandwidth, droppedFrames, bufferingTime, liveLatency} =
    player.getStats();
  const {total} = player.getBufferedInfo();
  const ahead = (total.at(-1)?.end ?? 0) - (player.getMediaElement()?.currentTime ?? 0);
  return [
    `picture    ${width} x ${height}`,
    `stream     ${Math.round(streamBandwidth / 1000)} kbit/s`,
    `network    ${Math.round(estimatedBandwidth / 1000)} kbit/s`,
    `buffer     ${ahead.toFixed(1)} s`,
    `stalled    ${bufferingTime.toFixed(1)} s`,
    `dropped    ${droppedFrames} frames`,
    ...(player.isLive() ? [`behind     ${liveLatency.toFixed(1)} s`] : []),
  ].join('\n');
};

/** Figures of the stream over its picture, for developers. */
export class DebugView {
  private timer: ReturnType<typeof setInterval> | undefined;
  private readonly text = document.createElement('pre');

  constructor(
    private readonly stage: HTMLElement,
    private readonly player: () => shaka.Player | undefined,
  ) {
    this.text.style.cssText =
      'position:absolute;top:5%;left:5%;margin:0;padding:8px;color:#fff;background:#000a;font:14px monospace';
  }

  show(isShown: boolean): void {
    clearInterval(this.timer);
    if (!isShown) {
      this.text.remove();
      return;
    }
    const refresh = () => {
      const player = this.player();
      this.text.textContent = player ? describe(player) : '';
    };
    refresh();
    this.stage.append(this.text);
    this.timer = setInterval(refresh, 1000);
  }
}
