import {isHorizontal, type Direction} from '@/foundation/ui/constants';
import {
  compareReadingOrder,
  distance,
  isAhead,
  isEmpty,
  isInBeam,
  isNearer,
  mirror,
  reachesAhead,
  shift,
  type Box,
} from './boxes';
import type {EnterStrategy, FocusContainer, FocusPlace} from './FocusContainer';
import {FocusLeafNode} from './FocusLeafNode';
import {isDropped, isVisible, measureBox, type NativeElement} from './host';

type Child = FocusLeafNode | FocusContainer;
type Candidate = {child: Child; box: Box; rank: readonly [number, number]};
type Offset = {x: number; y: number};

type EntryRequest = {
  strategy?: EnterStrategy | undefined;
  /** From where an arrow brings the focus. */
  from?: {box: Box; direction: Direction};
  /** The strategy of the container around, for one that has none of its own. */
  inherited?: EnterStrategy | undefined;
  isRtl?: boolean;
};

const isLeaf = (child: Child): child is FocusLeafNode => child instanceof FocusLeafNode;
const origin: Offset = {x: 0, y: 0};

const getOffset = (container: FocusContainer, around: Offset): Offset => {
  const {virtualOffset} = container.getOptions();
  return virtualOffset
    ? {x: around.x + (virtualOffset.x ?? 0), y: around.y + (virtualOffset.y ?? 0)}
    : around;
};

const measureChild = (child: Child): Box | undefined => {
  const element = isLeaf(child) ? child.getOperations().getNativeElement() : child.getNativeElement();
  return element && measureBox(element);
};

const measureShown = (node: FocusLeafNode): Box | undefined => {
  const box = measureChild(node);
  return box && !isEmpty(box) ? box : undefined;
};

const mayEnter = (container: FocusContainer): boolean => {
  if (!container.getOptions().active) return false;
  const element = container.getNativeElement();
  return !element || !isDropped(element);
};

/** The focusable elements in their containers. It chooses; whoever asks gives the focus. */
export class FocusTree {
  private readonly containers = new Map<string, FocusContainer>();
  private readonly children = new Map<string | undefined, Set<Child>>();
  private readonly leaves = new Map<FocusLeafNode, {parentId: string | undefined; priority: number}>();
  private readonly nodesByElement = new WeakMap<NativeElement, FocusLeafNode>();
  private readonly places = new WeakMap<FocusLeafNode, FocusPlace>();
  /** For a page without layers. */
  private lastPlace: FocusPlace | undefined;

  public addContainer(container: FocusContainer, parentId: string | undefined): void {
    container.parentId = parentId;
    this.containers.set(container.id, container);
    this.addChild(parentId, container);
  }

  public removeContainer(container: FocusContainer): void {
    if (this.containers.get(container.id) === container) this.containers.delete(container.id);
    this.removeChild(container.parentId, container);
  }

  public addLeaf(node: FocusLeafNode, parentId: string | undefined, priority: number): void {
    this.removeLeaf(node);
    this.leaves.set(node, {parentId, priority});
    this.addChild(parentId, node);
    const element = node.getOperations().getNativeElement();
    if (element) this.nodesByElement.set(element, node);
  }

  public removeLeaf(node: FocusLeafNode): void {
    const leaf = this.leaves.get(node);
    if (!leaf) return;
    this.keepBox(node);
    this.leaves.delete(node);
    this.removeChild(leaf.parentId, node);
  }

  public moveLeaf(node: FocusLeafNode, parentId: string | undefined): void {
    const leaf = this.leaves.get(node);
    if (!leaf) return;
    this.removeChild(leaf.parentId, node);
    leaf.parentId = parentId;
    this.addChild(parentId, node);
  }

  public setPriority(node: FocusLeafNode, priority: number): void {
    const leaf = this.leaves.get(node);
    if (leaf) leaf.priority = priority;
  }

  public has(node: FocusLeafNode): boolean {
    return this.leaves.has(node);
  }

  public getContainer(id: string | undefined): FocusContainer | undefined {
    return id === undefined ? undefined : this.containers.get(id);
  }

  public getNodeOf(element: NativeElement): FocusLeafNode | undefined {
    const node = this.nodesByElement.get(element);
    return node && this.leaves.has(node) ? node : undefined;
  }

  /** Nothing around the element forbids it to have the focus. */
  public isInActiveContainers(node: FocusLeafNode): boolean {
    return this.getPath(node).every(container => container.getOptions().active);
  }

  public isActive(container: FocusContainer): boolean {
    return this.getPathFrom(container.id).every(({getOptions}) => getOptions().active);
  }

  public isShown(node: FocusLeafNode): boolean {
    const element = node.getOperations().getNativeElement();
    return element !== undefined && !isEmpty(measureBox(element)) && isVisible(element);
  }

  public isAble(node: FocusLeafNode): boolean {
    return this.leaves.has(node) && node.getOperations().canBecomeFocused() && this.isShown(node);
  }

  public remember(node: FocusLeafNode): void {
    const path = this.getPath(node);
    const place = {node, path};
    for (const container of path) container.lastPlace = place;
    this.lastPlace = place;
    this.places.set(node, place);
  }

  /** What the eye expects next in this direction; traps on the way hear of the attempt to leave. */
  public findNeighbour(node: FocusLeafNode, direction: Direction, isRtl: boolean): FocusLeafNode | undefined {
    const ownBox = measureChild(node);
    if (!ownBox) return undefined;
    const path = this.getPath(node);
    const offsets = path.reduceRight<Offset[]>(
      (inner, container) => [getOffset(container, inner[0] ?? origin), ...inner],
      [],
    );
    const box = shift(ownBox, offsets[0] ?? origin);
    const logical = mirror(direction, isRtl);
    let inside: Child = node;
    for (let level = 0; level <= path.length; level++) {
      const container = path[level];
      const candidates = this.collect(container?.id, inside, box, direction, offsets[level] ?? origin, level);
      const found = this.chooseAble(candidates, {from: {box, direction}, isRtl});
      if (found || !container) return found;
      const {trapFocus, trapExitEdges, onFocusTrapped, isRoot} = container.getOptions();
      if (trapFocus && !trapExitEdges?.includes(logical)) {
        onFocusTrapped?.(logical);
        return undefined;
      }
      if (isRoot) return undefined;
      inside = container;
    }
    return undefined;
  }

  /** Where the focus goes that enters the container, or the page when none is given. */
  public findEntry(container: FocusContainer | undefined, request: EntryRequest): FocusLeafNode | undefined {
    if (container && !mayEnter(container)) return undefined;
    const options = container?.getOptions();
    if (!request.strategy && container && options) {
      const remembered = options.rememberLastFocused ? container.lastPlace?.node : undefined;
      if (remembered && this.isAbleIn(remembered, container)) return remembered;
      const preferred = request.from ? undefined : options.getPreferred?.();
      if (preferred && this.isAbleIn(preferred, container)) return preferred;
    }
    const strategy = request.strategy ?? options?.enterStrategy ?? request.inherited;
    const {from, isRtl = false} = request;
    const candidates = this.getChildren(container?.id).flatMap(child => {
      const box = measureChild(child);
      if (!box || (isLeaf(child) && isEmpty(box))) return [];
      const priority = strategy === 'topLeft' || (from && !strategy) ? 0 : this.getPriority(child);
      const gaps = from && strategy !== 'topLeft' ? distance(from.box, box, from.direction) : undefined;
      return [{child, box, priority, gaps}];
    });
    candidates.sort((a, b) => {
      if (a.priority !== b.priority) return a.priority < b.priority ? 1 : -1;
      if (a.gaps && b.gaps) return isNearer(a.gaps, b.gaps) ? -1 : 1;
      return compareReadingOrder(a.box, b.box, isRtl);
    });
    for (const {child} of candidates) {
      const found = this.enterChild(child, {...request, inherited: strategy});
      if (found) return found;
    }
    return undefined;
  }

  /**
   * The element that had the focus last in the container (or on the page), or the nearest to where it was.
   * Answers "wait" when a container on the way keeps the focus for what is still to come.
   */
  public findLast(
    container: FocusContainer | undefined,
    isHolding: boolean,
  ): FocusLeafNode | 'wait' | undefined {
    const place = container ? container.lastPlace : this.lastPlace;
    if (!place) return undefined;
    const {node, path} = place;
    if (this.isAble(node) && this.isInActiveContainers(node)) return node;
    const box = place.box ?? measureShown(node);
    const depth = container ? path.indexOf(container) : path.length;
    for (const around of path.slice(0, depth + 1)) {
      if (this.containers.get(around.id) !== around) continue;
      const {restoreStrategy: strategy} = around.getOptions();
      const found =
        strategy && this.isActive(around)
          ? this.findEntry(around, {strategy})
          : box && this.findNearest(around, box);
      if (found) return found;
      if (isHolding && around.getOptions().holdFocus) return 'wait';
      if (around.getOptions().isRoot) return undefined;
    }
    return container || !box ? undefined : this.findNearest(undefined, box);
  }

  private findNearest(container: FocusContainer | undefined, box: Box): FocusLeafNode | undefined {
    if (container && !this.isActive(container)) return undefined;
    const centre = (one: Box): number =>
      Math.hypot(one.left + one.right - box.left - box.right, one.top + one.bottom - box.top - box.bottom);
    const candidates = this.getLeaves(container).flatMap(leaf => {
      const leafBox = measureChild(leaf);
      return leafBox && !isEmpty(leafBox) ? [{leaf, away: centre(leafBox)}] : [];
    });
    candidates.sort((a, b) => a.away - b.away);
    const nearest = candidates.find(({leaf}) => this.isAble(leaf))?.leaf;
    return nearest && (this.findRemembered(nearest, container) ?? nearest);
  }

  /** A group that is entered for want of another keeps its place, as it does when an arrow enters it. */
  private findRemembered(
    leaf: FocusLeafNode,
    entered: FocusContainer | undefined,
  ): FocusLeafNode | undefined {
    const path = this.getPath(leaf);
    const groups = entered ? path.slice(0, path.indexOf(entered)) : path;
    const remembered = groups.flatMap(group => {
      const last = group.getOptions().rememberLastFocused ? group.lastPlace?.node : undefined;
      return last && this.isAbleIn(last, group) ? [last] : [];
    });
    return remembered.at(-1);
  }

  private getLeaves(container: FocusContainer | undefined): FocusLeafNode[] {
    return this.getChildren(container?.id).flatMap(child =>
      isLeaf(child) ? [child] : mayEnter(child) ? this.getLeaves(child) : [],
    );
  }

  private collect(
    parentId: string | undefined,
    inside: Child | undefined,
    from: Box,
    direction: Direction,
    offset: Offset,
    level: number,
  ): Candidate[] {
    return this.getChildren(parentId).flatMap(child => {
      if (child === inside) return [];
      const measured = measureChild(child);
      if (!measured) return [];
      if (isLeaf(child)) {
        const box = shift(measured, offset);
        // Beside an element of a list stands only what shares its row: a short last row must not jump up.
        const isAside = level === 0 && isHorizontal(direction) && !isInBeam(from, box, direction);
        if (isEmpty(box) || isAside || !isAhead(from, box, direction)) return [];
        return [{child, box, rank: distance(from, box, direction)}];
      }
      const ownOffset = getOffset(child, offset);
      const box = shift(measured, ownOffset);
      if (!isEmpty(box) && isAhead(from, box, direction))
        return [{child, box, rank: distance(from, box, direction)}];
      // One that spreads around the element, or has no size of its own, is looked into.
      const spreads = isEmpty(box) || (reachesAhead(from, box, direction) && isInBeam(from, box, direction));
      if (!spreads || !mayEnter(child)) return [];
      return this.collect(child.id, undefined, from, direction, ownOffset, level + 1);
    });
  }

  private chooseAble(candidates: Candidate[], request: EntryRequest): FocusLeafNode | undefined {
    candidates.sort((a, b) => (isNearer(a.rank, b.rank) ? -1 : 1));
    for (const {child} of candidates) {
      const found = this.enterChild(child, request);
      if (found) return found;
    }
    return undefined;
  }

  private enterChild(child: Child, request: EntryRequest): FocusLeafNode | undefined {
    if (!isLeaf(child)) return this.findEntry(child, request);
    return this.isAble(child) ? child : undefined;
  }

  private isAbleIn(node: FocusLeafNode, container: FocusContainer): boolean {
    return this.isAble(node) && this.getPath(node).includes(container) && this.isInActiveContainers(node);
  }

  private getPriority(child: Child): number {
    return isLeaf(child) ? (this.leaves.get(child)?.priority ?? 0) : child.getOptions().focusPriority;
  }

  /** The containers around the element, from the inside out. */
  private getPath(node: FocusLeafNode): FocusContainer[] {
    const leaf = this.leaves.get(node);
    return this.getPathFrom(leaf ? leaf.parentId : node.getProperties().focusParentId);
  }

  private getPathFrom(id: string | undefined): FocusContainer[] {
    const path: FocusContainer[] = [];
    for (
      let container = this.getContainer(id);
      container;
      container = this.getContainer(container.parentId)
    ) {
      path.push(container);
      if (container.getOptions().isRoot) break;
    }
    return path;
  }

  /** Remembers where the element was, while it still is there. */
  private keepBox(node: FocusLeafNode): void {
    const place = this.places.get(node);
    if (!place || !this.isLastPlace(place)) return;
    const box = measureShown(node);
    if (box) place.box = box;
  }

  private isLastPlace(place: FocusPlace): boolean {
    return this.lastPlace === place || place.path.some(({lastPlace}) => lastPlace === place);
  }

  private getChildren(parentId: string | undefined): Child[] {
    return [...(this.children.get(parentId) ?? [])];
  }

  private addChild(parentId: string | undefined, child: Child): void {
    const siblings = this.children.get(parentId);
    if (siblings) siblings.add(child);
    else this.children.set(parentId, new Set([child]));
  }

  private removeChild(parentId: string | undefined, child: Child): void {
    const siblings = this.children.get(parentId);
    siblings?.delete(child);
    if (siblings?.size === 0) this.children.delete(parentId);
  }
}
