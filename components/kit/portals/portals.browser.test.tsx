import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, beforeEach, expect, it} from 'vitest';
import {PortalLayerPriority} from '@/components/kit/focus';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {
  BlackPortal,
  PortalHost,
  PortalManager,
  PortalProvider,
  TopLevelPortalEvent,
  TopLevelPortalManager,
  TopLevelPortalType,
  useAnyModalVisible,
  useFloatingPortalVisible,
  WhitePortal,
  ZelvoDynamicPortal,
} from '.';

let host: HTMLElement;
let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  root = createRoot(host);
});
afterEach(() => {
  act(() => root.unmount());
  host.remove();
});
const draw = (element: ReactNode) => act(async () => root.render(element));

it('an outlet shows what was sent last, else its own content', async () => {
  const page = (...sources: [key: string, text: string][]) => (
    <PortalProvider>
      {sources.map(([key, text]) => (
        <BlackPortal key={key} name="bar">
          {text}
        </BlackPortal>
      ))}
      <WhitePortal name="bar">own</WhitePortal>
      <WhitePortal name="other">other</WhitePortal>
    </PortalProvider>
  );
  const steps: [Parameters<typeof page>, string][] = [
    [[], 'own'],
    [[['a', 'first']], 'first'],
    [[['a', 'changed']], 'changed'],
    [
      [
        ['a', 'changed'],
        ['b', 'second'],
      ],
      'second',
    ],
    [[['b', 'second']], 'second'],
    [[], 'own'],
  ];
  for (const [sources, shown] of steps) {
    await draw(page(...sources));
    expect(host.textContent).toBe(`${shown}other`);
  }
});

it('draws the newest portal of the highest priority last', async () => {
  const {Emergency, ModalHigh, ModalLow, ModalRegular} = PortalLayerPriority;
  const Any = () => (useAnyModalVisible() ? 'open ' : 'none ');
  const page = (...portals: [name: string, priority: PortalLayerPriority][]) => (
    <PortalManager>
      <Any />
      {portals.map(([name, priority]) => (
        <ZelvoDynamicPortal key={name} priority={priority}>
          {name}
        </ZelvoDynamicPortal>
      ))}
      <PortalHost />
    </PortalManager>
  );
  const steps: [Parameters<typeof page>, string][] = [
    [[], 'none '],
    [[['a', Emergency]], 'open a'],
    [
      [
        ['a', Emergency],
        ['b', ModalLow],
        ['c', ModalRegular],
      ],
      'open bca',
    ],
    [
      [
        ['a', Emergency],
        ['b', ModalLow],
        ['c', ModalRegular],
        ['d', ModalRegular],
      ],
      'open bcda',
    ],
    // What changes its priority comes newly into the other one.
    [
      [
        ['a', ModalRegular],
        ['b', ModalHigh],
        ['d', ModalRegular],
      ],
      'open dab',
    ],
    [[], 'none '],
  ];
  for (const [portals, shown] of steps) {
    await draw(page(...portals));
    expect(host.textContent).toBe(shown);
  }
});

it('counts the floating player as shown until it is gone', () => {
  const manager = TopLevelPortalManager.getInstance();
  const seen: unknown[] = [];
  manager.on(TopLevelPortalEvent.Set, ({type}) => seen.push([manager.getCurrentPortal(), type]));
  manager.on(TopLevelPortalEvent.Change, type => seen.push(type));
  const steps: [() => void, boolean][] = [
    [() => manager.displayFullscreenPortal(), false],
    [() => manager.displayFloatingPortal(), true],
    [() => manager.displayFullscreenPortal(), true],
    [() => manager.hideTopLevelPortal(), false],
    [() => manager.hideTopLevelPortal(), false],
  ];
  const hook = renderHook(useFloatingPortalVisible, undefined);
  for (const [step, isVisible] of steps) {
    act(step);
    expect(hook.current).toBe(isVisible);
  }
  hook.unmount();
  const {None} = TopLevelPortalType;
  expect(seen.slice(-2)).toEqual([[None, None], None]);
  manager.clear();
});
