import {isMobile} from '@/foundation/platform';
import {findPlayerView, onPlayerViewsChanged} from './pictureBoxes';

const cueColours = ['white', 'lime', 'cyan', 'red', 'yellow', 'magenta', 'blue', 'black'];

/** Subtitles tell by colours who speaks. Browsers know the names, but paint nothing. */
const paintSubtitles = (): void => {
  const style = document.createElement('style');
  const rules = cueColours.map(
    colour => `video::cue(.${colour}){color:${colour}}video::cue(.bg_${colour}){background-color:${colour}}`,
  );
  style.textContent = rules.join('');
  document.head.append(style);
};

let holder: HTMLElement | undefined;

/** Where a stream goes on while no view shows it. */
const hiddenHolder = (): HTMLElement => {
  if (!holder) {
    holder = document.createElement('div');
    holder.style.cssText = 'position:fixed;width:0;height:0;overflow:hidden;visibility:hidden';
    document.body.append(holder);
  }
  return holder;
};

/**
 * Carries a media element from view to view. A browser pauses an element that leaves the document, but not one that
 * only moves, so every move is made at once.
 */
export class Stage {
  readonly box = document.createElement('div');
  private viewId = 0;

  constructor(readonly element: HTMLMediaElement) {
    // Not by `inset`, which televisions before 2023 do not know: they would play without a picture.
    this.box.style.cssText =
      'position:absolute;top:0;left:0;width:100%;height:100%;overflow:hidden;pointer-events:none';
    // Phones and tablets round the height of a view down: the picture would end a pixel beside its edge.
    const height = isMobile ? 'calc(100% + 1px)' : '100%';
    element.style.cssText = `position:absolute;width:100%;height:${height};object-fit:contain`;
    // A window of the browser's own would go on showing what is locked here.
    element.setAttribute('disablepictureinpicture', '');
    this.box.append(element);
    if (element instanceof HTMLVideoElement) paintSubtitles();
    this.place();
    onPlayerViewsChanged(() => this.place());
  }

  moveTo(viewId: number): void {
    this.viewId = viewId;
    this.place();
  }

  hide(isHidden: boolean): void {
    this.element.style.visibility = isHidden ? 'hidden' : '';
  }

  private place(): void {
    const place = findPlayerView(this.viewId) ?? hiddenHolder();
    if (this.box.parentElement !== place) place.prepend(this.box);
  }
}
