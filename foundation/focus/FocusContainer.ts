import type {Direction} from '@/foundation/ui/constants';
import type {Box} from './boxes';
import type {FocusLeafNode} from './FocusLeafNode';
import type {NativeElement} from './host';

/** Which child takes the focus that enters: the one of the highest priority, or the first in reading order. */
export type EnterStrategy = 'byPriority' | 'topLeft';

export type FocusContainerOptions = {
  /** While false nothing inside takes the focus. */
  active: boolean;
  focusPriority: number;
  enterStrategy: EnterStrategy | undefined;
  rememberLastFocused: boolean;
  /** Arrows leave only over the exit edges, which are given for a layout from left to right. */
  trapFocus: boolean;
  trapExitEdges: readonly Direction[] | undefined;
  onFocusTrapped: ((direction: Direction) => void) | undefined;
  /** When the focused child goes, the focus waits inside for the next one. */
  holdFocus: boolean;
  /** Where the focus goes inside when the focused child has gone; else to the nearest. */
  restoreStrategy: EnterStrategy | undefined;
  /** Of a layer: while it has nothing to focus, the focus waits for what is to come, and goes nowhere else. */
  waitsForContent: boolean;
  /** Where the container counts as being, relative to where it is drawn. */
  virtualOffset: {x?: number; y?: number} | undefined;
  /** What lies around the container does not concern its focus: it stands above the screens. */
  isRoot: boolean;
  /** The leaf that asked for the first focus. */
  getPreferred: (() => FocusLeafNode | undefined) | undefined;
};

/** Where the focus was: the element, the containers around it from the inside out, its box once it has gone. */
export type FocusPlace = {node: FocusLeafNode; path: readonly FocusContainer[]; box?: Box};

export class FocusContainer {
  public lastPlace: FocusPlace | undefined;
  public parentId: string | undefined;

  public constructor(
    public readonly id: string,
    public readonly getOptions: () => FocusContainerOptions,
    public readonly getNativeElement: () => NativeElement | undefined,
  ) {}
}
