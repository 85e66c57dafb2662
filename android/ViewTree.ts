/**
 * Keeps the native half of React Native's new renderer in plain objects, so that a test can read
 * and operate what was drawn. The renderer builds views through manager and hands over a finished
 * set of roots in completeRoot; queries then walk these roots afresh. Events go the other way,
 * through send to the handler that the renderer registered. Views are replaced by clones at each
 * change, so identity rests on the tag, which clones share.
 */
type Props = Record<string, unknown>;

/** React's own record of an element; its `return` leads to the components around it. */
interface Fiber {
  memoizedProps?: Props | null;
  return: Fiber | null;
}

/**
 * A clone keeps the tag and the fiber of the view it was made from; just its props and children
 * can differ.
 */
export interface NativeView {
  tag: number;
  name: string;
  props: Props;
  fiber: Fiber;
  children: NativeView[];
}

/** What the system's bars cover at each edge. */
interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

type EventHandler = (fiber: Fiber, type: string, payload: object) => void;

/**
 * New props are laid over the old ones, so a key that is missing from them keeps its value.
 * Without new children, the copy shares the array of the original.
 */
const clone = (view: NativeView, children = view.children, props?: Props): NativeView => ({
  ...view,
  children,
  props: {...view.props, ...props},
});

/**
 * Parents come before their children and siblings in drawing order, which is what findLast and
 * find below rely on.
 */
const flatten = (views: NativeView[]): NativeView[] =>
  views.flatMap(view => [view, ...flatten(view.children)]);

/** What React Native's renderer has drawn. Nothing is laid out: each view is told the size of the screen. */
export class ViewTree {
  private roots: NativeView[] = [];
  private readonly laidOut = new Set<number>();
  private focused: NativeView | undefined;
  private dispatch: EventHandler | undefined;

  constructor(private readonly screen: {width: number; height: number; insets: Insets}) {}

  /** The renderer's native half. */
  readonly manager = {
    createNode: (
      tag: number,
      name: string,
      _root: number,
      props: Props | null,
      fiber: Fiber,
    ): NativeView => ({
      tag,
      name,
      props: props ?? {},
      fiber,
      children: [],
    }),
    cloneNode: (view: NativeView) => clone(view),
    // Called without children, it starts an empty list, which the renderer then fills through
    // appendChild.
    cloneNodeWithNewChildren: (view: NativeView, children: NativeView[] = []) => clone(view, children),
    cloneNodeWithNewProps: (view: NativeView, props: Props) => clone(view, view.children, props),
    // The renderer may leave the children out: with a single argument it is the props, and the
    // list of children starts empty.
    cloneNodeWithNewChildrenAndProps: (view: NativeView, ...rest: [NativeView[], Props] | [Props]) =>
      rest.length === 2 ? clone(view, ...rest) : clone(view, [], ...rest),
    createChildSet: (): NativeView[] => [],
    appendChild: (parent: NativeView, child: NativeView) => parent.children.push(child),
    appendChildToSet: (set: NativeView[], child: NativeView) => set.push(child),
    // The new roots replace the old ones as a whole. Layout waits for a timer, so that its events
    // reach the renderer after this call has returned.
    completeRoot: (_root: number, roots: NativeView[]) => {
      this.roots = roots;
      setTimeout(() => this.layOut());
    },
    // A blur counts only for the view that has the focus. Otherwise a late blur of the previous
    // view would take the focus from its successor.
    dispatchCommand: (view: NativeView, command: string) => {
      if (command === 'focus') this.moveFocus(view);
      if (command === 'blur' && view.tag === this.focused?.tag) this.moveFocus(undefined);
    },
    registerEventHandler: (handler: EventHandler) => (this.dispatch = handler),
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => 0,
  };

  get views(): NativeView[] {
    return flatten(this.roots);
  }

  get testIDs(): string[] {
    return this.views.flatMap(({props: {testID}}) => (typeof testID === 'string' ? [testID] : []));
  }

  propsOf(testID: string): Props | undefined {
    // Several mounted views can share an ID; the last one drawn wins, as it does in call.
    return this.views.findLast(({props}) => props['testID'] === testID)?.props;
  }

  get texts(): unknown[] {
    return this.views.filter(({name}) => name === 'RCTRawText').map(({props}) => props['text']);
  }

  /** Calls the handler of that name which is nearest to the view: in it, else around it. */
  call(testID: string | RegExp, handler: string, ...parameters: unknown[]): void {
    const matches = (id: unknown) => (typeof testID === 'string' ? id === testID : testID.test(String(id)));
    const view = this.views.findLast(({props}) => matches(props['testID']));
    // Looks first in the view and what it contains, then climbs from there through the components
    // around it. The climb matters for handlers such as onPress, which a component keeps without
    // passing them to a native view. An ID that isn't drawn gives no starting point and ends in
    // the error below.
    const target = flatten(view ? [view] : []).find(({fiber}) => fiber.memoizedProps?.[handler]) ?? view;
    for (let fiber = target?.fiber ?? null; fiber; fiber = fiber.return) {
      const found = fiber.memoizedProps?.[handler];
      if (typeof found === 'function') return void found(...parameters);
    }
    throw new TypeError(`No ${handler} at ${String(testID)}; there are ${this.testIDs.join(' ')}`);
  }

  get focusedID(): unknown {
    return this.focused?.props['testID'];
  }

  holdsFocus(testID: string): boolean {
    // The focus may lie deeper: "menubar" holds it while a button inside the bar is focused.
    return flatten(this.views.filter(({props}) => props['testID'] === testID)).some(
      ({tag}) => tag === this.focused?.tag,
    );
  }

  /** What Android does with OK. */
  clickFocused(): void {
    if (this.focused) this.send(this.focused, 'topClick', {target: this.focused.tag});
  }

  send({fiber}: NativeView, type: string, payload: object): void {
    this.dispatch?.(fiber, type, payload);
  }

  private moveFocus(to: NativeView | undefined): void {
    const from = this.focused;
    this.focused = to;
    // Focusing the same view again stores its newer clone but sends no events.
    if (from?.tag === to?.tag) return;
    // Sent after the command has returned, and the blur before the focus, so the script never sees
    // two focused views at once.
    setTimeout(() => {
      if (from) this.send(from, 'topBlur', {target: from.tag});
      if (to) this.send(to, 'topFocus', {target: to.tag});
    });
  }

  private layOut(): void {
    for (const view of this.views) {
      // Once per tag. A layout handler can cause another drawing, which ends in completeRoot and
      // comes back here; without this check the two could go round forever.
      if (this.laidOut.has(view.tag)) continue;
      this.laidOut.add(view.tag);
      // Only numbers count: a width of 120 is reported as 120, while "50%" becomes the full width
      // of the screen.
      const {width, height} = view.props;
      const layout = {
        x: 0,
        y: 0,
        width: typeof width === 'number' ? width : this.screen.width,
        height: typeof height === 'number' ? height : this.screen.height,
      };
      if (view.props['onLayout']) this.send(view, 'topLayout', {layout});
      if (view.name === 'RNCSafeAreaProvider')
        this.send(view, 'topInsetsChange', {frame: layout, insets: this.screen.insets});
      if (view.name === 'NativePlayerView') this.send(view, 'topReady', {});
    }
  }
}
