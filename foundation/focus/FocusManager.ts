import {
  KeyState,
  NativeActionEvent,
  nativeActionEmitter,
  NativeActions,
  type NativeActionPayload,
  type NativeActionSource,
} from '@/foundation/nativeActions';
import {isDesktopBrowser, usingZelvoFocusEngine} from '@/foundation/platform';
import {Direction, isHorizontal} from '@/foundation/ui/constants';
import {FocusRtlHandler} from '@/i18n/direction';
import {mirror} from './boxes';
import type {EnterStrategy, FocusContainer} from './FocusContainer';
import type {FocusLeafNode} from './FocusLeafNode';
import {FocusTree} from './FocusTree';
import {findAround, getActiveElement, isTextField, noteBlur, noteFocus, type NativeElement} from './host';

export type ForceFocusResult = {success: boolean};

/** Milliseconds that an emptied place keeps the focus for what is still to come. */
const holdTime = 500;

/** What the host does not let have the focus is not asked for ever. */
const maxRefusals = 3;

const arrows = new Map([
  [NativeActions.Left, Direction.Left],
  [NativeActions.Right, Direction.Right],
  [NativeActions.Up, Direction.Up],
  [NativeActions.Down, Direction.Down],
]);

/**
 * Decides which element has the focus; the host's own focus is the truth. Arrow keys move it before any other
 * listener hears of them, and whenever the focused element goes, another one takes over in the same frame.
 */
export class FocusManager {
  private static readonly instance = new FocusManager();
  private readonly tree = new FocusTree();
  private topLayer: FocusContainer | undefined;
  private focused: FocusLeafNode | undefined;
  /** Kept for the host; nothing here needs it. */
  protected androidPlaceholder: unknown;
  /** A mouse leaves no focus behind; its user needs none until the first arrow. */
  private isDrivenByKeys = !isDesktopBrowser;
  /** The user has gone somewhere: what arrives from now on must not draw the focus away. */
  private hasUserMoved = false;
  private isGiving = false;
  private isCheckScheduled = false;
  private claims: (() => unknown)[] = [];
  private holdTimer: ReturnType<typeof setTimeout> | undefined;
  /** Out of the top layer only because that had nothing to focus. */
  private isParked = false;
  private refusals = 0;
  private lastFocused: FocusLeafNode | undefined;
  /** For a layer under a dialog: the element beside it, such as the menu bar's, that the dialog took the focus from. */
  private readonly interrupted = new WeakMap<FocusContainer, FocusLeafNode>();

  public constructor(actions: NativeActionSource = nativeActionEmitter, isUsed = usingZelvoFocusEngine) {
    if (!isUsed) return;
    for (const [action, direction] of arrows) actions.on(action, event => this.onArrow(direction, event));
    actions.on(NativeActionEvent, ({action, keyState}) => {
      // OK acts when it is released, and until then its element needs the focus.
      const isHeld = action === NativeActions.Ok && keyState === KeyState.KeyDown;
      if (!arrows.has(action) && !isHeld) this.hasUserMoved = false;
    });
  }

  public static getInstance(): FocusManager {
    return FocusManager.instance;
  }

  public registerNode(
    node: FocusLeafNode,
    {focusParentId, priority}: {focusParentId: string | undefined; priority: number},
  ): void {
    this.tree.addLeaf(node, focusParentId, priority);
    if (!this.focused || this.isParked) this.scheduleCheck();
  }

  public unregisterNode(node: FocusLeafNode): void {
    this.tree.removeLeaf(node);
    if (this.focused === node) {
      this.focused = undefined;
      this.scheduleCheck();
    }
  }

  public updateNodeParent(node: FocusLeafNode, focusParentId: string | undefined): void {
    this.tree.moveLeaf(node, focusParentId);
  }

  public updateNodePriority(node: FocusLeafNode, priority: number): void {
    this.tree.setPriority(node, priority);
  }

  /** Elements are measured when a key asks for them: nothing is kept that could grow old. */
  public updateNodeGeometry(_node: FocusLeafNode): void {}

  public reportFocus(node: FocusLeafNode): void {
    noteFocus(node.getOperations().getNativeElement());
    this.focused = node;
    this.lastFocused = node;
    this.refusals = 0;
    this.isParked = false;
    this.stopHolding();
    this.tree.remember(node);
  }

  /** `next`: what the browser is about to focus. */
  public reportBlur(node: FocusLeafNode, next?: NativeElement): void {
    noteBlur(node.getOperations().getNativeElement());
    if (this.focused !== node) return;
    this.focused = undefined;
    if (this.isGiving) return;
    // Tab moves the focus by itself: the check would take it back. The field inside a text input is no move.
    if (isDesktopBrowser && next && findAround(next, element => this.tree.getNodeOf(element)) !== node)
      this.isDrivenByKeys = false;
    this.scheduleCheck();
  }

  public forceFocus(node: FocusLeafNode): Promise<ForceFocusResult> {
    return Promise.resolve({success: this.tree.isInActiveContainers(node) && this.give(node)});
  }

  /** The mouse has left: the next arrow finds the element again. */
  public forceBlur(node: FocusLeafNode): void {
    if (isDesktopBrowser) this.isDrivenByKeys = false;
    node.getOperations().blur();
  }

  public registerAndroidPlaceholderComponent(view: unknown): void {
    this.androidPlaceholder = view;
  }

  public registerContainer(container: FocusContainer, parentId: string | undefined): void {
    this.tree.addContainer(container, parentId);
  }

  public unregisterContainer(container: FocusContainer): void {
    this.tree.removeContainer(container);
    if (this.topLayer === container) this.topLayer = undefined;
  }

  /** Moves the focus into a container; false when nothing inside can take it. */
  public enter(container: FocusContainer, strategy?: EnterStrategy): boolean {
    if (!this.tree.isActive(container)) return false;
    const node = this.tree.findEntry(container, {strategy, isRtl: FocusRtlHandler.isRtl()});
    return node !== undefined && this.give(node);
  }

  public setTopLayer(layer: FocusContainer | undefined): void {
    if (this.topLayer === layer) return;
    this.noteInterruption();
    const interrupted = layer && this.interrupted.get(layer);
    if (interrupted) {
      this.interrupted.delete(layer);
      this.claims.push(() => this.mayKeep(interrupted) && this.give(interrupted));
    }
    this.topLayer = layer;
    this.hasUserMoved = false;
    this.stopHolding();
    this.scheduleCheck();
  }

  /**
   * An element that appears asks for the first focus. It is heard when everything around it is in place, and
   * only as long as the user has not moved on with the arrows.
   */
  public claimFirstFocus(claim: () => unknown): void {
    this.claims.push(claim);
    this.scheduleCheck();
  }

  /** The user has asked for the place of the focus by another key than the arrows. */
  public noteUserMove(): void {
    this.hasUserMoved = true;
  }

  /** Whether the user himself has chosen where the focus is. */
  public isUsersChoice(): boolean {
    return this.hasUserMoved;
  }

  /** Looks, as soon as the running changes are complete, whether the focus still is where it can be seen. */
  public scheduleCheck(): void {
    if (this.isCheckScheduled) return;
    this.isCheckScheduled = true;
    queueMicrotask(() => {
      this.isCheckScheduled = false;
      this.check();
    });
  }

  private noteInterruption(): void {
    const {topLayer, lastFocused: node} = this;
    if (!topLayer || !node || this.isParked || topLayer.lastPlace?.node === node) return;
    if (!this.mayKeep(node)) this.interrupted.set(topLayer, node);
  }

  private check(): void {
    // Of several claims the latest counts, as it does where the host decides.
    const claim = this.claims.at(-1);
    this.claims = [];
    if (claim && !this.hasUserMoved) claim();
    if (!this.isDrivenByKeys) return;
    const current = this.getCurrent();
    if (current && this.mayKeep(current)) {
      const place = this.isParked && this.topLayer && this.findPlace(false);
      if (place && place !== 'wait') this.give(place);
      return;
    }
    if (!current && this.isEditingInTopLayer()) return;
    this.restore(true);
  }

  /** In the top layer: the viewer's last one, or where it is entered. */
  private findPlace(isHolding: boolean): FocusLeafNode | 'wait' | undefined {
    const {topLayer, tree} = this;
    return tree.findLast(topLayer, isHolding) ?? tree.findEntry(topLayer, {isRtl: FocusRtlHandler.isRtl()});
  }

  private restore(isHolding: boolean): void {
    const {topLayer, tree} = this;
    const place = this.findPlace(isHolding);
    if (place && place !== 'wait' && this.give(place)) return;
    const covered = this.getCurrent();
    if (covered && !this.mayKeep(covered)) {
      covered.getOperations().blur();
      this.hasUserMoved = false;
    }
    if (isHolding && (place === 'wait' || topLayer?.getOptions().holdFocus)) {
      this.holdTimer ??= setTimeout(() => {
        this.holdTimer = undefined;
        if (!this.getCurrent() && !this.isEditingInTopLayer()) this.restore(false);
      }, holdTime);
      return;
    }
    if (!topLayer || topLayer.getOptions().waitsForContent) return;
    const elsewhere = tree.findEntry(undefined, {isRtl: FocusRtlHandler.isRtl()});
    if (elsewhere && this.give(elsewhere)) this.isParked = true;
  }

  private stopHolding(): void {
    clearTimeout(this.holdTimer);
    this.holdTimer = undefined;
  }

  private onArrow(direction: Direction, {keyState}: NativeActionPayload): void {
    if (keyState === KeyState.KeyUp) return;
    // They move the cursor of a text that is being edited.
    if (isHorizontal(direction) && isTextField(getActiveElement())) return;
    const isRtl = FocusRtlHandler.isRtl();
    this.isDrivenByKeys = true;
    this.refusals = 0;
    const current = this.getCurrent();
    if (!current || !this.mayKeep(current)) {
      this.restore(false);
      return;
    }
    const {freezeFocus, exitEdges} = current.getProperties();
    if (freezeFocus && !exitEdges?.includes(mirror(direction, isRtl))) return;
    const next = this.tree.findNeighbour(current, direction, isRtl);
    if (!next) return;
    next.getOperations().highlightAsNext(direction);
    this.hasUserMoved = true;
    this.give(next);
  }

  private give(node: FocusLeafNode): boolean {
    const operations = node.getOperations();
    this.isGiving = true;
    operations.focus();
    this.isGiving = false;
    const isGiven = operations.isNativelyFocused();
    if (!isGiven && !this.focused && ++this.refusals < maxRefusals) this.scheduleCheck();
    return isGiven;
  }

  private getCurrent(): FocusLeafNode | undefined {
    if (this.focused?.getOperations().isNativelyFocused()) return this.focused;
    return findAround(getActiveElement(), element => this.tree.getNodeOf(element));
  }

  private mayKeep(node: FocusLeafNode): boolean {
    return this.tree.has(node) && this.tree.isInActiveContainers(node) && this.tree.isShown(node);
  }

  /** A text field need not be one of ours; it keeps the focus unless a layer covers it. */
  private isEditingInTopLayer(): boolean {
    const active = getActiveElement();
    if (!isTextField(active)) return false;
    const layerElement = this.topLayer?.getNativeElement();
    const isLayer = (element: NativeElement) => (element === layerElement ? element : undefined);
    return !layerElement || findAround(active, isLayer) !== undefined;
  }
}
