import {createRoot, type Root} from 'react-dom/client';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {useScreenInfo} from './screen';
import {TestIDContext, useTestID} from './testID';

let host: HTMLElement;
let root: Root;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  root = createRoot(host);
});
afterEach(() => {
  root.unmount();
  host.remove();
});

it('the screen information follows the window', async () => {
  const Sizes = () => {
    const {trueSize, orientation} = useScreenInfo();
    return `${trueSize.width} ${orientation.isLandscape ? 'landscape' : 'portrait'}`;
  };
  await page.viewport(1280, 720);
  root.render(<Sizes />);
  await vi.waitFor(() => expect(host.textContent).toBe('1280 landscape'));
  await page.viewport(600, 900);
  await vi.waitFor(() => expect(host.textContent).toBe('600 portrait'));
  // A keyboard that opens covers a part of the page.
  const visible = window.visualViewport;
  if (!visible) throw new Error('This browser does not tell what is visible');
  vi.spyOn(visible, 'height', 'get').mockReturnValue(400);
  vi.spyOn(visible, 'width', 'get').mockReturnValue(599);
  visible.dispatchEvent(new Event('resize'));
  await vi.waitFor(() => expect(host.textContent).toBe('599 portrait'));
  vi.restoreAllMocks();
  await page.viewport(1920, 1080);
});

it("a component's own test id comes before the one of its kind", async () => {
  const Modal = (props: {testID?: string; name?: string}) => `${useTestID(props, 'Modal') ?? 'none'} `;
  const byProps = (props: object) => ('name' in props ? `modal_${String(props.name)}` : undefined);
  root.render(
    <>
      <Modal />
      <TestIDContext value={{Modal: 'modal_profile'}}>
        <Modal />
        <Modal testID="own" />
      </TestIDContext>
      <TestIDContext value={{Modal: byProps}}>
        <Modal name="pin" />
        <Modal />
      </TestIDContext>
    </>,
  );
  await vi.waitFor(() => expect(host.textContent).toBe('none modal_profile own modal_pin none '));
});
