import type {Direction} from '@/foundation/ui/constants';
import type {NativeElement} from './host';

export type FocusNodeProperties = {
  /** The nearest focus parent; absent at the top. */
  focusParentId: string | undefined;
  /** Never stored: the engine measures when it needs to know. */
  geometry: undefined;
  priority: number;
  /** Arrows leave the element only over its exit edges. */
  freezeFocus: boolean | undefined;
  exitEdges: readonly Direction[] | undefined;
  debugName: string | undefined;
};

export type FocusNodeOperations<Geometry = unknown> = {
  blur: () => void;
  focus: () => void;
  isNativelyFocused: () => boolean;
  canBecomeFocused: () => boolean;
  highlightAsNext: (direction: Direction) => void;
  measure: () => Promise<Geometry | undefined>;
  getDebugDescription: () => string;
  getNativeElement: () => NativeElement | undefined;
};

/** One element that can have the focus. It is asked anew each time, so its answers are always current. */
export class FocusLeafNode {
  public constructor(
    public readonly getProperties: () => FocusNodeProperties,
    public readonly getOperations: () => FocusNodeOperations,
  ) {}

  public toString(): string {
    const {debugName, focusParentId} = this.getProperties();
    const description = this.getOperations().getDebugDescription();
    return [`FocusLeafNode(${debugName || 'unnamed'}`, focusParentId && `in ${focusParentId}`, description]
      .filter(Boolean)
      .join(' ')
      .concat(')');
  }
}
